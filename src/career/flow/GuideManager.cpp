/*
 * Runs the starter guide as a chain whose progress is one number in the account, the value of the
 * last finished step. CheckTrigStarterGuide and ResumeStarterGuide start the step that is due;
 * when it ends, FinishStarterGuide stores it and tries the next. runningGuide_ allows one step at
 * a time. The welcomes in trigGuideList are separate and don't affect the chain.
 */
#include "career/flow/GuideManager.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/IScreens.h"
#include "core/i18nManager.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "facade/NoticeData.h"

using GameLogic::GuideType;

namespace {
// In the order they are played. Finishing the last entry ends the chain, so a new step must be
// placed with that in mind.
constexpr GuideType kStarterGuides[] = {GuideType::WelcomeWindow, GuideType::GuideNextButton};

// True for steps that a screen plays itself (UIGuideBase); the others open a window.
bool IsPlayedByScreen(GuideType type) { return type == GuideType::GuideNextButton; }

// The guide is meant for a golfer before the first Next. Later its text would be wrong, and it would cover the result
// pages (RoundController.h).
bool IsTooLateForGuide() { return FastLink::RoleData().today != FastLink::RoleData().birthDate; }
}  // namespace

UIGuideBase::~UIGuideBase() { GameLogic::GuideManager::Instance().Unregister(this); }

namespace GameLogic {
// A later screen of the same type replaces the earlier one.
void GuideManager::RegGuideUI(UIGuideBase* guideUI) { guideScreens_[guideUI->guideType()] = guideUI; }

void GuideManager::Unregister(const UIGuideBase* guideUI) {
    // Searches by pointer because this runs in the base destructor, where the pure virtual
    // guideType() can no longer be called. It also spares a newer screen that has taken over the
    // type.
    std::erase_if(guideScreens_, [&](const auto& entry) { return entry.second == guideUI; });
}

bool GuideManager::IsGuideUIReged(GuideType type) const {
    // Steps that open a window need no registered screen.
    return !IsPlayedByScreen(type) || guideScreens_.contains(type);
}

bool GuideManager::IsStarterGuideFinished() const {
    return FastLink::GameData().starterGuideStep >= GameData::kFinishedGuideStep;
}

bool GuideManager::IsGuideFinished(GuideType type) const {
    const int step = static_cast<int>(type);
    // Values above kFinishedGuideStep lie outside the chain and count as finished, so StartIfDue
    // refuses them.
    return step > GameData::kFinishedGuideStep || FastLink::GameData().starterGuideStep >= step;
}

GuideType GuideManager::NeedTrigStarterGuideType() const {
    const int step = FastLink::GameData().starterGuideStep;
    if (step == 0) return kStarterGuides[0];
    const auto lastFinished = std::ranges::find(kStarterGuides, static_cast<GuideType>(step));
    // After WelcomeWindow this gives GuideNextButton. A stored value that isn't in the list, or is
    // its last entry, gives None.
    return lastFinished == std::end(kStarterGuides) || lastFinished + 1 == std::end(kStarterGuides) ? GuideType::None
                                                                                                    : lastFinished[1];
}

// The date is checked here only; the step that follows a finished one goes straight to StartIfDue.
bool GuideManager::CheckTrigStarterGuide(GuideType type) { return !IsTooLateForGuide() && StartIfDue(type); }

bool GuideManager::StartIfDue(GuideType type) {
    if (type == GuideType::None || IsGuideRunning() || IsGuideFinished(type) || !IsGuideUIReged(type) ||
        type != NeedTrigStarterGuideType()) {
        return false;
    }
    // Set before Start, since a step that ends at once clears it through FinishStarterGuide; set
    // afterwards, it would block later steps.
    runningGuide_ = type;
    Start(type);
    return true;
}

void GuideManager::ResumeStarterGuide() {
    runningGuide_ = GuideType::None;  // its screen was closed
    CheckTrigStarterGuide(NeedTrigStarterGuideType());
}

void GuideManager::Start(GuideType type) {
    if (IsPlayedByScreen(type)) {
        // at() throws when no screen is registered. StartIfDue has checked this before.
        guideScreens_.at(type)->PlayGuideStep();
    } else if (type == GuideType::WelcomeWindow) {
        const auto finish = [this, type] { FinishStarterGuide(type); };
        const auto data =
            std::make_shared<VOWelcomeStarterData>(i18nManager::i18n("cs_welcome_starter_desc"), false, finish);
        TheScreens().ShowPanel("WelcomeStarterUI", data);
    } else {
        GolfDebug::LogError("GuideManager , TrigNoOldUIStarterGuide , default : guideType = ", type);
    }
}

void GuideManager::FinishStarterGuide(GuideType type) {
    ::GameData& account = FastLink::GameData();
    // Must be cleared before StartIfDue below, which refuses while a step is running.
    runningGuide_ = GuideType::None;
    // A step that was already passed changes no progress and starts nothing.
    if (account.starterGuideStep < static_cast<int>(type)) {
        if (type == *std::rbegin(kStarterGuides)) {
            account.starterGuideStep = GameData::kFinishedGuideStep;
        } else {
            account.starterGuideStep = static_cast<int>(type);
            // If the screen for the next step isn't registered yet, nothing starts here; a later
            // CheckTrigStarterGuide can still start it.
            StartIfDue(NeedTrigStarterGuideType());
        }
    }
    SaveData(account);
}

// Skips the checks of StartIfDue, so a step played by a screen needs that screen registered.
// Progress goes back to 0 so that finishing the step counts and the chain continues from it.
void GuideManager::ForceTrigGuide(GuideType type) {
    runningGuide_ = type;
    FastLink::GameData().starterGuideStep = 0;
    Start(type);
}

bool GuideManager::IsTrigGuideFinished(GuideType type) {
    return FastLink::GameData().trigGuideList.contains(static_cast<int>(type));
}

void GuideManager::FinishTrigGuide(GuideType type) {
    // A second call for the same welcome is logged and leaves the list unchanged.
    if (IsTrigGuideFinished(type)) {
        GolfDebug::LogError("GuideManager , FinishTrigGuide , IsTrigGuideFinished(guideType) , guideType = ", type);
        return;
    }
    FastLink::GameData().trigGuideList.Add(static_cast<int>(type));
    SaveData(FastLink::GameData());
}
}  // namespace GameLogic

void RegisterGuideManager() {
    // Stores a function, so the manager is fetched when it is asked for, not at registration.
    GameLogic::TheManagers().Guide = [] {
        return static_cast<GameLogic::IGuideManager*>(&GameLogic::GuideManager::Instance());
    };
}
