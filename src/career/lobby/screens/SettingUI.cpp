/*
 * Connects the settings screen to the sound settings, purchases, feedback page and player id.
 * OnPropertiesSet copies the stored state into the widgets, and a press on a switch changes
 * AudioManager first and its widget second. Those presses are also recorded in tapsSoFar_, which
 * can open the developer tools. Two buttons leave for another screen through LeaveTo, and the
 * close button goes through OnClose.
 */
#include "career/lobby/screens/SettingUI.h"

#include "career/lobby/screens/MainUI.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/base/Device.h"
#include "facade/Golfers.h"
#include "services/ServerValidator.h"
#include "services/Settings.h"
#include "shop/PurchaseManager.h"
#include "ui/common/UIUtil.h"

class GrowthPackUI;
class LoadingUI;
class SelectRoleUI;

namespace {
// FeedbackUrl fills the places in this order: host, player id, version, platform. A slash follows
// the host directly, so the host is given without one.
constexpr const char* kFeedbackUrl = "{0}/feedbacks/?game=golf&uuid={1}&version={2}&platform={3}";

void PlaySwitchSound() { AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT); }

template <class Screen>
void LeaveTo() {
    UIUtil::PlayClick();
    // Must come before ShowPanel, or it would close the new screen, too.
    UIController::Instance().CloseAll();
    UIController::Instance().ShowPanel<Screen>();
}
}  // namespace

std::string SettingUI::FeedbackUrl() {
    return Utility::SafeFormat(kFeedbackUrl, TheSettings().feedbackHost, GameLogic::Game().GetUuid(),
                               Device::Info().version, Device::Info().platform);
}

void SettingUI::OnPropertiesSet() {
    soundBtn->SetState(AudioManager::Instance().SoundSet(), false);
    musicBtn->SetState(AudioManager::Instance().BgmSet(), false);
    email->text = TheSettings().supportMail;
    // Without a host, the address would begin with its path, so the button is hidden.
    feedbackBtn->GetNode()->SetActive(!TheSettings().feedbackHost.empty());
    versionAndIDText->text =
        Utility::SafeFormat("Version: {0}    ID: {1}", Device::Info().version, GameLogic::Game().GetUuid());
    tapsSoFar_.clear();
}

void SettingUI::AddListeners() {
    soundBtn->AddListener([this] { OnClickSoundBtn(); });
    musicBtn->AddListener([this] { OnClickMusicBtn(); });
    On(backBtn, LeaveTo<LoadingUI>);
    On(changeRoleBtn, LeaveTo<SelectRoleUI>);
    On(closeBtn, [this] {
        UIUtil::PlayClick();
        OnClose();
    });
    On(resumePurchaseBtn, [] {
        UIUtil::PlayClick();
        PurchaseManager::Restore();
    });
    // Restore returns nothing here; a failure arrives later as this event.
    On(ActionManager::Purchase::OnRestoreFail, [] { UIUtil::ShowTip(UIUtil::Local("cs_set_restore_failed")); });
    On(feedbackBtn, [] {
        UIUtil::PlayClick();
        Device::OpenUrl(FeedbackUrl());
    });
    On(redeemBtn, [this] {
        UIUtil::PlayClick();
        GolfDebug::Log("OnClickRedeemBtn", redeemInputField->text.Get());
    });
    On(versionAndIDTextButton, [] {
        UIUtil::PlayClick();
        Device::SetClipboard(GameLogic::Game().GetUuid());
        UIUtil::ShowTip(UIUtil::Local("cs_copy_game_id"));
    });
}

// The two switches keep their own callbacks, which weren't added through On, so they're removed
// here.
void SettingUI::RemoveListeners() {
    soundBtn->RemoveListener();
    musicBtn->RemoveListener();
}

void SettingUI::OnClickSoundBtn() {
    // Plays before the change, so the old setting is still in force.
    PlaySwitchSound();
    const bool isSoundOpen = !AudioManager::Instance().SoundSet();
    AudioManager::Instance().SetSoundSet(isSoundOpen);
    soundBtn->ChangeState(isSoundOpen);
    tapsSoFar_ += 'a';
    // Compares the whole record, and only after a sound press. With "bba", two music presses and
    // one sound press match, but an extra press before them prevents it until the screen is opened
    // again.
    if (tapsSoFar_ == toolCommandStr.Get()) OpenDeveloperTools();
}

void SettingUI::OnClickMusicBtn() {
    PlaySwitchSound();
    const bool isBgmOpen = !AudioManager::Instance().BgmSet();
    AudioManager::Instance().SetBgmSet(isBgmOpen);
    musicBtn->ChangeState(isBgmOpen);
    tapsSoFar_ += 'b';
}

void SettingUI::OpenDeveloperTools() {
    GolfDebug::Log("tool command success");
    tapsSoFar_.clear();
    ServerValidator::OpenGm([](bool isAllowed) {
        // Looked up when the answer arrives, not captured earlier, because the home page may be
        // gone by then. Null covers both a refusal and a missing page.
        MainUI* const home = isAllowed ? UIController::Instance().GetPanel<MainUI>() : nullptr;
        if (!home) return;
        home->OpenTheDevBtn();
        UIUtil::ShowTip("GM Tool Opened");
    });
    OnClose();
    UIController::Instance().ShowPanel<GrowthPackUI>();
}

void SettingUI::OnClose() {
    UIController::Instance().HidePanel<SettingUI>();
    // Clears the typed code, so it isn't there at the next opening.
    redeemInputField->text = "";
}
