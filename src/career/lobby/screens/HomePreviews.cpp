// Sample careers for previews of the home page and the other tabs. One of them has a long name and large numbers.
#include "career/flow/HomeData.h"
#include "career/flow/SeasonData.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "career/lobby/screens/UserRecordUI.h"
#include "career/lobby/screens/UserUI.h"
#include "career/sim/Entrants.h"
#include "career/sim/Messages.h"
#include "career/sim/Seasons.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Overwrites the current golfer's data with fixed values, so that a preview looks the same each
// time. A golfer is created first if there is none, since the references below need one. Callers
// make their own changes afterwards, or they would be overwritten here.
void MakeSampleCareer(const char* name, ConfMatchEnum tier) {
    ScreenPreviews::CreateGolferIfMissing();
    RoleMiniData& role = FastLink::RoleMiniData();
    role.name = name;
    role.icon = "1";
    role.country = ConfCountryEnum::GB;
    role.clubId = 300074;
    role.matchId = tier;
    role.style = ConfPlayStyleEnum::BALANCED;
    for (const auto& [ability, id] : EnumList<ConfAbilityEnum>()) {
        // Spreads the abilities between 170 and 309 without random numbers. The remainder is taken
        // before the addition: id 5 gives 185 % 140 = 45, so 215.
        role.abilityDic[ConfAbilityEnum(id)] = 170 + id * 37 % 140;
    }
    RoleData& golfer = FastLink::RoleData();
    golfer.today = Date(2026, 8, 31);
    golfer.energy = 145;
    golfer.energyUpdate = TimeUtils::UTCTimeStampByStartup();
    golfer.status = 70;
    golfer.messageList.clear();
    golfer.prestige = 12840;
    if (tier != ConfMatchEnum::CGL) {  // makes the golfer 48th in the world ranking
        golfer.worldPointData.week = ConfConst::WORLD_MATCH_NEED;
        for (int rank = 1; rank <= 48; ++rank) {
            // The first 47 places go to the made-up ids 100001 to 100047 and the last to the
            // golfer. Points fall from 99 to 52 a week, so the golfer has the fewest of these 48.
            // Every week gets the same points, which keeps the order of the totals.
            auto& points = golfer.worldPointData.pointDic[rank == 48 ? role.roleId : 100000 + rank];
            for (int week = 0; week < ConfConst::WORLD_MATCH_NEED; ++week) points[week] = 100 - rank;
        }
    }
    GameLogic::Ability().InitData(0);
    for (auto& [id, club] : FastLink::GameData().golfShaft.allShaft) club.starCount2 = id * 9;
}

void AddNews() {
    auto& feed = FastLink::RoleData().messageList;
    const auto addMessage = [&](MessageBase message) {
        // Uses the size before the message is added, so each one is a day later than the one
        // before. In an empty feed, the five messages below are dated August 20 to 24, before the
        // sample career's current day.
        message.Ctime = Date(2026, 8, 20).AddDays(static_cast<int>(feed.size()));
        message.Expiredtime = Date(2099, 1, 1);
        feed.push_back(std::move(message));
    };
    addMessage(Messages::CommonText(ConfMainMsgEnum::playerStarted, {"Theo Marsh", "Larkfield College"}));
    addMessage(Messages::CommonText(ConfMainMsgEnum::matchStartSeason, {"Copper Pin Season"}));
    addMessage(Messages::StatusBad());
    // Refers to the message just added, so this has to stay directly below it.
    feed.back().MsgState = MessageState::HANDLED;
    addMessage(Messages::CommonText(ConfMainMsgEnum::signUpDraft, {"2026", "Copper Pin Tour Qualifying"}));
    addMessage(Messages::HpNotEnough());
    FastLink::RoleData().worldMessageList = {
        Messages::World(ConfMainMsgEnum::WorldMsgChampion, {"The Wardwell Open", "Bernardita Subercaseaux"})};
}

// Moves the golfer to the day before this tournament, whatever their tier. The season's earlier ones are over.
void MoveToEveOfTournament(ConfMatchEnum competition, int stage, int tournamentIndex) {
    RoleData& golfer = FastLink::RoleData();
    const auto season = CreateMatch(golfer.matchData, competition, stage);
    StartSeason(*season, true);
    // `at` throws if the stage has fewer tournaments than the preview asks for, so a change in the
    // calendar shows up here and not as an odd page.
    for (int i = 0; i < tournamentIndex; ++i) season->schedules.at(i)->state = MatchState::END;
    golfer.today = season->schedules.at(tournamentIndex)->startDate.AddDays(-1);
    const auto setPoints = [](auto& entrants, int myId) {
        int opponentCount = 0;
        for (auto& [id, entrant] : entrants) {
            // The first 11 opponents get 300 points and the rest 120, which puts the golfer's 285
            // in 12th place if there are that many. The counter isn't raised for the golfer's own
            // entry, wherever it is in the map.
            AddMatchData(entrant.stats, MatchDataId::POINT, id == myId ? 285 : ++opponentCount < 12 ? 300 : 120);
        }
    };
    setPoints(season->players, FastLink::RoleId());
    // The golfer's team is found by the club id from MakeSampleCareer and gets the same points as
    // the golfer.
    setPoints(season->teams, FastLink::RoleMiniData().clubId);
    FastLink::RoleMiniData().point = 285;
}

