// The banner at the start of a season's stage. It opens, gleams and closes by itself. Meanwhile the home page behind it
// takes no touches.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

class MatchStartBannerUI final : public APanelController<VOMatchStartBannerData>, public ICheckNextPop {
public:
    Field<RectTransform> banner{this, "banner"};
    Field<Image> bgShiny{this, "bgShiny"};
    FieldList<Text> stageNames{this, "stageNames"};  // the name and its outline
    void OnPropertiesSet() override;
    void AfterActive() override;
    void WhileHiding() override { enterSeq_.Kill(); }

private:
    void CloseAndShowNextPage();
    Sequence enterSeq_;
};
