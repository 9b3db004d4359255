// The result of a finished special training. A video doubles the experience.
#pragma once

#include "career/flow/PromptData.h"
#include "career/progression/screens/TrainGainItem.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// Its properties are held by a shared pointer, which lets a pending video keep them alive.
class TrainSpecialFinishUI final : public APanelController<VOTrainSpecialFinishData>, public ICheckNextPop {
public:
    Field<Image> trainIcon{this, "trainIcon"}, expBar{this, "expBar"};
    Field<Text> trainName{this, "trainName"};
    Field<TrainGainItem> gain{this, "gain"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};
    Field<VideoBtn> doubleClaimBtn{this, "doubleClaimBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    // The video callback is set through InitCallback and not through On, so it is removed here by
    // hand.
    void RemoveListeners() override { doubleClaimBtn->RemoveListener(); }

private:
    void OnClose();
    // Takes the training that the video was started for, which need not be the one now on screen.
    void ClaimDoubledExp(const std::shared_ptr<VOTrainSpecialFinishData>& finishedTraining);
};
