// What the screens of results share: a way on, which continues the walk. `Base` is the base that the screen has anyway:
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
