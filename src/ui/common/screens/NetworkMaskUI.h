// Blocks all touches while the game waits for the server. It closes when the code that opened it says so, or when its
// time is up.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/common/PopUpData.h"

class NetworkMaskUI final : public AWindowController<NetworkMaskUIProperties> {
public:
    FieldList<Image> spriteSequence{this, "spriteSequence"};  // lit one after another
    Field<Text> tipText{this, "tipText"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void WhileHiding() override { StopAnim(); }

private:
    void StopAnim();
    Steps AppearLater();
    void Appear();
    Steps WatchTime();

    StepsKey appearing_, watching_;
    Sequence sequence_;
    double startTime_ = 0;  // of the last opening
};
