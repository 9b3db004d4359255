// Which screens follow a career step, for given results, tiers and messages.
#include <gmock/gmock.h>

#include "../sim/Career.h"
#include "ScreenRecorder.h"
#include "career/flow/GuideManager.h"
#include "career/flow/PromptData.h"
#include "career/flow/RoundController.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Messages.h"
#include "career/sim/Rounds.h"
#include "career/sim/Schedules.h"
#include "career/sim/Seasons.h"
#include "core/i18nManager.h"
#include "facade/NoticeData.h"

namespace {
using enum ConfMatchEnum;
using enum ConfEventEnum;
using Ids = std::vector<NextPopId>;

template <class T, class... Args>
void File(Args&&... args) {
    FastLink::Result().SafeAdd(std::make_shared<T>(std::forward<Args>(args)...));
}

struct RoundDescription {
    ConfMatchEnum matchId;
    int stage = 1;
    ConfScheduleTypeEnum type = ConfScheduleTypeEnum::Stroke_Play;
    bool withMe = true, isOver = false, forGolfers = false;
};

// Plays a round with one golfer and reports it as a result of the step.
std::shared_ptr<MatchSchedule> PlayRound(const RoundDescription& what) {
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        if (row.MatchId != static_cast<int>(what.matchId) || row.Stage != what.stage) continue;
        if (row.ScheduleType != static_cast<int>(what.type)) continue;
        auto schedule = MakeSchedule(row, 0, 1);
        schedule->state = what.isOver ? MatchState::END : MatchState::PLAYING;
        const int golfer = what.withMe ? FastLink::RoleId() : ConfTable<ConfNpc>().GetList().front().Id;
        schedule->battleDatas.push_back(Create(what.matchId, row.Id, {PlayerData{.playerId = golfer, .teamId = 300046}},
                                               1, {.windSpeed = 3, .temp = 20, .windDirection = 90}));
        Battle::DoBattle(*schedule->battleDatas.back());
        File<BattleResult>(schedule, schedule->battleDatas.back(), 0, BattleExp());
        return schedule;
    }
    throw std::logic_error("no such event");
}

void Season(ConfMatchEnum matchId, int stage) {
    auto season = BuildMatch(matchId, stage);
    FastLink::RoleData().matchData.seasons[matchId].push_back(season);
}

void Tell(MessageBase message) {
    message.Expiredtime = FastLink::Today();
    FastLink::RoleData().messageList.push_back(std::move(message));
}

struct Case {
    const char* name;
    ConfMatchEnum tier;
    std::function<void()> prepare;
    Ids ids;  // all ids that apply, except CloseAll and ShowMain, which always do
};

// A golfer in mid-career without any result page to show.
class ResultPages : public testing::Test {
protected:
    ResultPages() {
        RegisterGuideManager();
        i18nManager::LoadTxtByLanguage();
        pro_ = PlayYear(Tier_B);
        PlayCollege();
        Reset(CGL);
    }
    void Reset(ConfMatchEnum tier) {
        RoleData& role = career_.Role();
        career_.Summary().matchId = tier;
        role.messageList.clear();
        role.matchData.seasons.clear();
        if (tier == CGL) role.matchData.seasons[CGL] = college_;
        role.freeExp = 0;
        role.energy = 200;
        role.status = 80;
        career_.Account().trigGuideList.clear();
        FastLink::Result().Reset();
    }
    Ids Applying() {
        Ids ids;
        ScreenPropertiesPtr data;
        for (const NextPopId id : RoundController::PagesInOrder()) {
            if (id == NextPopId::CloseAll || id == NextPopId::ShowMain) continue;
            if (RoundController::Instance().CheckIfPop(id, data)) ids.push_back(id);
        }
        return ids;
    }

