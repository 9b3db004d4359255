#include "career/flow/RoundController.h"

#include "career/flow/CareerScreens.h"
#include "career/flow/Gates.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Log.h"
#include "services/ReportLogManager.h"

namespace {
constexpr TimeSpan kStatusPromptPause = TimeSpan::FromSeconds(300);  // between two prompts for bad form
}

void RoundController::GotoNextRound() {
    GolfDebug::Log("GotoNextRound 什么联赛>>>>>>>>>>", FastLink::RoleMiniData().matchId);
    role_ = DataManager::Instance().roleData;
    popQueue_.assign(PopIds().begin(), PopIds().end());
    CheckPopQueue();
}

// A screen may continue the walk while it is still opening: that call sets a flag, and this loop goes on afterwards.
void RoundController::CheckPopQueue() {
    goOn_ = true;
    if (walking_) return;
    walking_ = true;
    while (std::exchange(goOn_, false)) {
        if (role_.lock() != DataManager::Instance().roleData) popQueue_.clear();  // it belongs to another golfer
        if (popQueue_.empty()) {
            DevelopManager::Instance().clickDebugNext.value = false;
            break;
        }
        const NextPopId id = popQueue_.front();
        popQueue_.pop_front();
        if (!Open(id)) goOn_ = true;
    }
    walking_ = false;
}

bool RoundController::CheckIfPop(NextPopId nextPopId, ScreenPropertiesPtr& voData) {
    voData = nullptr;
    const Gate* gate = FindGate(nextPopId);
    if (!gate) {
        GolfDebug::Log("未处理的 NextPopId = ", nextPopId);
        return false;
    }
    try {
        if (!gate->applies()) return false;
        if (!gate->viewData) return true;
        voData = gate->viewData();
        return voData != nullptr;
    } catch (const std::exception& error) {
        GolfDebug::LogError("CheckPop Error : ", error.what());
        return false;
    }
}

bool RoundController::Open(NextPopId nextPopId) {
    ScreenPropertiesPtr voData;
    if (!CheckIfPop(nextPopId, voData)) return false;
    const bool badForm = nextPopId == NextPopId::RecoverStatus;
    const DateTime now = TimeUtils::UTCNowByStartup();
    if (badForm && now - statusPromptTime_ < kStatusPromptPause) return false;

    const std::string screen = FindGate(nextPopId)->Screen(voData);
    try {
        switch (nextPopId) {
            case NextPopId::CloseAll: TheScreens().CloseAll(); return false;
            case NextPopId::ShowMain: CareerScreens().ShowHome(); return false;
            case NextPopId::FullScreenToMain: CareerScreens().WipeHome(); return true;
            case NextPopId::CGLMatchEnd:
            case NextPopId::MatchEnd: ReportLogManager::LogStagePass(); break;
            default: break;
        }
        TheScreens().ShowPanel(screen, voData);
        if (badForm) statusPromptTime_ = now;
        return true;
    } catch (const std::exception& error) {
        GolfDebug::LogError("CheckPopQueue Error : ", error.what());
        if (!screen.empty()) Border("hiding " + screen, [&] { TheScreens().HidePanel(screen); });
    }
    return false;
}

const std::vector<NextPopId>& RoundController::PopIds() {
    using enum NextPopId;
    static const std::vector<NextPopId> kIds = {
        CloseAll,
        // results of rounds and seasons, then the home
        BattleStrokePlayHoles, NextPopId::AllotExpUI, BattleEveryRoundPlayerDatas, CGLBattleEveryRoundTeamDatas,
        CGLSpiderChart, CGLRegularChampion, CGLScheduleEndTeam, CGLPersonalChampion, CGLBattleTeam, CGLMatchEnd,
        CGLPlayoffStart, NormalChampion, NationMatchAllPlayers, NationBattleMyHoles, NationBattleResult, BonusPool,
        MatchEnd, NextPopId::DraftResult, NormalDraftRankStart, NormalDraftRankFight, NormalDraftRankEnd, TorvaneMVP,
        ProRookieMVP, ProSeasonBestMvp, HOF, ShowMain, FullScreenToMain,
        // prompts over the home
        DraftSignUp, OtherMatchInvite, PresidentCupInvite, GrandSlamInvite, HonorGetUI, SpecialTrainComplete,
        RecoverEnergy, RecoverStatus, RandomChooseEvent, SeasonTargetEnd, MatchStart, UpMatchWelcone, SeasonTargetStart,
        EventInform, ChooseGiftEvent};
    return kIds;
}
