/*
 * Closes the window with a click sound when closeBtn is pressed.
 */
#include "career/progression/screens/ChristmasHelpUI.h"

#include "ui/common/UIUtil.h"

void ChristmasHelpUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndCloseWindow<ChristmasHelpUI>); }
