#include "career/college/screens/CGLMatchEndResultUI.h"

#include "core/Utility.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void CGLMatchEndResultUI::AfterActive() {
    const VOCGLMatchEndResultData& data = Properties();
    battleComTopInfoItem->SetData(data);
    battleComTopInfoItem->PlayShowAnim();

    matchRankValue->text = std::to_string(data.SeasonRank);
    matchStrokesValue->text = std::to_string(data.MatchStrokes);
    matchPointValue->text = std::to_string(data.MatchPoints);
    matchFansValue->text =
        Utility::SafeFormat("<color={0}>{1:N0}({2:N0})</color>", data.FansChange < 0 ? "#E32C1C" : "#00693E",
                            data.FansNow, data.FansChange);
    seasonSummaryItem->SetData(data, "cs_prize_share");

    myTeamIcon->sprite = IconUtil::GetNCAATeamIcon(data.MyTeamIcon);
    myTeamRankingValue->text = std::to_string(data.MyTeamRankingValue);
    myTeamChampionValue->text = std::to_string(data.MyTeamChampionValue);
    teamPlayerOSA->SetData(data.ResultMyTeamPlayerDatas);

    animList->PlayAmin();
    if (data.ShouldAskForReview()) UIUtil::AskForReview(1);
}
