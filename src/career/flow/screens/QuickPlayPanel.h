// A thumb anywhere on the glass makes a ceremony go faster for as long as it stays there.
#pragma once

#include <functional>

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"

// Lies over the whole window; what lies below it takes no touches.
class QuickPlayPanel final : public Component {
public:
    Field<Text> quickPlayTipText{this, "quickPlayTipText"};  // says that one can
    Field<Node> quickPlayItem{this, "quickPlayItem"};        // chevrons, seen while it is held
    FieldList<Image> playImageList{this, "playImageList"};
    Field<DragActionComponent> dragActionComponent{this, "dragActionComponent"};
    std::function<void(bool isQuick)> OnQuickPlay;  // set by the ceremony

    void StartQuickPlay();
    void StopQuickPlay();
    void PlayShowTip();  // in a while
    void OnEnable() override;

private:
    void PlayQuickPlayAnim();
    void ClearQuickPlayAnim();
};