    // Plays whole college years, until the player's team reaches the playoffs in one of them.
    void PlayCollege() {
        do {
            college_ = PlayYear(CGL);
        } while (!MyTeam(*college_.back()));
    }
    static std::vector<std::shared_ptr<MatchBase>> PlayYear(ConfMatchEnum matchId) {
        auto& seasons = FastLink::RoleData().matchData;
        seasons.seasons.clear();
        for (const int stage : {1, 2}) {
            const auto season = CreateMatch(seasons, matchId, stage);
            StartSeason(*season, true);
            SeasonKindOf(*season).EndSeason(*season);
        }
        return seasons.seasons[matchId];
    }
    // Reports the last round of a tournament as a result of the step. It comes from the last year that PlayCollege
    // played.
    void ReportCollegeRound(const RoundDescription& what) const {
        const auto& events = college_.at(static_cast<std::size_t>(what.stage) - 1)->schedules;
        const auto mine = [&](const auto& event) {
            return Cfg(*event).ScheduleType == static_cast<int>(what.type) &&
                   (what.forGolfers ? Cfg(*event).Participant == 1 : HasMyTeam(*event));
        };
        const auto event = std::make_shared<MatchSchedule>(**std::ranges::find_if(events, mine));
        event->state = what.isOver ? MatchState::END : MatchState::PLAYING;
        const auto round = std::make_shared<BattleData>(*event->battleDatas.back());
        event->battleDatas.back() = round;
        PlayerData me = round->players.begin()->value;
        me.playerId = FastLink::RoleId();
        what.withMe ? void(round->players[me.playerId] = me) : void(round->players.Remove(me.playerId));
        File<BattleResult>(event, round, 0, BattleExp());
    }
    static bool HasMyTeam(const MatchSchedule& event) {
        return event.battleDatas.back()->teams.contains(FastLink::RoleMiniData().clubId);
    }

    Career career_;
    ScreenRecorder screens_;
    std::vector<std::shared_ptr<MatchBase>> college_, pro_;
};

