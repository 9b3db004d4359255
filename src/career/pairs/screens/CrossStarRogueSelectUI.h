// The cards that the partner offers before a hole. The player chooses one.
#pragma once

#include "career/flow/CelebrityCupData.h"
#include "core/ActionEvent.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

class CrossStarRogueSelectItem final : public Component {
public:
    Field<Button> crossStarRogueSelectItem{this, "crossStarRogueSelectItem"};
    Field<Text> nameText{this, "nameText"}, descText{this, "descText"};
    Field<Image> iconImage{this, "iconImage"};
    Field<Node> selectImage{this, "selectImage"};
    Field<RectTransform> moveNode{this, "moveNode"};  // stops at y = 0

    void SetData(const CrossStarRogueSelectData& data, float delay);  // rises into place after `delay` seconds
    const CrossStarRogueSelectData& Data() const { return data_; }
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void OnSelected(bool isThisCard);
    CrossStarRogueSelectData data_;
    ScopedListeners listeners_;
    Sequence seq_;
};

class CrossStarRogueSelectUI final : public APanelController<CrossStarRogueSelectUIProperties> {
public:
    Field<Text> holeNumText{this, "holeNumText"}, descText{this, "descText"};
    FieldList<CrossStarRogueSelectItem> crossStarRogueSelectItemList{this, "crossStarRogueSelectItemList"};

    void OnPropertiesSet() override;
    void AddListeners() override;

private:
    Coroutine ShowPointsAndClose(int points);  // `points`: gained for the club gift; 0: the choice was refused
};
