// Blocks all touches while the game waits for the server. The code that opened it closes it; otherwise it closes when
// its time is up.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/common/PopUpData.h"

class NetworkMaskUI final : public AWindowController<NetworkMaskUIProperties> {
public:
    FieldList<Image> spriteSequence{this, "spriteSequence"};  // light up one after another
    Field<Text> tipText{this, "tipText"};

    void OnPropertiesSet() override;
    void AfterActive() override;
    void WhileHiding() override { StopAnim(); }

private:
    void StopAnim();
    Coroutine AppearLater();
    void Appear();
    Coroutine CloseAfterTimeout();

    CoroutineHandle appearCoroutine_, timeoutCoroutine_;
    Sequence sequence_;
    double startTime_ = 0;  // time of the last opening
};
