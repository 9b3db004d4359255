// The circular wipe from a lobby into a match. The caller swaps the screens: after the wipe, or before it when the wipe
// gets a screenshot.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/scene/Tween.h"
#include "ui/common/PopUpData.h"

class BattleBgAnimUI final : public AWindowController<BattleBgAnimData> {
public:
    Field<Mask> battleAnimMask{this, "battleAnimMask"};  // the circle
    Field<RectTransform> battleAnimBgPanel{this, "battleAnimBgPanel"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void OnDisable() override;

private:
    void Stop();
    void PlayCircleWipe();
    void PrepareReveal();
    bool IsRevealPanelReady() const;
    Coroutine Reveal();
    void Finish();
    void ReleaseScreenshot();

    // Created at the first reveal.
    Ref<RectTransform> screenshotPanel_, revealCircle_;
    Ref<RawImage> screenshotImage_;
    Tween showAnim_;
    TexturePtr ownedScreenshot_;
};
