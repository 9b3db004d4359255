// The result of a special training after a video has doubled the experience.
#pragma once

#include "career/flow/PromptData.h"
#include "career/progression/screens/TrainGainItem.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

struct TrainSpecialDoubleUIProperties : VOTrainSpecialFinishData {
    TrainSpecialDoubleUIProperties() = default;
    TrainSpecialDoubleUIProperties(const VOTrainSpecialFinishData& data, bool popNextPanel)
        : VOTrainSpecialFinishData(data), PopNextPanel(popNextPanel) {}
    bool PopNextPanel = false;  // closing this screen shows the next result page (RoundController.h)
};

class TrainSpecialDoubleUI final : public APanelController<TrainSpecialDoubleUIProperties>, public ICheckNextPop {
public:
    Field<TrainGainItem> gain{this, "gain"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override { gain->SetData(Properties()); }
    void AddListeners() override;

private:
    void OnClose();
};
