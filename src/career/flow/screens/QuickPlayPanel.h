// A finger held down anywhere on the screen makes a ceremony play faster.
#pragma once

#include <functional>

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"

// Covers the whole window, so nothing behind it takes touches.
class QuickPlayPanel final : public Component {
public:
    Field<Text> quickPlayTipText{this, "quickPlayTipText"};  // tells the player how to speed up the ceremony
    Field<Node> quickPlayItem{this, "quickPlayItem"};        // chevrons, visible while a finger is down
    FieldList<Image> playImageList{this, "playImageList"};
    Field<DragActionComponent> dragActionComponent{this, "dragActionComponent"};
    std::function<void(bool isQuick)> OnQuickPlay;  // set by the ceremony

    void StartQuickPlay();
    void StopQuickPlay();
    void PlayShowTip();  // shows the tip after a few seconds
    void OnEnable() override;

private:
    void PlayQuickPlayAnim();
    void ClearQuickPlayAnim();
};
