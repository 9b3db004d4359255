// The first screen of the game. Shows a progress bar while tables and saves are loaded, then the buttons that lead to
// the career and to the league. Players return here from both, also when the league can't be reached any more.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/Screen.h"

class LoadingUI final : public APanelController<> {
public:
    Field<Slider> progressSlider{this, "progressSlider"};  // its parent node holds the whole bar
    Field<Text> progressText{this, "progressText"};
    Field<Button> enterButton{this, "enterButton"};  // leads to the career
    Field<Button> pvpEnterButton{this, "pvpEnterButton"};
    Field<Image> pvpEnterLockIcon{this, "pvpEnterLockIcon"}, pvpDarkImage{this, "pvpDarkImage"};
    Field<Button> pvpEnterButtonDebug{this, "pvpEnterButtonDebug"};  // always hidden
    // Invisible buttons. Tapped in the right order, they unlock the league until the program ends.
    Field<Button> btn1{this, "btn1"}, btn2{this, "btn2"}, btn3{this, "btn3"};
    Value<std::string> leagueTapCode{this, "leagueTapCode"};  // order of the taps: "a" is btn1, "b" btn2, "c" btn3
    Field<Image> christmasImage1{this, "christmasImage1"}, christmasImage2{this, "christmasImage2"};

    // Whether a golfer on this device has ever turned 19. Unlocking the league by leagueTapCode doesn't change this.
    static bool IsPvpUnlocked();
    void EnterPvp(bool jumpPlatformLogin);

    void OnCreate() override;
    void OnPropertiesSet() override;
    void AddListeners() override;
    void AfterActive() override;

private:
    void StartProgressBar();
    void AnimateProgressBar(float end, float seconds, std::function<void()> onComplete);
    Coroutine FinishProgressBarWhenLoaded();
    void ShowProgress();
    void ShowSliderPanel(bool isSliderShow);
    void ShowEnterButton();
    void RefreshPvpLock();
    Coroutine RefreshPvpLockWhenLoaded();
    void RefreshBg();
    bool IsChristmas() const { return usingLoadingBgType_ == 2; }
    void PlayMusic() const;
    void OnClickEnterBtn();
    void OnClickPvpEnterBtn();
    void OnClickPvpDebugEnterBtn();
    void OnLeagueCodeTap(char buttonLetter);

    bool firstShow_ = true;
    Tween loadingAnimation_;
    CoroutineHandle waitForLoading_;
    std::string helpCheckStr_;        // the latest taps, as far as they match leagueTapCode
    bool helpUnlockPvp_ = false;      // whether leagueTapCode has been tapped
    bool unlockPvpEnterBtn_ = false;  // whether pvpEnterButton leads to the league
    int usingLoadingBgType_ = -1;     // a LoadingBgTypeEnum; -1 before the first background is shown
};
