// The experience gained in a special training, and the resulting levels.
#pragma once

#include "career/flow/PromptData.h"
#include "engine/canvas/Text.h"
#include "ui/framework/Screen.h"

class TrainGainItem final : public Component {
public:
    Field<Text> abilityName{this, "abilityName"}, abilityExp{this, "abilityExp"};
    Field<Text> lastLevel{this, "lastLevel"}, nowLevel{this, "nowLevel"};
    Field<Node> addLevelArrow{this, "addLevelArrow"};

    void SetData(const VOTrainSpecialFinishData& data);
};
