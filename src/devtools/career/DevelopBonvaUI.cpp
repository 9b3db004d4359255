/*
 * Hides the panel when its close button is pressed; no other button is connected.
 */
#include "devtools/career/DevelopBonvaUI.h"

#include "ui/framework/UIController.h"

void DevelopBonvaUI::AddListeners() {
    On(closeBtn, [] { UIController::Instance().HidePanel<DevelopBonvaUI>(); });
}
