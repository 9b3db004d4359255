// The circular wipe from a match back to a lobby. The caller swaps the screens before it begins.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/scene/Tween.h"
#include "ui/common/PopUpData.h"
#include "ui/framework/ICheckNextPop.h"

class BattleBgOppositeAnimUI final : public AWindowController<BattleBgOppositeAnimData>, public ICheckNextPop {
public:
    Field<Mask> otherUIMask{this, "otherUIMask"};  // the circle
    Field<RawImage> otherUIRawImage{this, "otherUIRawImage"};

    void OnPropertiesSet() override;
    void OnDisable() override;

private:
    void Finish();
    void ReleaseScreenshot();
    Tween showAnim_;
};
