// Courses: the list of them, and the cards that say what a finished one has taught.
#pragma once

#include "career/flow/PromptData.h"
#include "core/ActionEvent.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ICheckNextPop.h"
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
    Field<Text> title{this, "title"}, desc{this, "desc"}, reqText{this, "reqText"};  // one of the last two
    Field<Button> trainBtn{this, "trainBtn"}, trainGrayBtn{this, "trainGrayBtn"};
    Field<VideoBtn> videoBtn{this, "videoBtn"};
    Field<Node> trained{this, "trained"}, trainning{this, "trainning"};

    void SetData(int index, TrainSpecialItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    std::string Requirement() const;  // what bars the golfer from it; blank: nothing
    const ConfSpecialTrain* conf_ = nullptr;
    Listening listening_;
};

class TrainSpecialOSA final : public MyItemOSABase<TrainSpecialItem, TrainSpecialItemData> {};

class TrainSpecialUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"};
    Field<TrainSpecialOSA> trainSpecialOSA{this, "trainSpecialOSA"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};

// ── after a course ──

// The experience that it brought, and the levels that came of it.
class TrainGainItem final : public Component {
public:
    Field<Text> abilityName{this, "abilityName"}, abilityExp{this, "abilityExp"};
    Field<Text> lastLevel{this, "lastLevel"}, nowLevel{this, "nowLevel"};
    Field<Node> addLevelArrow{this, "addLevelArrow"};

    void SetData(const VOTrainSpecialFinishData& data);
};

class TrainSpecialFinishUI final : public APanelController<VOTrainSpecialFinishData>, public ICheckNextPop {
public:
    Field<Image> trainIcon{this, "trainIcon"}, expBar{this, "expBar"};
    Field<Text> trainName{this, "trainName"};
    Field<TrainGainItem> gain{this, "gain"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};
    Field<VideoBtn> doubleClaimBtn{this, "doubleClaimBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override { doubleClaimBtn->RemoveListener(); }

private:
    void OnClose();
    void DoubleClaim(const std::shared_ptr<VOTrainSpecialFinishData>& asked);
};

struct TrainSpecialDoubleUIProperties : VOTrainSpecialFinishData {
    TrainSpecialDoubleUIProperties() = default;
    TrainSpecialDoubleUIProperties(const VOTrainSpecialFinishData& data, bool popNextPanel)
        : VOTrainSpecialFinishData(data), PopNextPanel(popNextPanel) {}
    bool PopNextPanel = false;  // leaving it continues the walk
};

// The same after a video: twice the experience.
class TrainSpecialDoubleUI final : public APanelController<TrainSpecialDoubleUIProperties>, public ICheckNextPop {
public:
    Field<TrainGainItem> gain{this, "gain"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override { gain->SetData(Properties()); }
    void AddListeners() override;

private:
    void OnClose();
};
