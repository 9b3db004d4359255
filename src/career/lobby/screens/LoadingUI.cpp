/*
 * Runs the loading screen, from the progress bar to the two entries, career and league. On the
 * first showing the bar runs to 90%, waits there for the configuration tables, then fills up and
 * gives way to the buttons; later showings go straight to the buttons. The league entry is locked
 * until a golfer is old enough or a code is tapped on three buttons, and the result is kept in
 * `unlockPvpEnterBtn_`, which the click handler reads. Background images and music follow the
 * current season, at each showing and when a refresh is announced.
 */
#include "career/lobby/screens/LoadingUI.h"

#include <algorithm>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GameConst.h"
#include "core/LoadManager.h"
#include "core/NetworkManager.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Preferences.h"
#include "league/LGLoginManager.h"
#include "services/ActivityManager.h"
#include "services/ReportLogManager.h"
#include "services/ServerValidator.h"
#include "ui/common/PopUpData.h"
#include "ui/common/UIUtil.h"

class CreateUI;
class ForbidAccountUI;
class GameUpdateUI;
class SelectRoleUI;

namespace {
constexpr const char* kPvpUnlockedKey = "PvpUnlocked";
constexpr float kPollSeconds = 0.1f;  // seconds between checks whether everything is loaded
using GameScene = LGLoginManager::GameScene;

// The reply may arrive long after the player has left this screen.
void CheckRegion() {
    // The callback captures nothing of this screen and opens its window through UIController, so
    // it still works after the screen has closed.
    ServerValidator::CheckChineseIp([](bool isChineseIp) {
        if (isChineseIp)
            UIController::Instance().OpenWindow<ForbidAccountUI>(std::make_shared<ForbidAccountUIProperties>(true));
    });
}
}  // namespace

void LoadingUI::OnCreate() { TimeUtils::Startup(); }

void LoadingUI::OnPropertiesSet() {
    LGLoginManager::Instance().EnterScene(GameScene::Loading);
    // A bar still running from an earlier showing would otherwise call its completion callback in
    // the middle of this one.
    loadingAnimation_.Kill();
    RefreshBg();
    // RefreshBg starts the music only when the season has changed. Coming back in the same season
    // needs this call.
    PlayMusic();
    ServerValidator::CheckActivityList();
    // Reads the flag and clears it in one step, so the bar runs once for this screen object.
    if (std::exchange(firstShow_, false)) {
        StartProgressBar();
    } else {
        RefreshPvpLock();
        ShowEnterButton();
    }
    ServerValidator::SthFunction([](bool adOpen) { GameServerSetting::AD_IS_OPEN = adOpen; });
    ReportLogManager::TrackStep(GameTrackStep::LoadingUI);
}

void LoadingUI::AddListeners() {
    On(enterButton, [this] { OnClickEnterBtn(); });
    On(pvpEnterButton, [this] { OnClickPvpEnterBtn(); });
    On(pvpEnterButtonDebug, [this] { OnClickPvpDebugEnterBtn(); });
    On(btn1, [this] { OnLeagueCodeTap('a'); });
    On(btn2, [this] { OnLeagueCodeTap('b'); });
    On(btn3, [this] { OnLeagueCodeTap('c'); });
    On(ActionManager::Common::RefreshLoadingUIBg, [this] { RefreshBg(); });
}

void LoadingUI::AfterActive() {
    // Ends the wait of an earlier activation, so that no two run side by side. The lock may have
    // been drawn before loading was done, so it is worked out again afterwards.
    StopCoroutine(waitForLoading_);
    waitForLoading_ = StartCoroutine(RefreshPvpLockWhenLoaded());
}

// ── the bar ──
void LoadingUI::StartProgressBar() {
    progressSlider->SetSilently(0);
    ShowProgress();
    ShowSliderPanel(true);
    // The bar takes 3 seconds to reach 90% even if loading is done sooner, and rests there if
    // loading takes longer.
    AnimateProgressBar(0.9f, 3, [this] { StartCoroutine(FinishProgressBarWhenLoaded()); });
}

void LoadingUI::AnimateProgressBar(float end, float seconds, std::function<void()> onComplete) {
    Slider* bar = progressSlider;
    loadingAnimation_ =
        Tweens::To(bar, [bar] { return bar->value.Get(); }, [bar](float value) { bar->value = value; }, end, seconds);
    loadingAnimation_.OnUpdate([this] { ShowProgress(); }).OnComplete(std::move(onComplete));
}

void LoadingUI::ShowProgress() {
    // Rounded down first, because the format would round to the nearest: 0.899 becomes 0.89 and
    // reads 89%, not 90%.
    progressText->text = Utility::SafeFormat("{0:P0}", FloorToInt(progressSlider->value * 100) / 100.0);
}

Coroutine LoadingUI::FinishProgressBarWhenLoaded() {
    while (!LoadManager::Instance().ConfigLoadFinish()) co_await Wait::Seconds(kPollSeconds);
    AnimateProgressBar(1, 0.1f, [this] {
        ShowEnterButton();
        // Written outright, so that the text ends at 100% whatever the last update showed.
        progressText->text = Utility::SafeFormat("{0:P0}", 1);
    });
}

void LoadingUI::ShowSliderPanel(bool isSliderShow) {
    RefreshPvpLock();
    // The parent is switched, so whatever stands beside the slider under it appears and disappears
    // too.
    progressSlider->GetNode()->Parent()->SetActive(isSliderShow);
    enterButton->GetNode()->SetActive(!isSliderShow);
    pvpEnterButton->GetNode()->SetActive(!isSliderShow);
    pvpEnterButtonDebug->GetNode()->SetActive(false);
}

