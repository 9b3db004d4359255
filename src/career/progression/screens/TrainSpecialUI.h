// The list of special trainings.
#pragma once

#include "core/ActionEvent.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct ConfSpecialTrain;

struct TrainSpecialItemData : MyOSAItemDataBase {
    explicit TrainSpecialItemData(const ConfSpecialTrain* conf) : conf(conf) {}
    const ConfSpecialTrain* conf;
};

class TrainSpecialItem final : public MyOSAItemBase<TrainSpecialItemData> {
public:
    Field<Image> icon{this, "icon"};
    // `reqText` says why the golfer can't begin this training, and then replaces `desc`.
    Field<Text> title{this, "title"}, gain{this, "gain"}, desc{this, "desc"}, reqText{this, "reqText"};
    Field<Node> cost{this, "cost"};                          // hidden once the training has begun
    Field<Text> days{this, "days"}, energy{this, "energy"};  // `energy`: the most that the training can take
    Field<Button> trainBtn{this, "trainBtn"}, trainGrayBtn{this, "trainGrayBtn"};
    Field<VideoBtn> videoBtn{this, "videoBtn"};
    Field<Node> trained{this, "trained"}, trainning{this, "trainning"};

    void SetData(int index, TrainSpecialItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    std::string ReasonIfLocked() const;  // why the golfer cannot begin this training; empty if they can
    const ConfSpecialTrain* conf_ = nullptr;
    ScopedListeners listeners_;
};

// Opens at the first training that the golfer can begin.
class TrainSpecialOSA final : public MyItemOSABase<TrainSpecialItem, TrainSpecialItemData> {
public:
    bool SetData(Datas datas) override;
};

class TrainSpecialUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<TrainSpecialOSA> trainSpecialOSA{this, "trainSpecialOSA"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};
