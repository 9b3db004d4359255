/*
 * Spreads one season's data over the summary: header, single figures, season totals and a list
 * with a row for each great tournament. The animations start only after their parts are filled.
 */
#include "career/pro/screens/MatchEndResultUI.h"

void MatchEndResultSmallMatchItem::SetData(int index, MatchEndResultSmallMatchData& data) {
    // Here the odd indexes are light, so the first row is dark.
    stripes->SetLight(index % 2 != 0);
    matchName->text = data.MatchName;
    matchName->color = data.IsYellow ? orangeColor : blueColr;
    // An entry is either normal or empty. The figures are written in both cases, but an empty one
    // hides their panel.
    normalPanel->SetActive(!data.IsEmpty);
    emptyPanel->SetActive(data.IsEmpty);
    bonus->text = std::to_string(data.Bonus);
    fans->text = std::to_string(data.Fans);
    strokes->text = std::to_string(data.Strokes);
    rank->text = UIUtil::NumberOrDashes(data.Rank);
}

void MatchEndResultUI::AfterActive() {
    const VOMatchEndData& data = Properties();
    battleComTopInfoItem->SetData(data);
    battleComTopInfoItem->PlayShowAnim();

    matchCountValue->text = std::to_string(data.MatchCount);
    seasonRankValue->text = UIUtil::NumberOrDashes(data.SeasonRank);
    averageStrokesValue->text = Utility::SafeFormat("{0:N1}", data.AverageStrokes);
    worldRankValue->text = UIUtil::NumberOrDashes(data.WorldRank);
    matchFansValue->text = "+" + std::to_string(data.FansChange);  // those of the season, not all
    seasonSummaryItem->SetData(data, "cs_prize_on_tour");  // the list below has the prizes of the great tournaments
    matchEndResultSmallMatchOSA->SetData(data.SmallMatchDataList);

    animList->PlayAmin();
    // Comes last, when the whole summary is already filled.
    if (data.ShouldAskForReview()) UIUtil::AskForReview(1);
}
