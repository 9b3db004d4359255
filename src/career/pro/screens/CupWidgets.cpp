/*
 * Fills the two parts that the cup screens have in common: the nations, from a pair of enum
 * values, and the golfers' names, from a list in label order.
 */
#include "career/pro/screens/CupWidgets.h"

#include "ui/common/IconUtil.h"

void CupSides::SetData(const VOBlueAndRedData<ConfCountryEnum>& countrys) {
    blueNationIcon->sprite = IconUtil::GetCountryIcon(static_cast<int>(countrys.blueData));
    redNationIcon->sprite = IconUtil::GetCountryIcon(static_cast<int>(countrys.redData));
    blueNationName->text = std::string(EnumName(countrys.blueData));
    redNationName->text = std::string(EnumName(countrys.redData));
}

void CupPlayerNames::SetData(const CupGolfers& players) {
    for (int i = 0; i < playerNames.Count(); ++i) {
        // Throws if there are more labels than golfers.
        const CupGolfer& golfer = players.at(static_cast<std::size_t>(i));
        playerNames[i]->text = golfer.PlayerName;
        playerNames[i]->color = golfer.IsMine ? greenColor : normalColor;
        playerNames[i]->bold = golfer.IsMine;
    }
}
