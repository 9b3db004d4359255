// Adds a Next button to a screen of results. The button closes the screen and shows the next result page
// (RoundController.h). `Base` is the class that the screen would otherwise derive from:
//     class CGLChampionUI final : public ResultScreen<APanelController<VOCGLChampionData>> { ... };
#pragma once

#include "ui/common/UIUtil.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"
#include "ui/framework/UIController.h"

template <class Base>
class ResultScreen : public Base, public ICheckNextPop {
public:
    Field<Button> nextBtn{this, "nextBtn"};

    void AddListeners() override {
        Base::AddListeners();
        this->On(nextBtn, [this] {
            UIUtil::PlayClick();
            OnClickNextBtn();
        });
    }

protected:
    virtual void OnClickNextBtn() {
        UIController::Instance().HidePanel(this->ScreenId);
        CheckNextPop();
    }
};
