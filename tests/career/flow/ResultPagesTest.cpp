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
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/NoticeData.h"

namespace {
using enum ConfMatchEnum;
using enum ConfEventEnum;
using Ids = std::vector<NextPopId>;

// Builds a result of type T from the constructor arguments and adds it to the current step, where
// the checks of RoundController find it.
template <class T, class... Args>
void AddResult(Args&&... args) {
    FastLink::Result().SafeAdd(std::make_shared<T>(std::forward<Args>(args)...));
}

// The defaults describe a stroke play round of the first stage, with the player in the field and
// the tournament still running. isOver sets the state of the tournament, not of the round.
// PlayRound does not read forGolfers; it matters to ReportCollegeRound.
struct RoundDescription {
    ConfMatchEnum matchId;
    int stage = 1;
    ConfScheduleTypeEnum type = ConfScheduleTypeEnum::Stroke_Play;
    bool withPlayer = true, isOver = false, forGolfers = false;
};

// Plays a round with one golfer and reports it as a result of the step.
std::shared_ptr<MatchSchedule> PlayRound(const RoundDescription& description) {
    // Takes the first event of the table that fits all three criteria; later ones are ignored.
    for (const ConfSchedule& row : ConfTable<ConfSchedule>().GetList()) {
        if (row.MatchId != description.matchId || row.Stage != description.stage) continue;
        if (row.ScheduleType != description.type) continue;
        auto schedule = MakeSchedule(row, 0, 1);
        schedule->state = description.isOver ? MatchState::END : MatchState::PLAYING;
        // Without the player, the first golfer of the table takes the place, so the field has one
        // golfer in both cases. That is enough, because the cases compare which pages apply and
        // not what the pages show.
        const int golfer = description.withPlayer ? FastLink::RoleId() : ConfTable<ConfNpc>().GetList().front().Id;
        schedule->battleDatas.push_back(Create(description.matchId, row.Id,
                                               {PlayerData{.playerId = golfer, .teamId = 300046}}, 1,
                                               {.windSpeed = 3, .temp = 20, .windDirection = 90}));
        // The round is played before it is reported, so that the page checks see a finished
        // scorecard.
        Battle::DoBattle(*schedule->battleDatas.back());
        AddResult<BattleResult>(schedule, schedule->battleDatas.back(), 0, BattleExp());
        return schedule;
    }
    // A description that fits no event stops the test. Otherwise a case that expects no pages
    // could pass without having played anything.
    throw std::logic_error("no such event");
}

// Builds the season and files it under its competition, but neither starts nor ends it, in
// contrast to PlayYear.
void AddSeason(ConfMatchEnum matchId, int stage) {
    auto season = BuildMatch(matchId, stage);
    FastLink::RoleData().matchData.seasons[matchId].push_back(season);
}

void AddMessage(MessageBase message) {
    message.Expiredtime = FastLink::Today();
    FastLink::RoleData().messageList.push_back(std::move(message));
}

// The ids must be in the order of PagesInOrder, as the comparison is sensitive to order. Reset
// applies the tier before prepare runs, so prepare can change anything that Reset has set.
struct Case {
    const char* name;
    ConfMatchEnum tier;
    std::function<void()> prepare;
    Ids ids;  // all ids that apply, except CloseAll and ShowMain, which always do
};

// A golfer in mid-career without any result page to show.
class ResultPages : public testing::Test {
protected:
    // Plays the seasons once and keeps them in members, so that each case can start from them
    // without playing again. Reset comes last, because the years played leave seasons, results and
    // experience behind that would make pages apply.
    ResultPages() {
        RegisterGuideManager();
        i18nManager::LoadTxtByLanguage();
        professional_ = PlayYear(Tier_B);
        PlayCollege();
        Reset(CGL);
    }
    // Sets values at which no page applies: no free experience, energy 200 where the prompt starts
    // at 10, and status 80 where 59 would already bring a prompt. The case "a quiet week" checks
    // this state.
    void Reset(ConfMatchEnum tier) {
        RoleData& role = career_.Role();
        career_.Summary().matchId = tier;
        role.messageList.clear();
        role.matchData.seasons.clear();
        // Copies the pointers, not the seasons, so a case that wants to alter a season has to copy
        // it first. Other tiers start without seasons and add the ones they need.
        if (tier == CGL) role.matchData.seasons[CGL] = college_;
        role.freeExp = 0;
        role.energy = 200;
        role.status = 80;
        career_.Account().trigGuideList.clear();
        FastLink::Result().Reset();
    }
    // Asks the controller about one page after another without opening any, so the answer does not
    // depend on a queue or on closed screens. CheckIfPop needs a place for the page's data, but
    // here its return value is what counts.
    Ids ApplicablePages() {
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
        // The last season of a year is stage 2, the playoffs, so the loop looks for the own team
        // there. A year without it is simply replaced by the next one.
        do {
            college_ = PlayYear(CGL);
        } while (!MyTeam(*college_.back()));
    }
    static std::vector<std::shared_ptr<MatchBase>> PlayYear(ConfMatchEnum matchId) {
        auto& seasons = FastLink::RoleData().matchData;
        // Cleared first, so that the returned list holds exactly the two stages of this year, with
        // stage 1 at index 0.
        seasons.seasons.clear();
        // The regular season is ended before the playoffs are created, as the field of the
        // playoffs comes from its results.
        for (const int stage : {1, 2}) {
            const auto season = CreateMatch(seasons, matchId, stage);
            StartSeason(*season, true);
            SeasonKindOf(*season).EndSeason(*season);
        }
        // Returns a copy of the list. The shared pointers in it keep the seasons alive when a
        // later year or Reset clears the golfer's own map.
        return seasons.seasons[matchId];
    }
    // Reports the last round of a tournament as a result of the step. It comes from the last year that PlayCollege
    // played.
    void ReportCollegeRound(const RoundDescription& description) const {
        // Stages count from 1 and the list from 0: stage 2, the playoffs, is at index 1.
        const auto& events = college_.at(static_cast<std::size_t>(description.stage) - 1)->schedules;
        // The playoffs hold tournaments for single golfers as well as for teams. forGolfers
        // selects by the kind of participant; otherwise the tournament must have the own team in
        // its last round.
        const auto isRequested = [&](const auto& tournament) {
            return Cfg(*tournament).ScheduleType == description.type &&
                   (description.forGolfers ? Cfg(*tournament).Participant == MatchParticipantType::PLAYER
                                           : HasMyTeam(*tournament));
        };
        // Copies the tournament before changing its state, because college_ is shared by all
        // cases. The search relies on PlayCollege having found a year in which the own team
        // reached the playoffs.
        const auto tournament = std::make_shared<MatchSchedule>(**std::ranges::find_if(events, isRequested));
        tournament->state = description.isOver ? MatchState::END : MatchState::PLAYING;
        // The copied tournament still points to the original rounds, so the last one is copied and
        // exchanged as well. Without this, adding or removing the player would change the round
        // for the cases that follow.
        const auto round = std::make_shared<BattleData>(*tournament->battleDatas.back());
        tournament->battleDatas.back() = round;
        // The player's golfer borrows the results of the first golfer in the round, under their
        // own id, so they have a complete card even if they did not play.
        PlayerData me = round->players.begin()->value;
        me.playerId = FastLink::RoleId();
        // Both branches are cast to void, because the two sides of a conditional expression need a
        // common type.
        description.withPlayer ? void(round->players[me.playerId] = me) : void(round->players.Remove(me.playerId));
        AddResult<BattleResult>(tournament, round, 0, BattleExp());
    }
    static bool HasMyTeam(const MatchSchedule& tournament) {
        return tournament.battleDatas.back()->teams.contains(FastLink::RoleMiniData().clubId);
    }

