/*
 * Writes the golfer's ticket count on the card, such as "x3", and closes the card on a click.
 */
#include "career/competitions/screens/CircuitUI.h"

#include "core/Utility.h"
#include "data/conf/ConfItemEnums.h"
#include "facade/Belongings.h"
#include "ui/common/UIUtil.h"

void CircuitUI::OnPropertiesSet() {
    numText->text = Utility::SafeFormat("x{0}", GameLogic::Item().GetGoodCount(ConfGoodsEnum::TOUR_TICKETS));
}

void CircuitUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<CircuitUI>); }