TEST_F(ResultPages, AppearOnlyForMatchingStepResults) {
    using enum NextPopId;
    constexpr auto kMatchPlay = ConfScheduleTypeEnum::Match_Play;
    const auto invited = [](ConfMatchEnum matchId) {
        return [matchId] { File<MatchInviteResult>(MatchInvite, matchId, std::vector<int>{1}); };
    };
    const auto drafted = [](ConfMatchEnum matchId) {
        return [matchId] {
            const auto schedule = PlayRound({.matchId = Tier_B, .withMe = false});
            FastLink::Result().Reset();
            File<::DraftResult>(Draft, matchId, std::vector<PlayerData>(), 20, schedule);
        };
    };
    const auto low = [](int energy) {
        return [energy] {
            Tell(Messages::HpNotEnough());
            FastLink::RoleData().energy = energy;
            FastLink::RoleData().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        };
    };
    // The golfer missed the last tournament. The prize pool depends on their place in the regular season.
    const auto endsWithout = [this](int place) {
        return [this, place] {
            const auto season = std::make_shared<MatchBase>(*pro_.front());
            season->players[FastLink::RoleId()].rank = place;
            career_.Role().matchData.seasons[Tier_B] = {season, pro_.back()};
            PlayRound({.matchId = Tier_B, .stage = 2, .withMe = false, .isOver = true});
            File<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
        };
    };
    const std::vector<Case> cases = {
        {"a quiet week", CGL, [] {}, {}},

        {"college, a round",
         CGL,
         [this] { ReportCollegeRound({CGL}); },
         {BattleStrokePlayHoles, CGLBattleEveryRoundTeamDatas}},
        {"college, its last round",
         CGL,
         [this] { ReportCollegeRound({.matchId = CGL, .isOver = true}); },
         {BattleStrokePlayHoles, CGLBattleEveryRoundTeamDatas, CGLRegularChampion, CGLScheduleEndTeam}},
        {"college, only others played",
         CGL,
         [this] { ReportCollegeRound({.matchId = CGL, .withMe = false, .isOver = true}); },
         {CGLBattleEveryRoundTeamDatas}},
        {"college, the last of the season",
         CGL,
         [this] {
             ReportCollegeRound({.matchId = CGL, .isOver = true});
             File<SeasonEndResult>(SeasonEnd, CGL, 1, true);
         },
         {BattleStrokePlayHoles, CGLBattleEveryRoundTeamDatas, CGLRegularChampion, CGLScheduleEndTeam, CGLMatchEnd}},
        {"college playoff, golfers",
         CGL,
         [this] { ReportCollegeRound({.matchId = CGL, .stage = 2, .isOver = true, .forGolfers = true}); },
         {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas, CGLPersonalChampion}},
        {"college playoff, teams",
         CGL,
         [=, this] { ReportCollegeRound({.matchId = CGL, .stage = 2, .type = kMatchPlay, .isOver = true}); },
         {CGLSpiderChart, CGLBattleTeam}},
        {"college playoff, other teams",
         CGL,
         [=, this] {
             ReportCollegeRound({.matchId = CGL, .stage = 2, .type = kMatchPlay, .withMe = false, .isOver = true});
         },
         {CGLSpiderChart}},
        {"college, the playoff ends without the own team",
         CGL,
         [this] {
             const auto season = std::make_shared<MatchBase>(*college_.back());
             season->teams.Remove(FastLink::RoleMiniData().clubId);
             career_.Role().matchData.seasons[CGL].back() = season;
             File<SeasonEndResult>(SeasonEnd, CGL, 2, true);
         },
         {}},
        {"the playoff begins",
         CGL,
         [] { File<SeasonStartResult>(SeasonStart, CGL, 2); },
         {CGLPlayoffStart, MatchStart, UpMatchWelcone}},

        {"tier, a round", Tier_B, [] { PlayRound({Tier_B}); }, {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas}},
        {"tier, experience is left",
         Tier_B,
         [] {
             PlayRound({Tier_B});
             FastLink::RoleData().freeExp = 1;
         },
         {BattleStrokePlayHoles, AllotExpUI, BattleEveryRoundPlayerDatas}},
        {"tier, the season ends",
         Tier_B,
         [] {
             Season(Tier_B, 2);  // nobody is paid: no prize pool
             PlayRound({.matchId = Tier_B, .stage = 2, .isOver = true});
             File<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
         },
         {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas, NormalChampion, MatchEnd}},
        {"tier, the playoffs end",
         Tier_B,
         [this] {
             career_.Role().matchData.seasons[Tier_B] = pro_;
             PlayRound({.matchId = Tier_B, .stage = 2, .isOver = true});
             File<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
         },
         {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas, NormalChampion, BonusPool, MatchEnd}},
        {"tier, the playoffs end without the golfer, who is paid",
         Tier_B,
         endsWithout(1),
         {BattleEveryRoundPlayerDatas, BonusPool}},
        {"tier, the playoffs end without the golfer, who is not paid",
         Tier_B,
         endsWithout(200),
         {BattleEveryRoundPlayerDatas}},
        {"nations cup",
         Tier_A,
         [] {
             const auto cup = CreateMatch(FastLink::RoleData().matchData, P_CUP, 1);
             StartSeason(*cup, true);
             SeasonKindOf(*cup).EndSeason(*cup);
             FastLink::RoleData().freeExp = 0;
             const auto& event = cup->schedules.front();
             event->state = MatchState::PLAYING;
             File<SeasonStartResult>(SeasonStart, P_CUP, 1);
             File<BattleResult>(event, event->battleDatas.front(), 0, BattleExp());
         },
         {NationMatchAllPlayers, NationBattleMyHoles, NationBattleResult, MatchStart}},

        // A career step that promotes the golfer changes their tier before it chooses its result pages.
        {"college draft, left behind", CGL, drafted(CGL), {NextPopId::DraftResult}},
        {"college draft, promoted", Tier_B, drafted(CGL), {NextPopId::DraftResult}},
        {"a tier's draft, promoted",
         Tier_A,
         drafted(Tier_B),
         {NormalDraftRankStart, NormalDraftRankFight, NormalDraftRankEnd}},

        {"college awards",
         CGL,
         [] {
             File<SeasonSingleResult>(SeasonBest, CGL, PlayerData(), std::vector<PlayerData>());
             File<HofResult>(ConfEventEnum::HOF, std::vector<int>(), OrderedMap<int, std::vector<int>>());
         },
         {TorvaneMVP, NextPopId::HOF}},
        {"professional awards",
         CGL,
         [] {
             File<SeasonSingleResult>(SeasonBest, Tier_S, PlayerData(), std::vector<PlayerData>());
             File<SeasonSingleResult>(RookieMVP, Tier_B, PlayerData(), std::vector<PlayerData>());
         },
         {ProRookieMVP, ProSeasonBestMvp}},

        {"a major invites", Tier_S, invited(The_Masters), {GrandSlamInvite}},
        {"another big event invites", Tier_S, invited(Hero_Challenge), {OtherMatchInvite}},
        {"the nations cup invites", Tier_S, invited(P_CUP), {PresidentCupInvite}},

        {"energy 10", CGL, low(10), {RecoverEnergy}},
        {"energy 11", CGL, low(11), {}},
        {"energy is low, and the player knows",
         CGL,
         [=] {
             low(0)();
             FastLink::RoleData().messageList.back().MsgState = MessageState::HANDLED;
         },
         {}},
        {"bad form",
         CGL,
         [] {
             Tell(Messages::StatusBad());
             FastLink::RoleData().status = 59;
         },
         {RecoverStatus}},
        {"form came back after the warning", CGL, [] { Tell(Messages::StatusBad()); }, {}},

        {"prompts",
         CGL,
         [] {
             File<HonorResult>(Honor, ConfHonorEnum::HOLE_IN_ONE);
             File<DraftSignUpResult>(ConfEventEnum::DraftSignUp, CGL, 20, 0);
             File<SkillTrainCompleteResult>(SkillTrainComplete, 1, 10, 1, 2);
             File<UserChooseResult>(UserChoose, 1);
             File<TargetPublishResult>(TargetPublish, TargetData{.targetId = 100101});
             File<TargetAchieveResult>(TargetAchieve, TargetData{.targetId = 100101});
             File<EventInfoResult>(Retire, "A notice", "");
             File<GiftSaleStrategyResult>(GiftSale, ConfTriggerShopTypeEnum::GolfShaftSale);
         },
         {NextPopId::DraftSignUp, HonorGetUI, SpecialTrainComplete, RandomChooseEvent, SeasonTargetEnd,
          SeasonTargetStart, EventInform, ChooseGiftEvent}},
        {"an offer without a screen of its own",
         CGL,
         [] { File<GiftSaleStrategyResult>(GiftSale, ConfTriggerShopTypeEnum::Growth); },
         {}},
    };
    career_.log.Take();
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Reset(c.tier);
        c.prepare();
        const Ids ids = Applying();
        const auto names = [](const Ids& list) {
            std::string text;
            for (const NextPopId id : list) text += std::string(EnumName(id)) + " ";
            return text;
        };
        EXPECT_EQ(names(ids), names(c.ids));
        EXPECT_THAT(career_.log.Take(), testing::IsEmpty());
    }
}

TEST_F(ResultPages, SeasonTargetPageShowsWhetherTargetWasMet) {
    using enum SeasonTargetUIProperties::Verdict;
    for (const bool met : {true, false}) {
        Reset(CGL);
        File<TargetAchieveResult>(TargetAchieve, TargetData{.targetId = 100101, .targetAchieve = met});
        ScreenPropertiesPtr data;
        ASSERT_TRUE(RoundController::Instance().CheckIfPop(NextPopId::SeasonTargetEnd, data));
        EXPECT_EQ(static_cast<SeasonTargetUIProperties&>(*data).verdict, met ? Met : Missed);
    }
}
}  // namespace
