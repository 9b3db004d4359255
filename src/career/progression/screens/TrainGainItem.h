// The experience that a course brought, and the levels that came of it.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

// The experience that it brought, and the levels that came of it.
class TrainGainItem final : public Component {
public:
    Field<Text> abilityName{this, "abilityName"}, abilityExp{this, "abilityExp"};
    Field<Text> lastLevel{this, "lastLevel"}, nowLevel{this, "nowLevel"};
    Field<Node> addLevelArrow{this, "addLevelArrow"};

    void SetData(const VOTrainSpecialFinishData& data);
};