    Career career_;
    ScreenRecorder screens_;
    std::vector<std::shared_ptr<MatchBase>> college_, professional_;
};

TEST_F(ResultPages, AppearOnlyForMatchingStepResults) {
    using enum NextPopId;
    constexpr auto kMatchPlay = ConfScheduleTypeEnum::Match_Play;
    // The helpers return functions, because the table is built before any case runs and Reset
    // would wipe out what they add. The inner functions capture by value, since the parameters of
    // the outer ones are gone by then.
    const auto addInvitation = [](ConfMatchEnum matchId) {
        return [matchId] { AddResult<MatchInviteResult>(MatchInvite, matchId, std::vector<int>{1}); };
    };
    const auto addDraft = [](ConfMatchEnum matchId) {
        return [matchId] {
            // The draft result needs a schedule, and playing a round is the way to get one. The
            // Reset after it removes the round's own result, so that the pages of a round do not
            // appear beside those of the draft.
            const auto schedule = PlayRound({.matchId = Tier_B, .withPlayer = false});
            FastLink::Result().Reset();
            // The leading colons are needed because the using enum above makes the plain name mean
            // the page id DraftResult.
            AddResult<::DraftResult>(Draft, matchId, std::vector<PlayerData>(), 20, schedule);
        };
    };
    // The warning is added whatever the energy is, so the value alone decides: 10 brings the
    // prompt and 11 does not.
    const auto setLowEnergy = [](int energy) {
        return [energy] {
            AddMessage(Messages::HpNotEnough());
            FastLink::RoleData().energy = energy;
            FastLink::RoleData().energyUpdate = TimeUtils::UTCTimeStampByStartup();
        };
    };
    // The golfer missed the last tournament. The prize pool depends on their place in the regular season.
    const auto endSeasonWithoutPlayer = [this](int rank) {
        return [this, rank] {
            // The rank is changed in a copy of the regular season, so that professional_ stays as
            // it was played. Rank 1 gets a share of the prize pool and thus the BonusPool page;
            // rank 200 gets neither.
            const auto season = std::make_shared<MatchBase>(*professional_.front());
            season->players[FastLink::RoleId()].rank = rank;
            career_.Role().matchData.seasons[Tier_B] = {season, professional_.back()};
            PlayRound({.matchId = Tier_B, .stage = 2, .withPlayer = false, .isOver = true});
            AddResult<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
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
         [this] { ReportCollegeRound({.matchId = CGL, .withPlayer = false, .isOver = true}); },
         {CGLBattleEveryRoundTeamDatas}},
        {"college, the last of the season",
         CGL,
         [this] {
             // The season's end comes on top of the last round, so the list is that of "college,
             // its last round" plus CGLMatchEnd.
             ReportCollegeRound({.matchId = CGL, .isOver = true});
             AddResult<SeasonEndResult>(SeasonEnd, CGL, 1, true);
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
             // Without the player CGLBattleTeam drops out, while CGLSpiderChart remains for the
             // matches of others.
             ReportCollegeRound({.matchId = CGL, .stage = 2, .type = kMatchPlay, .withPlayer = false, .isOver = true});
         },
         {CGLSpiderChart}},
        {"college, the playoff ends without the own team",
         CGL,
         [this] {
             // Works on a copy of the playoffs, so that the other cases keep their team, and puts
             // it in place of the original. The season's end alone then leads to no page.
             const auto season = std::make_shared<MatchBase>(*college_.back());
             season->teams.Remove(FastLink::RoleMiniData().clubId);
             career_.Role().matchData.seasons[CGL].back() = season;
             AddResult<SeasonEndResult>(SeasonEnd, CGL, 2, true);
         },
         {}},
        {"the playoff begins",
         CGL,
         [] { AddResult<SeasonStartResult>(SeasonStart, CGL, 2); },
         {CGLPlayoffStart, MatchStart, UpMatchWelcone}},

        {"tier, a round", Tier_B, [] { PlayRound({Tier_B}); }, {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas}},
        {"tier, experience is left",
         Tier_B,
         [] {
             PlayRound({Tier_B});
             // A single point left over is enough for AllotExpUI, which comes between the two
             // pages of the round.
             FastLink::RoleData().freeExp = 1;
         },
         {BattleStrokePlayHoles, AllotExpUI, BattleEveryRoundPlayerDatas}},
        {"tier, the season ends",
         Tier_B,
         [] {
             AddSeason(Tier_B, 2);  // nobody is paid: no prize pool
             PlayRound({.matchId = Tier_B, .stage = 2, .isOver = true});
             AddResult<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
         },
         {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas, NormalChampion, MatchEnd}},
        {"tier, the playoffs end",
         Tier_B,
         [this] {
             // These seasons were played to their end and have paid prizes. That makes BonusPool
             // apply, in contrast to the case before.
             career_.Role().matchData.seasons[Tier_B] = professional_;
             PlayRound({.matchId = Tier_B, .stage = 2, .isOver = true});
             AddResult<SeasonEndResult>(SeasonEnd, Tier_B, 2, true);
         },
         {BattleStrokePlayHoles, BattleEveryRoundPlayerDatas, NormalChampion, BonusPool, MatchEnd}},
        {"tier, the playoffs end without the golfer, who is paid",
         Tier_B,
         endSeasonWithoutPlayer(1),
         {BattleEveryRoundPlayerDatas, BonusPool}},
        {"tier, the playoffs end without the golfer, who is not paid",
         Tier_B,
         endSeasonWithoutPlayer(200),
         {BattleEveryRoundPlayerDatas}},
        {"nations cup",
         Tier_A,
         [] {
             const auto cup = CreateMatch(FastLink::RoleData().matchData, P_CUP, 1);
             StartSeason(*cup, true);
             SeasonKindOf(*cup).EndSeason(*cup);
             // Ending the cup may have earned the golfer experience, and any left over would add
             // AllotExpUI to the list.
             FastLink::RoleData().freeExp = 0;
             const auto& tournament = cup->schedules.front();
             // EndSeason played the tournament to its end, so the state is set back for its first
             // round to count as part of a running tournament.
             tournament->state = MatchState::PLAYING;
             AddResult<SeasonStartResult>(SeasonStart, P_CUP, 1);
             AddResult<BattleResult>(tournament, tournament->battleDatas.front(), 0, BattleExp());
         },
         {NationMatchAllPlayers, NationBattleMyHoles, NationBattleResult, MatchStart}},

        // A career step that promotes the golfer changes their tier before it chooses its result pages.
        {"college draft, left behind", CGL, addDraft(CGL), {NextPopId::DraftResult}},
        {"college draft, promoted", Tier_B, addDraft(CGL), {NextPopId::DraftResult}},
        {"a tier's draft, promoted",
         Tier_A,
         addDraft(Tier_B),
         {NormalDraftRankStart, NormalDraftRankFight, NormalDraftRankEnd}},

        {"college awards",
         CGL,
         [] {
             // The same event has a different page depending on the competition: SeasonBest of CGL
             // leads to TorvaneMVP, that of Tier_S in the next case to ProSeasonBestMvp.
             AddResult<SeasonSingleResult>(SeasonBest, CGL, PlayerData(), std::vector<PlayerData>());
             AddResult<HofResult>(ConfEventEnum::HOF, std::vector<int>(), OrderedMap<int, std::vector<int>>());
         },
         {TorvaneMVP, NextPopId::HOF}},
        {"professional awards",
         CGL,
         [] {
             AddResult<SeasonSingleResult>(SeasonBest, Tier_S, PlayerData(), std::vector<PlayerData>());
             AddResult<SeasonSingleResult>(RookieMVP, Tier_B, PlayerData(), std::vector<PlayerData>());
         },
         {ProRookieMVP, ProSeasonBestMvp}},

        {"a major invites", Tier_S, addInvitation(The_Masters), {GrandSlamInvite}},
        {"another big event invites", Tier_S, addInvitation(Hero_Challenge), {OtherMatchInvite}},
        {"the nations cup invites", Tier_S, addInvitation(P_CUP), {PresidentCupInvite}},

        {"energy 10", CGL, setLowEnergy(10), {RecoverEnergy}},
        {"energy 11", CGL, setLowEnergy(11), {}},
        {"energy is low, and the player knows",
         CGL,
         [=] {
             // The second pair of parentheses runs the prepared function at once, as the message
             // has to exist before its state can be changed. A handled message suppresses the
             // prompt even at energy 0.
             setLowEnergy(0)();
             FastLink::RoleData().messageList.back().MsgState = MessageState::HANDLED;
         },
         {}},
        {"bad form",
         CGL,
         [] {
             AddMessage(Messages::StatusBad());
             FastLink::RoleData().status = 59;
         },
         {RecoverStatus}},
        {"form came back after the warning", CGL, [] { AddMessage(Messages::StatusBad()); }, {}},

        {"prompts",
         CGL,
         [] {
             // The results are added in a different order than the pages are expected, since the
             // order comes from PagesInOrder. The honour is added first, but DraftSignUp is the
             // first page.
             AddResult<HonorResult>(Honor, ConfHonorEnum::HOLE_IN_ONE);
             AddResult<DraftSignUpResult>(ConfEventEnum::DraftSignUp, CGL, 20, 0);
             AddResult<SkillTrainCompleteResult>(SkillTrainComplete, 1, 10, 1, 2);
             AddResult<UserChooseResult>(UserChoose, 1);
             AddResult<TargetPublishResult>(TargetPublish, TargetData{.targetId = 100101});
             AddResult<TargetAchieveResult>(TargetAchieve, TargetData{.targetId = 100101});
             AddResult<EventInfoResult>(Retire, "A notice", "");
             AddResult<GiftSaleStrategyResult>(GiftSale, ConfTriggerShopTypeEnum::GolfShaftSale);
         },
         {NextPopId::DraftSignUp, HonorGetUI, SpecialTrainComplete, RandomChooseEvent, SeasonTargetEnd,
          SeasonTargetStart, EventInform, ChooseGiftEvent}},
        {"an offer without a screen of its own",
         CGL,
         [] { AddResult<GiftSaleStrategyResult>(GiftSale, ConfTriggerShopTypeEnum::Growth); },
         {}},
    };
    // Drops what the constructor's seasons logged, so that the first case starts with an empty
    // log.
    career_.log.TakeLines();
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // Has to come before prepare, since it clears the results and messages that prepare adds.
        Reset(c.tier);
        c.prepare();
        const Ids ids = ApplicablePages();
        // Compares names in one string, so that a failure shows readable page names and a wrong
        // order fails too.
        const auto names = [](const Ids& list) {
            std::string text;
            for (const NextPopId id : list) text += std::string(EnumName(id)) + " ";
            return text;
        };
        EXPECT_EQ(names(ids), names(c.ids));
        EXPECT_THAT(career_.log.TakeLines(), testing::IsEmpty());
    }
}

TEST_F(ResultPages, SeasonTargetPageShowsWhetherTargetWasMet) {
    using enum SeasonTargetUIProperties::Verdict;
    for (const bool met : {true, false}) {
        // Removes the result of the previous pass; otherwise the second pass would find two
        // achieved targets with opposite verdicts.
        Reset(CGL);
        AddResult<TargetAchieveResult>(TargetAchieve, TargetData{.targetId = 100101, .targetAchieve = met});
        ScreenPropertiesPtr data;
        // Must hold before the next line, which dereferences the data that the check has filled
        // in.
        ASSERT_TRUE(RoundController::Instance().CheckIfPop(NextPopId::SeasonTargetEnd, data));
        EXPECT_EQ(static_cast<SeasonTargetUIProperties&>(*data).verdict, met ? Met : Missed);
    }
}
}  // namespace
