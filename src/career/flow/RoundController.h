// The walk after a career step: its results, ceremonies and prompts one screen at a time, in a fixed order. An id whose
// gate says no is passed over. A screen that was opened continues the walk when the player leaves it
// (ICheckNextPop::CheckNextPop); it may do so from inside its own opening.
//     RoundController::Instance().GotoNextRound();
// What makes an id apply, its view data and its screen stand in one table, in Gates.cpp: a row for each id.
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
    // A new walk. What is left of the last one is dropped, as it is when another golfer is played.
    void GotoNextRound();
    void CheckPopQueue();  // goes on; at the end of the walk nothing happens
    void AddToPopQueue(NextPopId nextPopId) { popQueue_.push_back(nextPopId); }

    // Whether the id has something to show now, and what. Ids without view data give null.
    bool CheckIfPop(NextPopId nextPopId, ScreenPropertiesPtr& voData);
    static const std::vector<NextPopId>& PopIds();  // in the order of the walk

private:
    friend class Singleton<RoundController>;
    RoundController() = default;
    bool Open(NextPopId nextPopId);  // true: wait until the player has left it

    std::deque<NextPopId> popQueue_;
    std::weak_ptr<RoleData> role_;  // whose results are walked through
    bool walking_ = false, goOn_ = false;
    DateTime statusPromptTime_;  // of the last prompt for bad form
};
