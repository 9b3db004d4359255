// The trophy room: all honours, won or not.
#pragma once

#include <map>

#include "engine/canvas/Image.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "ui/framework/ITogglePanel.h"
#include "ui/framework/Screen.h"

struct ConfHonor;

// The values are compared with the Type of ConfHonor, so they have to match the numbers in that
// table.
NAMED_ENUM(HonorType, Personal = 1, Team = 2);

// One cell of the grid. The count decides its look: 0 shows `unfinished` and the grey name, 1 or
// more shows the light, the count and the yellow name.
class HonorItem final : public Component {
public:
    Field<Node> light{this, "light"}, unfinished{this, "unfinished"};
    Field<Image> icon{this, "icon"};
    Field<Node> countBg{this, "countBg"};
    Field<Text> countText{this, "countText"}, nameText{this, "nameText"};
    Value<Color> finishColor{this, "finishColor", {1, 0.92156863f, 0.015686275f, 1}},
        unfinishColor{this, "unfinishColor", {0.5f, 0.5f, 0.5f, 1}};  // colour of the name

    void SetData(const ConfHonor& confHonor);
};

// A grid of all honours of one kind, won or not.
class HonorRoomOSA final : public List {
public:
    // `isInStart`: ignores `type` and shows the kind that was requested last.
    void SetData(HonorType type, bool isInStart);
    void OnStart() override;
    void Bind(ListRow& row) override;

private:
    // The reference points into honorsByType_, which keeps its entries in place when another kind
    // is added.
    const std::vector<const ConfHonor*>& GetHonorData(HonorType type);
    // Starts as 0, which is neither kind, until the first SetData with `isInStart` false.
    HonorType currentType_{};
    // Holds pointers to rows of the honour table, so the table must not be reloaded or moved while
    // this list lives.
    std::map<HonorType, std::vector<const ConfHonor*>> honorsByType_;
};

class HonorUI final : public APanelController<>, public ITogglePanel {
public:
    Field<HonorRoomOSA> honorRoomOSA{this, "honorRoomOSA"};
    FieldList<Toggle> toggles{this, "toggles"};

    void OnPropertiesSet() override;
    // Uses the dictionary that OnPropertiesSet fills; RemoveListeners needs the same one to detach
    // those toggles.
    void AddListeners() override { AddToggleListeners(toggleDict_); }
    void RemoveListeners() override { RemoveToggleListeners(toggleDict_); }

    int GetInitToggleType() override { return static_cast<int>(HonorType::Personal); }
    std::vector<int> GetEnumValues() override;
    std::string GetToggleName(int toggleType) override;
    void ChangePanel(int toggleType, bool isInit) override;

private:
    ToggleDict toggleDict_;
};
