#include "career/college/screens/CGLChampionUI.h"

#include "career/college/screens/CGLChampionTeamRankUI.h"
#include "core/Utility.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void CGLChampionUI::AddListeners() {
    ResultScreen::AddListeners();
    On(moreRank, [this] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<CGLChampionTeamRankUI>(
            std::make_shared<CGLChampionTeamRankUIProperties>(Properties().TeamDatas));
    });
}

void CGLChampionUI::AfterActive() {
    const VOCGLChampionData& data = Properties();
    battleComTopInfoItem->SetData(data);

    meBgImage->SetActive(data.IsMeChampion);
    otherBgImage->SetActive(!data.IsMeChampion);
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data.Champion.TeamId);
    teamName->text = data.Champion.Name;
    strokesValue->text = Utility::GetStrokesStr(data.Champion.Strokes);
    pointValue->text = Utility::ChangeThousandsSeparator(data.Champion.Point);
    bonusValue->text = Utility::ChangeThousandsSeparator(data.Champion.Bonus);
    for (const auto& panel : bonusPanels) panel->SetActive(data.Champion.Bonus > 0);

    myTeamIcon->sprite = IconUtil::GetNCAATeamIcon(data.MyTeam.TeamId);
    myTeamName->text = data.MyTeam.Name;
    myTeamRankingValue->text = std::to_string(data.MyTeam.Rank);
    myTeamPointsValue->text = Utility::ChangeThousandsSeparator(data.MyTeam.Point);
    cGLChampionTeamPlayerOSA->SetData(data.ResultMyTeamPlayerDatas);

    myRankValue->text = std::to_string(data.MyRank);
    myPointsValue->text = Utility::ChangeThousandsSeparator(data.MyPoint);
    myBirdieValue->text = std::to_string(data.MyBridie);
    myEagleValue->text = std::to_string(data.MyEagle);
    myFansValue->text = "+" + Utility::ChangeThousandsSeparator(data.MyFans);

    anim->PlayShowAnim();
    enterSeq_.Kill(true);
    myBonusValue->text = "0";
    enterSeq_ = Tweens::NewSequence(this);
    enterSeq_.AppendInterval(0.3f).Append(
        AnimationExtensions::DOChangeNumberEx(myBonusValue, data.MyBonus, 1.5f, 2, 0));
}
