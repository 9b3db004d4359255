/*
 * Shows the event's name and, on either button, hides the panel before CheckNextPop, so that the
 * next pop-up does not meet it.
 */
#include "ui/common/screens/EventInformUI.h"

#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void EventInformUI::AfterActive() { content->text = Properties().Name; }

void EventInformUI::AddListeners() {
    for (Button* button : {closeBtn.Get(), confirmBtn.Get()}) {
        On(button, [this] {
            UIUtil::PlayClick();
            UIController::Instance().HidePanel<EventInformUI>();
            CheckNextPop();
        });
    }
}
