// The daily quests. Those that can be claimed come first, claimed ones last.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/ItemCells.h"
#include "ui/framework/Screen.h"

struct ConfPvpQuest;

class LGQuestItem final : public Component {
public:
    FieldList<RewardItem> rewardItems{this, "rewardItems"};
    Field<Text> descText{this, "descText"}, progressText{this, "progressText"};
    Field<Button> claimButton{this, "claimButton"};
    Field<Node> finishImage{this, "finishImage"};
    // rectLeft: the description's left inset beside one, two or three rewards. rectRight: its right inset without and
    // with the button.
    Value<float> rectLeft1{this, "rectLeft1"}, rectLeft2{this, "rectLeft2"}, rectLeft3{this, "rectLeft3"};
    Value<float> rectRight1{this, "rectRight1"}, rectRight2{this, "rectRight2"};

    void SetData(const ConfPvpQuest& quest);
    void OnCreate() override;

private:
    void Claim();
    int questId_ = 0;
};

class LGQuestUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    FieldList<LGQuestItem> lGQuestItemList{this, "lGQuestItemList"};

    void OnPropertiesSet() override { RefreshUI(); }
    void AddListeners() override;

private:
    void RefreshUI();
    std::int64_t shownDay_ = 0;  // the day whose quests are shown
};
