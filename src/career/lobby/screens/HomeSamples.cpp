// Careers to look at on the home: before a round, in the playoffs, with nothing ahead, with long names and numbers.
#include "career/facade/GameLogic.h"
#include "career/flow/HomeData.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "career/sim/Messages.h"
#include "career/sim/Seasons.h"
#include "core/TimeUtils.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
// Sets the state that the samples share. It must run before PlanEvent and AddNews: it sets the
// date that PlanEvent moves, and empties the feed that AddNews dates by its size.
void MakeCareer(const char* name, ConfMatchEnum tier) {
    Samples::MakeGolfer();
    RoleMiniData& role = FastLink::RoleMiniData();
    role.name = name;
    role.icon = "1";
    role.country = ConfCountryEnum::GB;
    role.clubId = 300074;
    role.matchId = tier;
    for (const auto& [ability, id] : EnumList<ConfAbilityEnum>()) {
        // The remainder is taken before the sum, which spreads the abilities over 170 to 309 in
        // the same way on each run: id 1 gives 207, id 4 gives 170 + 148 % 140 = 178.
        role.abilityDic[ConfAbilityEnum(id)] = 170 + id * 37 % 140;
    }
    RoleData& golfer = FastLink::RoleData();
    golfer.today = Date(2026, 8, 31);
    golfer.energy = 145;
    golfer.energyUpdate = TimeUtils::UTCTimeStampByStartup();
    golfer.status = 70;
    golfer.messageList.clear();
}

void AddNews() {
    auto& feed = FastLink::RoleData().messageList;
    const auto add = [&](MessageBase message) {
        // The size before the insertion counts the days: the first message is from 20 August, the
        // fifth from the 24th. The expiry lies far ahead, so that the messages stay in the feed.
        message.Ctime = Date(2026, 8, 20).AddDays(static_cast<int>(feed.size()));
        message.Expiredtime = Date(2099, 1, 1);
        feed.push_back(std::move(message));
    };
    add(Messages::CommonText(ConfMainMsgEnum::playerStarted, {"Theo Marsh", "Larkfield College"}));
    add(Messages::CommonText(ConfMainMsgEnum::matchStartSeason, {"Copper Pin Season"}));
    add(Messages::StatusBad());
    // Refers to the message added just above, so the two lines must stay together. It puts a
    // handled message in the feed beside open ones.
    feed.back().MsgState = MessageState::HANDLED;
    add(Messages::CommonText(ConfMainMsgEnum::signUpDraft, {"Silver Pin Tour", "Qualifying", "12"}));
    add(Messages::HpNotEnough());
    // Assigned rather than appended, so opening samples one after another doesn't pile up world
    // news.
    FastLink::RoleData().worldMessageList = {
        Messages::World(ConfMainMsgEnum::WorldMsgChampion, {"The Wardwell Open", "Bernardita Subercaseaux"})};
}

// The golfer plays in this event tomorrow, whatever the tier; those before it are over.
void PlanEvent(ConfMatchEnum competition, int stage, int event) {
    RoleData& golfer = FastLink::RoleData();
    const auto season = CreateMatch(golfer.matchData, competition, stage);
    StartSeason(*season, true);
    // With `event` 1, schedule 0 is over and today becomes the day before schedule 1 starts. An
    // index beyond the schedules throws.
    for (int i = 0; i < event; ++i) season->schedules.at(i)->state = MatchState::END;
    golfer.today = season->schedules.at(event)->startDate.AddDays(-1);
    // The whole field gets rank 12, so the golfer's own entry needn't be looked up.
    for (auto& [id, player] : season->players) player.rank = 12;
    for (auto& [id, team] : season->teams) team.rank = 12;
    FastLink::RoleMiniData().point = 285;
}

// `make` runs when the sample is opened, not when it is registered. A variant ":rest" gives
// "NavigationUI:rest" and "MainUI:rest".
void AddHome(const std::string& variant, void (*make)()) {
    Samples::Add("NavigationUI" + variant, [make] {
        make();
        return nullptr;  // the bar makes the data of its pages itself
    });
    Samples::Add("MainUI" + variant, [make] {  // without the bar
        // The career must be complete before the data of the page is created.
        make();
        return std::make_shared<VOMainUIData>(true);
    });
}
}  // namespace

void RegisterHomeSamples() {
    AddHome("", [] {
        // The other variants replace the current career without asking.
        if (DataManager::Instance().roleData) return;  // that of a real game
        MakeCareer("Theo Marsh", ConfMatchEnum::Tier_B);
        PlanEvent(ConfMatchEnum::Tier_B, 1, 0);
        AddNews();
    });
    AddHome(":rest", [] {  // no next event
        MakeCareer("Theo Marsh", ConfMatchEnum::Tier_B);
        AddNews();
    });
    AddHome(":playoff", [] {
        MakeCareer("Theo Marsh", ConfMatchEnum::CGL);
        PlanEvent(ConfMatchEnum::CGL, 1, 0);
        // The later call decides the date: today is the day before the second event of stage 2,
        // whose first event is over.
        PlanEvent(ConfMatchEnum::CGL, 2, 1);
        AddNews();
    });
    AddHome(":cup", [] {
        MakeCareer("Theo Marsh", ConfMatchEnum::Tier_S);
        PlanEvent(ConfMatchEnum::P_CUP, 1, 0);
        AddNews();
    });
    AddHome(":new", [] {  // the first day, with an empty feed
        MakeCareer("Theo Marsh", ConfMatchEnum::CGL);
        FastLink::RoleData().energy = 200;
        FastLink::RoleData().status = 100;
    });
    AddHome(":wide", [] {
        MakeCareer("WWWWWWWWWWWWWWWW", ConfMatchEnum::Tier_S);
        PlanEvent(ConfMatchEnum::Tier_S, 1, 1);
        AddNews();
        // Ten digits, more than a 32-bit integer holds. These values come last because MakeCareer
        // sets energy and status, and PlanEvent resets the points to 285.
        FastLink::RoleData().money = 9999999999;
        FastLink::GameData().SetDiamond(1234567);
        FastLink::RoleData().energy = 9;
        FastLink::RoleData().status = 20;
        FastLink::RoleMiniData().point = 12345;
    });
}
