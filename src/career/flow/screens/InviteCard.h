// Base of the invitation cards. A golfer who may play is already entered, so there is nothing to refuse.
#pragma once

#include "career/flow/InviteData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

struct ConfMatch;

class InviteCard : public APanelController<VOGInviteGameData>, public ICheckNextPop {
public:
    Field<Text> title{this, "title"}, dateText{this, "dateText"}, bounsText{this, "bounsText"},
        pointsText{this, "pointsText"}, avaiableText{this, "avaiableText"};
    Field<Button> helpBtn{this, "helpBtn"}, cancelBtn{this, "cancelBtn"};  // explains who may play; closes the card

    void OnPropertiesSet() override;
    void AddListeners() override;

protected:
    const ConfMatch* FindMatchRow() const;  // null when the competition is not in the table
    void CloseAndShowNextPage();

private:
    void OnClickDescBtn();
};
