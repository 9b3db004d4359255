// A ball on the entry screen of the green challenge: selected, available, or locked.
#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Field.h"

class LGGreenChallengeBallItem final : public Component {
public:
    Field<Image> iconImage{this, "iconImage"};
    Field<Node> lockImage{this, "lockImage"}, selectedImage{this, "selectedImage"},
        unavailableImage{this, "unavailableImage"};
    Field<Text> nameText{this, "nameText"}, countText{this, "countText"};
    Field<Button> selectButton{this, "selectButton"};

    Button* SelectButton() const { return selectButton.Get(); }
    void Refresh(int ballId, bool selected, bool availableInMode);
};
