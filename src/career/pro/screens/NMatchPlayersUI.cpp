/*
 * Copies the match data into the heading, the sides and one golfer list per side, then starts the
 * heading's animation.
 */
#include "career/pro/screens/NMatchPlayersUI.h"

void NMatchPlayersUI::AfterActive() {
    const VONMatchPlayersData& data = Properties();
    battleComTopInfoItem->SetData(data);
    sides->SetData(data.countrys);
    blueNMatchPlayerOSA->SetData(data.players.blueData);
    redNMatchPlayerOSA->SetData(data.players.redData);
    battleComTopInfoItem->PlayShowAnim();
}