// Both the finished bar and a later showing come through here, so the update check is made again
// each time the buttons appear.
void LoadingUI::ShowEnterButton() {
    ShowSliderPanel(false);
    ReportLogManager::LogShowEnterButton();
    ServerValidator::CheckGameUpdate([](int needUpdate, const std::string& content, const std::string& url) {
        UIController::Instance().OpenWindow<GameUpdateUI>(
            std::make_shared<GameUpdateUIProperties>(needUpdate, content, url));
    });
}

// ── the league's lock ──
bool LoadingUI::IsPvpUnlocked() {
    // Once saved, the unlock outlasts the golfer who earned it. Before that, one golfer aged 19 or
    // more is enough; 18 is too young, and with no golfers the league stays locked.
    if (Preferences::GetInt(kPvpUnlockedKey) == 1) return true;
    const auto& roles = DataManager::Instance().roleMinDict;
    if (std::none_of(roles.begin(), roles.end(), [](const auto& role) { return role.value->age > 18; })) return false;
    Preferences::SetInt(kPvpUnlockedKey, 1);
    Preferences::Flush();
    return true;
}

void LoadingUI::RefreshPvpLock() {
    // IsPvpUnlocked stands first so that it runs, and can save the unlock, even after the code was
    // tapped. The unlock by code is kept in this object and not in Preferences.
    unlockPvpEnterBtn_ = IsPvpUnlocked() || helpUnlockPvp_;
    pvpEnterLockIcon->GetNode()->SetActive(!unlockPvpEnterBtn_);
    pvpDarkImage->GetNode()->SetActive(!unlockPvpEnterBtn_);
}

Coroutine LoadingUI::RefreshPvpLockWhenLoaded() {
    while (!LoadManager::Instance().ConfigLoadFinish()) co_await Wait::Seconds(kPollSeconds);
    RefreshPvpLock();
}

void LoadingUI::OnLeagueCodeTap(char buttonLetter) {
    const std::string& code = leagueTapCode;
    helpCheckStr_ += buttonLetter;
    // A wrong tap may be the start of a new try. With the code "abc", the taps a, b, a leave "a",
    // so b and c then complete it; a, b, b leave nothing. An empty code can't be matched.
    if (!code.starts_with(helpCheckStr_))
        helpCheckStr_ = code.starts_with(buttonLetter) ? std::string(1, buttonLetter) : "";
    if (!code.empty() && helpCheckStr_ == code) {
        // The league needs all tables. After loading, the button appears anyway.
        if (LoadManager::Instance().ConfigLoadFinish()) pvpEnterButton->GetNode()->SetActive(true);
        helpCheckStr_.clear();
        helpUnlockPvp_ = true;
        RefreshPvpLock();
    } else if (helpCheckStr_.size() >= code.size()) {
        helpCheckStr_.clear();
    }
}

// ── the season ──
void LoadingUI::RefreshBg() {
    const int type = static_cast<int>(ActivityManager::LoadingBgType());
    // Stores the new type while comparing the old one, so repeated refreshes in one season leave
    // images and music alone.
    if (std::exchange(usingLoadingBgType_, type) == type) return;
    christmasImage1->GetNode()->SetActive(IsChristmas());
    christmasImage2->GetNode()->SetActive(IsChristmas());
    PlayMusic();
}

void LoadingUI::PlayMusic() const {
    AudioManager::Instance().PlayBgm(IsChristmas() ? MusicId::CHRISTMAS_BGM : MusicId::MAIN_BGM, true);
}

// ── the entries ──
void LoadingUI::OnClickEnterBtn() {
    UIUtil::PlayClick();
    CheckRegion();
    const bool hasRole = DataManager::Instance().roleMinDict.size() >= 1;
    // Closes this screen as well. What follows uses no members, and `hasRole` was read beforehand.
    UIController::Instance().CloseAll();
    i18nManager::Initial();
    hasRole ? UIController::Instance().ShowPanel<SelectRoleUI>() : UIController::Instance().ShowPanel<CreateUI>();
    LGLoginManager::Instance().EnterScene(GameScene::PVE);
    ReportLogManager::LogLogin();
    NetworkManager::Instance().StartNetworkHeart();
    ServerValidator::UserValidCheck();
    // Ends the seasonal music, which belongs to this screen.
    AudioManager::Instance().PlayBgm(MusicId::MAIN_BGM, true);
}

void LoadingUI::OnClickPvpEnterBtn() {
    UIUtil::PlayClick();
    // The button can be clicked while locked, and then explains itself with a tip.
    unlockPvpEnterBtn_ ? EnterPvp(false) : UIUtil::ShowTip(UIUtil::Local("cs_main_change_mode_tip"));
}

void LoadingUI::OnClickPvpDebugEnterBtn() {
    UIUtil::PlayClick();
    EnterPvp(true);
}

// Offline, this stops at a tip before any login starts. Unlike the career entry, it doesn't close
// the screen or open a panel itself.
void LoadingUI::EnterPvp(bool jumpPlatformLogin) {
    if (!Utility::CheckInternet()) return UIUtil::ShowTip(UIUtil::Local("cs_network_check"));
    LGLoginManager::Instance().DoPlatformLogin(jumpPlatformLogin);
    CheckRegion();
}
