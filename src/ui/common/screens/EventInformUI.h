// Tells the player about an event in the career.
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "facade/NoticeData.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/Screen.h"

// Both buttons do the same: they hide the panel and then use CheckNextPop from ICheckNextPop to
// give the next pop-up its turn.
class EventInformUI final : public APanelController<VOEventInformData>, public ICheckNextPop {
public:
    // Receives the event's name in AfterActive.
    Field<Text> content{this, "content"};
    Field<Image> pic{this, "pic"};
    Field<Button> closeBtn{this, "closeBtn"}, confirmBtn{this, "confirmBtn"};

    void AddListeners() override;
    void AfterActive() override;
};
