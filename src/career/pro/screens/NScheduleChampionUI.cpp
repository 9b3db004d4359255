/*
 * Shows place, prize money, number of golfers and ranking; the golfer count is the length of the
 * ranking list.
 */
#include "career/pro/screens/NScheduleChampionUI.h"

void NScheduleChampionUI::AfterActive() {
    const VONScheduleChampionData& data = Properties();
    placeInfoPanel->SetData(data.PlaceInfoData);
    bonusNum->text = Utility::SafeFormat("{0:N0}", data.Bonus);
    playerCount->text = Utility::SafeFormat("{0:N0}", data.RankDataList.size());
    battleEndRankOSA->SetData(data.RankDataList);
}
