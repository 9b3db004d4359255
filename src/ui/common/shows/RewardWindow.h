// The base class of windows that show what the player has just received: light behind the title, an entrance animation
// and a button that closes the window. `Data` needs a member `closeCallback`, which may be empty. A template adds the
// light with the widget RewardLight.
#pragma once

#include <utility>

#include "core/AudioManager.h"
#include "engine/canvas/ClipPlayer.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/ResultAnimations.h"
#include "ui/framework/Screen.h"

template <class Data>
class RewardWindow : public AWindowController<Data> {
public:
    Field<ClipPlayer> bgAnim{this, "bgAnim"};
    Field<ObtainItemsUIAnim> anim{this, "anim", kOptional};
    Field<Button> closeBtn{this, "closeBtn"};

    void OnPropertiesSet() override {
        isClosing_ = false;
        AudioManager::Instance().PlaySound(SoundId::TIPS_POPUP);
    }
    void AddListeners() override {
        this->On(closeBtn, [this] {
            if (std::exchange(isClosing_, true)) return;  // a second press must not close the next pop-up
            UIUtil::PlayClick();
            bgAnim->Clear(0);
            this->StartCoroutine(Close());
        });
    }
    void AfterActive() override {
        bgAnim->Play("ObtainItemsUI/play");
        if (anim) anim->ShowAnim();
    }

private:
    Coroutine Close() {
        co_await Wait::NextFrame();
        const auto callback = this->Properties().closeCallback;
        UIController::Instance().CloseWindow(this->ScreenId);
        if (callback) callback();
    }
    bool isClosing_ = false;
};
