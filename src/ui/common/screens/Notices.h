// Notice cards: a newer version, a banned account, an event of the career, the request for a review, the welcome.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/NoticeData.h"
#include "ui/common/PopUpData.h"
#include "ui/common/shows/DialogShows.h"
#include "ui/framework/ICheckNextPop.h"

// Cards that stop the player with a message and wait for a button. Each binds its nodes through
// fields registered by name and connects its buttons in AddListeners. Four of them are given a
// data type to show, while ReviewRateUI needs none. The two panels also derive from ICheckNextPop,
// so that a further card can follow when one is dismissed.
class GameUpdateUI final : public AWindowController<GameUpdateUIProperties> {
public:
    Field<Text> desText{this, "desText"};
    Field<Button> confirmBtn{this, "confirmBtn"}, cancelBtn{this, "cancelBtn"};
    Field<Button> confirmBtnSingle{this, "confirmBtnSingle"};  // alone when the update is a must

    void OnPropertiesSet() override;
    void AddListeners() override;
};

// The only way out ends the program.
class ForbidAccountUI final : public AWindowController<ForbidAccountUIProperties> {
public:
    Field<Text> txtTip{this, "txtTip"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void OnPropertiesSet() override;
    void AddListeners() override;
};

class EventInformUI final : public APanelController<VOEventInformData>, public ICheckNextPop {
public:
    Field<Text> content{this, "content"};
    Field<Image> pic{this, "pic"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void AddListeners() override;
    void AfterActive() override;
};

// Its button hides this panel before CheckNextPop, which may show the same card again with new
// data.
class WelcomeStarterUI final : public APanelController<VOWelcomeStarterData>, public ICheckNextPop {
public:
    Field<Button> enterBtn{this, "enterBtn"};
    // Can be null, so test it before use, as OnPropertiesSet does.
    Field<WelcomeStarterUIAnim> anim{this, "anim", kOptional};

    void OnPropertiesSet() override;
    void AddListeners() override;
};

class ReviewRateUI final : public AWindowController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, likeBtn{this, "likeBtn"}, dislikeBtn{this, "dislikeBtn"};
    Field<Text> descText{this, "descText"};

    void AddListeners() override;

private:
    // Closing passes 1, like and dislike both pass 99: the weight tells how final the reply is,
    // not which it was.
    void Answer(int weight);
};