// Adds the same career as four previews: the tab bar and three of its pages, each with `variant`
// at the end of its name. makeCareer is a plain function pointer, so the lambdas passed in can't
// capture anything. It runs before the page's data object is created, so that the object finds the
// finished career.
void AddHomePreviews(const std::string& variant, void (*makeCareer)()) {
    ScreenPreviews::Add("NavigationUI" + variant, [makeCareer] {
        makeCareer();
        return nullptr;  // the tab bar creates the data of its pages itself
    });
    ScreenPreviews::Add("MainUI" + variant, [makeCareer] {  // the page without the tab bar
        makeCareer();
        return std::make_shared<VOMainUIData>(true);
    });
    ScreenPreviews::Add("UserUI" + variant, [makeCareer] {
        makeCareer();
        return std::make_shared<VOUserUIData>();
    });
    ScreenPreviews::Add("DataUI" + variant, [makeCareer] {
        makeCareer();
        return std::make_shared<VODataUIData>();
    });
}

// The golfer's home between their first season as a professional and retirement.
void AddPreviewsOfProfessionalHomes() {
    using enum ConfMatchEnum;
    using enum ConfHonorEnum;
    const struct {
        const char* preview;
        ConfMatchEnum tier;
        int age;
        std::vector<ConfHonorEnum> honours;
    } careers[] = {
        {"MainUI:caravan", Tier_B, 21, {}},
        {"MainUI:house", Tier_A, 30, {PROFESSIONAL_CHAMPION}},
        {"MainUI:villa", Tier_S, 35, {PROFESSIONAL_CHAMPION, CHAMPION_MATCH_S, CHAMPOIN_BGA}},
        {"MainUI:retired",
         Tier_S,
         51,
         {PROFESSIONAL_CHAMPION, CHAMPION_MATCH_S, CHAMPOIN_US_MASTERS, CHAMPOIN_US_OPEN, CHAMPOIN_UK_OPEN,
          CHAMPOIN_BGA, HOF_PLAYER}},
    };
    for (const auto& career : careers) {
        // `career` is captured by value, because the array is local and gone by the time a preview
        // is opened.
        ScreenPreviews::Add(career.preview, [career] {
            MakeSampleCareer("Theo Marsh", career.tier);
            FastLink::RoleMiniData().age = career.age;
            // True only for the golfer of 51; the other careers end at 35.
            FastLink::RoleMiniData().isRetire = career.age > 50;
            for (const auto honour : career.honours) ++FastLink::RoleData().honorData.dataDic[static_cast<int>(honour)];
            return std::make_shared<VOMainUIData>(true);
        });
    }
}

// Adds 32 years of results in six competitions.
void AddPastResults() {
    using enum ConfMatchEnum;
    using enum MatchDataId;
    auto& logs = FastLink::RoleData().careerData.matchLogs;
    for (const ConfMatchEnum match : {CGL, Tier_S, The_Masters, P_CUP, The_Players, Individual_Tour}) {
        for (int year = 2026; year < 2058; ++year) {
            YearMatchData& season = logs[match][year];
            // Varied but repeatable: 2026 gives 22, 2027 gives 29 and 2040 gives 0. As 7 and 40
            // have no common factor, no rank occurs twice within these years.
            season.rank = year * 7 % 40;
            // The remainders make some counts zero in certain years. 2026 has one title and one
            // hole in one but no albatross, while 2027 has two titles and one albatross.
            season.matchData = {{MATCH_COUNT, 14},
                                {CHAMPION_COUNT, year % 5},
                                {RANK, season.rank},
                                {HOLES, 1008},
                                {DRIVE_DISTANCE, 298412},
                                {GIR, 671},
                                {GIR_PUTTING, 1174},
                                {HOLE_IN_ONE, year % 3},
                                {ALBATROSS, year % 2},
                                {EAGLE, 12},
                                {BIRDIE, 248}};
        }
    }
}
}  // namespace

