/*
 * Leads the player through the result pages after a step of the career. GotoNextRound fills a
 * queue with the ids in fixed order, and CheckPopQueue takes ids off until a page opens. The queue
 * then rests until CheckPopQueue is called again. Pages that do not apply or fail are skipped, so
 * one bad page does not stop the rest.
 */
#include "career/flow/RoundController.h"

#include "career/flow/CareerScreens.h"
#include "career/flow/ResultPages.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Log.h"
#include "services/ReportLogManager.h"

namespace {
constexpr TimeSpan kMinStatusPromptInterval = TimeSpan::FromSeconds(300);  // between two prompts for bad form
}

void RoundController::GotoNextRound() {
    GolfDebug::Log("GotoNextRound 什么联赛>>>>>>>>>>", FastLink::RoleMiniData().matchId);
    // Held as a weak pointer, so the queue does not keep a replaced golfer alive.
    role_ = DataManager::Instance().roleData;
    popQueue_.assign(PagesInOrder().begin(), PagesInOrder().end());
    CheckPopQueue();
}

// A screen may ask for the next page while it is still opening. That call only sets a flag, and this loop then
// continues.
void RoundController::CheckPopQueue() {
    isNextRequested_ = true;
    if (isOpeningPage_) return;
    isOpeningPage_ = true;
    // The flag is cleared before the page opens, so a request made during OpenPage survives and
    // causes another turn.
    while (std::exchange(isNextRequested_, false)) {
        if (role_.lock() != DataManager::Instance().roleData) popQueue_.clear();  // the queue belongs to another golfer
        if (popQueue_.empty()) {
            DevelopManager::Instance().clickDebugNext.value = false;
            break;
        }
        const NextPopId id = popQueue_.front();
        popQueue_.pop_front();
        // Nothing was opened that could ask for the next page, so the loop asks itself.
        if (!OpenPage(id)) isNextRequested_ = true;
    }
    isOpeningPage_ = false;
}

bool RoundController::CheckIfPop(NextPopId nextPopId, ScreenPropertiesPtr& voData) {
    voData = nullptr;
    const ResultPage* page = FindResultPage(nextPopId);
    if (!page) {
        GolfDebug::Log("未处理的 NextPopId = ", nextPopId);
        return false;
    }
    try {
        // Order matters: the builder relies on what the condition has just checked.
        if (!page->applies()) return false;
        if (!page->makeViewData) return true;
        voData = page->makeViewData();
        return voData != nullptr;
    } catch (const std::exception& error) {
        GolfDebug::LogError("CheckPop Error : ", error.what());
        return false;
    }
}

bool RoundController::OpenPage(NextPopId nextPopId) {
    ScreenPropertiesPtr voData;
    if (!CheckIfPop(nextPopId, voData)) return false;
    const bool isStatusPrompt = nextPopId == NextPopId::RecoverStatus;
    const DateTime now = TimeUtils::UTCNowByStartup();
    // At 299 seconds after the last prompt the page is skipped, at 300 it is shown.
    if (isStatusPrompt && now - lastStatusPromptTime_ < kMinStatusPromptInterval) return false;

    const std::string screen = FindResultPage(nextPopId)->ScreenName(voData);
    try {
        switch (nextPopId) {
            // Returning false moves the queue on at once. The wipe below returns true, so the
            // prompts wait until the next page is requested.
            case NextPopId::CloseAll: TheScreens().CloseAll(); return false;
            case NextPopId::ShowMain: CareerScreens().ShowHome(); return false;
            case NextPopId::FullScreenToMain: CareerScreens().PlayWipeToHome(); return true;
            case NextPopId::CGLMatchEnd:
            case NextPopId::MatchEnd: ReportLogManager::LogStagePass(); break;
            default: break;
        }
        TheScreens().ShowPanel(screen, voData);
        // Set after the panel has opened, so a failed attempt does not start the interval.
        if (isStatusPrompt) lastStatusPromptTime_ = now;
        return true;
    } catch (const std::exception& error) {
        GolfDebug::LogError("CheckPopQueue Error : ", error.what());
        // Removes a panel that may be half open before the queue moves on.
        if (!screen.empty()) RunAndLogErrors("hiding " + screen, [&] { TheScreens().HidePanel(screen); });
    }
    return false;
}

const std::vector<NextPopId>& RoundController::PagesInOrder() {
    using enum NextPopId;
    // Prompts must stay behind ShowMain, and CloseAll first, or it would close pages just opened.
    static const std::vector<NextPopId> kPages = {
        CloseAll,
        // results of rounds and seasons, then the home page
        BattleStrokePlayHoles, NextPopId::AllotExpUI, BattleEveryRoundPlayerDatas, CGLBattleEveryRoundTeamDatas,
        CGLSpiderChart, CGLRegularChampion, CGLScheduleEndTeam, CGLPersonalChampion, CGLBattleTeam, CGLMatchEnd,
        CGLPlayoffStart, NormalChampion, NationMatchAllPlayers, NationBattleMyHoles, NationBattleResult, BonusPool,
        MatchEnd, NextPopId::DraftResult, NormalDraftRankStart, NormalDraftRankFight, NormalDraftRankEnd, TorvaneMVP,
        ProRookieMVP, ProSeasonBestMvp, HOF, ShowMain, FullScreenToMain,
        // prompts over the home page
        DraftSignUp, OtherMatchInvite, PresidentCupInvite, GrandSlamInvite, HonorGetUI, SpecialTrainComplete,
        RecoverEnergy, RecoverStatus, RandomChooseEvent, SeasonTargetEnd, MatchStart, UpMatchWelcone, SeasonTargetStart,
        EventInform, ChooseGiftEvent};
    return kPages;
}
