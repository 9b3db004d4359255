/*
 * Shows one match as a list of holes below the nations, player counts and experience. AfterActive
 * fills the header and passes HoleDatas to the list, whose rows are written by
 * NBattleHoleGradeItem.
 */
#include "career/pro/screens/NBattleHolesGradeUI.h"

#include "ui/common/AnimationExtensions.h"

void NBattleHoleGradeItem::SetData(int index, NBattleHoleGradeData& data) {
    stripes->SetLight(index % 2 == 0);
    holeOrder->text = Utility::SafeFormat("#{0}", index + 1);
    parValue->text = std::to_string(data.Par);
    yardsValue->text = std::to_string(data.Yard);
    players->SetData(data.players);
    for (int i = 0; i < grossItems.Count(); ++i) {
        const auto strokes = data.Strokes.at(static_cast<std::size_t>(i));
        // A missing score clears its place; 5 strokes on a par 4 are passed on with +1.
        strokes ? grossItems[i]->SetData(*strokes, *strokes - data.Par) : grossItems[i]->SetEmpty();
    }
    // A hole that wasn't played shows this image instead of the standing.
    notUseHoleImage->SetActive(!data.IsPlayed);
    upNumItem->GetNode()->SetActive(data.IsPlayed);
    upNumItem->SetData(data.upNum);
}

void NBattleHolesGradeUI::AfterActive() {
    const VONBattleHolesGradeData& data = Properties();
    placeInfoItem->SetData(data.PlaceInfoData);
    expDotsItem->SetData(data);
    sides->SetData(data.countrys);
    bluePlayerCount->text = std::to_string(data.playerCounts.blueData);
    redPlayerCount->text = std::to_string(data.playerCounts.redData);
    nBattleHoleGradeOSA->SetData(data.HoleDatas);
    // Makes the list begin at the first hole.
    OSAAnim::MoveToStart(nBattleHoleGradeOSA);
}