// Registers the previews by name. The careers are built in the callbacks and not here, so
// registering leaves the saved golfer alone.
void RegisterHomeScreenPreviews() {
    AddHomePreviews("", [] {
        if (DataManager::Instance().roleData) return;  // keeps the golfer of a real game
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_B);
        MoveToEveOfTournament(ConfMatchEnum::Tier_B, 1, 0);
        AddNews();
    });
    AddHomePreviews(":rest", [] {  // no next tournament
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_B);
        AddNews();
    });
    AddPreviewsOfProfessionalHomes();
    AddHomePreviews(":playoff", [] {
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::CGL);
        // The first stage is created before the playoffs, so the career has both. The second call
        // then sets the date and the points, and marks the first playoff tournament as over.
        MoveToEveOfTournament(ConfMatchEnum::CGL, 1, 0);
        MoveToEveOfTournament(ConfMatchEnum::CGL, 2, 1);
        AddNews();
    });
    AddHomePreviews(":cup", [] {
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_S);
        // The golfer stays in Tier_S while the next tournament belongs to another competition.
        MoveToEveOfTournament(ConfMatchEnum::P_CUP, 1, 0);
        AddNews();
    });
    AddHomePreviews(":new", [] {  // the first day, with an empty message feed
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::CGL);
        // Replaces the 145 energy and 70 status of the sample career. No tournament is created
        // here.
        FastLink::RoleData().energy = 200;
        FastLink::RoleData().status = 100;
    });
    AddHomePreviews(":wide", [] {
        MakeSampleCareer("WWWWWWWWWWWWWWWW", ConfMatchEnum::Tier_S);
        MoveToEveOfTournament(ConfMatchEnum::Tier_S, 1, 1);
        AddNews();
        // These values come after the calls above, which set prestige, energy, status and points
        // themselves.
        FastLink::RoleData().money = 9999999999;
        FastLink::GameData().SetDiamond(1234567);
        for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability.Level = 300;
        FastLink::RoleData().prestige = 12345678;
        FastLink::RoleData().energy = 9;
        FastLink::RoleData().status = 20;
        FastLink::RoleMiniData().point = 12345;
    });
    const auto openTalents = [] {
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_B);
        // Called for what it does to the golfer; the properties it returns aren't needed.
        ScreenPreviews::MakeProperties("TalentGroupUI");  // unlocks talents for the golfer
        // The page doesn't exist while its properties are being made, so the click on the tab has
        // to wait.
        Later::After(1, [] { Scene::Find<UserUI>()->talentTabButton->Click(); });
        return std::make_shared<VOUserUIData>();
    };
    ScreenPreviews::Add("UserUI:talents", openTalents, 4);
    ScreenPreviews::Add(
        "UserUI:talent",
        [openTalents] {
            const auto properties = openTalents();
            constexpr int kMetronome = 605;  // raises four abilities, and has levels
            FastLink::RoleData().UnlockTalent(kMetronome);
            // Waits longer than the click on the tab in openTalents, so the talent is selected
            // when the tab is already open.
            Later::After(2, [] {
                const ConfTalent2* const talent = ConfTable<ConfTalent2>().GetByID(kMetronome);
                ActionManager::TalentUI::SetSelectTalent.Raise(talent);
                ActionManager::TalentUI::OnSelectTalent.Raise(talent);
            });
            return properties;
        },
        4);
    // Both screens read the golfer's records themselves and so need no properties. The results
    // include The_Masters but no other major, so on GrandSlamUI its card shows 32 starts.
    for (const char* const screen : {"UserRecordUI", "GrandSlamUI"}) {
        ScreenPreviews::Add(screen, [] {
            MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_S);
            AddPastResults();
            return nullptr;
        });
    }
    ScreenPreviews::Add(
        "UserRecordUI:trips",  // rows without places are lower
        [] {
            MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_S);
            AddPastResults();
            constexpr int kDayTripsTab = 4;
            // Delayed for the same reason as the click on the talent tab: the toggles can only be
            // found once the screen is open.
            Later::After(1, [] { Scene::Find<UserRecordUI>()->areaToggles[kDayTripsTab]->on = true; });
            return nullptr;
        },
        3);
    ScreenPreviews::Add("DataUI:few", [] {  // the playoffs of professionals have few tournaments
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::Tier_S);
        MoveToEveOfTournament(ConfMatchEnum::Tier_S, 1, 0);
        // Creates the second stage on top of the first, and the page then shows the short one.
        MoveToEveOfTournament(ConfMatchEnum::Tier_S, 2, 0);
        return std::make_shared<VODataUIData>();
    });
    ScreenPreviews::Add("GrandSlamUI:college", [] {
        // No past results are added, so this shows the cards of a golfer who is still in college.
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::CGL);
        return nullptr;
    });
    ScreenPreviews::Add("UserRecordUI:new", [] {
        MakeSampleCareer("Theo Marsh", ConfMatchEnum::CGL);
        return nullptr;
    });
    ScreenPreviews::Add("DataSchedulesOSA", [] {  // the list of tournaments without its page
        DataSchedulesOSA::Datas tournaments;
        // Differences to the par of 144: level, three over and two under. The last value is only a
        // filler, as its strokes are replaced below.
        for (const int strokesToPar : {0, 3, -2, 144}) {
            tournaments.push_back(
                std::make_shared<DataScheduleItemData>(Date(2026, 9, 18), 144, 1234500, 144 + strokesToPar, 7, 60));
        }
        // The mark for a tournament without a result, so its row shows "--".
        tournaments.back()->Strokes = -1;
        // There is no page to pass the tournaments on, so the preview fills the list directly.
        // Unlike the screens above, the list must already be in the scene at this point.
        Scene::Find<DataSchedulesOSA>()->SetData(tournaments);
        return nullptr;
    });
}
