/*
 * Fills the widgets that the cup screens share, from enum values and golfer data.
 */
#include "career/pro/screens/NationsCupWidgets.h"

#include "ui/common/IconUtil.h"

void CupSides::SetData(const VOBlueAndRedData<ConfCountryEnum>& countries) {
    blueNationIcon->sprite = IconUtil::GetCountryIcon(countries.blueData);
    redNationIcon->sprite = IconUtil::GetCountryIcon(countries.redData);
    blueNationName->text = std::string(EnumName(countries.blueData));
    redNationName->text = std::string(EnumName(countries.redData));
}

void CupPlayerNames::SetData(const NationsCupGolfers& players) {
    // The number of text fields sets the count, so `players` needs an entry for each of them.
    for (int i = 0; i < playerNames.Count(); ++i) {
        const NationsCupGolfer& golfer = players.at(static_cast<std::size_t>(i));
        playerNames[i]->text = golfer.PlayerName;
        // Colour and weight are set in both cases, so a widget that is filled again loses an
        // earlier highlight.
        playerNames[i]->color = golfer.IsMine ? greenColor : normalColor;
        playerNames[i]->bold = golfer.IsMine;
    }
}
