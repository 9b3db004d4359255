// Shows the result pages after a career step: results, ceremonies and prompts, one screen at a time, in a fixed order.
// Pages that don't apply are skipped. When a screen closes, it calls ICheckNextPop::CheckNextPop to show the next page;
// it may do so while it is still opening.
//     RoundController::Instance().GotoNextRound();
// ResultPages.cpp has a row for each page: when it applies, its view data and its screen.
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
    // Starts again with the first page. Pages left over from the last step are dropped, as they are when the player
    // switches golfers.
    void GotoNextRound();
    void CheckPopQueue();  // shows the next page, if any is left
    void AddToPopQueue(NextPopId nextPopId) { popQueue_.push_back(nextPopId); }

    // Returns whether this page should be shown now. `voData` gets its view data, or null when it needs none. If this
    // page is the welcome to college or to a tier (UpMatchWelcone), it then counts as shown.
    bool CheckIfPop(NextPopId nextPopId, ScreenPropertiesPtr& voData);
    static const std::vector<NextPopId>& PagesInOrder();

private:
    friend class Singleton<RoundController>;
    RoundController() = default;
    bool OpenPage(NextPopId nextPopId);  // true: a screen is open, and the next page waits until it closes

    std::deque<NextPopId> popQueue_;
    std::weak_ptr<RoleData> role_;  // the golfer whose results are shown
    bool isOpeningPage_ = false, isNextRequested_ = false;
    DateTime lastStatusPromptTime_;  // time of the last prompt for bad form
};
