// The walk after a career step: it shows results, ceremonies and prompts one screen at a time, in a fixed order, and
// skips what doesn't apply. When a screen closes, it continues the walk (ICheckNextPop::CheckNextPop); it may do so
// while it is still opening.
//     RoundController::Instance().GotoNextRound();
// Gates.cpp has a row for each id of the walk: when it applies, its view data and its screen.
#pragma once

#include <deque>
#include <vector>

#include "core/Date.h"
#include "core/IScreenProperties.h"
#include "core/Singleton.h"
#include "engine/base/NamedEnum.h"

struct RoleData;

NAMED_ENUM(NextPopId, None = 0, CloseAll, BattleStrokePlayHoles, AllotExpUI, BattleEveryRoundPlayerDatas,
           CGLBattleEveryRoundTeamDatas, ScheduleEndPlayer, CGLScheduleEndTeam, HonorGetUI, ShowMain, FullScreenToMain,
           CGLPlayoffStart, CGLBattleTeam, CGLSpiderChart, SpecialTrainComplete, MatchStart, UpMatchWelcone,
           SeasonTargetStart, CGLRegularChampion, CGLPersonalChampion, CGLMatchEnd, BonusPool, MatchEnd,
           RandomChooseEvent, RecoverEnergy, RecoverStatus, EventInform, NationMatchAllPlayers, NationBattleMyHoles,
           NationBattleResult, NationScheduleChampion, GrandSlamInvite, DraftSignUp, DraftResult, NormalDraftRankStart,
           NormalDraftRankFight, NormalDraftRankEnd, TorvaneMVP, ProRookieMVP, ProSeasonBestMvp, HOF, OtherMatchInvite,
           PresidentCupInvite, NormalChampion, SeasonTargetEnd, ChooseGiftEvent);

class RoundController : public Singleton<RoundController> {
public:
    // Starts a new walk. What is left of the last one is dropped, as it is when the player switches golfers.
    void GotoNextRound();
    void CheckPopQueue();  // shows the next screen, if any is left
    void AddToPopQueue(NextPopId nextPopId) { popQueue_.push_back(nextPopId); }

    // Whether the id has something to show now, and its view data; null for ids that have none.
    bool CheckIfPop(NextPopId nextPopId, ScreenPropertiesPtr& voData);
    static const std::vector<NextPopId>& PopIds();  // in the order of the walk

private:
    friend class Singleton<RoundController>;
    RoundController() = default;
    bool Open(NextPopId nextPopId);  // true: a screen is open, and the walk waits until it closes

    std::deque<NextPopId> popQueue_;
    std::weak_ptr<RoleData> role_;  // the golfer whose results are shown
    bool walking_ = false, goOn_ = false;
    DateTime statusPromptTime_;  // of the last prompt for bad form
};
