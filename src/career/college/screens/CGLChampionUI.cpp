#include "career/college/screens/CGLChampionUI.h"

#include "core/Utility.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
void ShowBonus(const FieldList<Node>& panels, int bonus) {
    for (const auto& panel : panels) panel->SetActive(bonus > 0);
}
}  // namespace

// ── teams ──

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
    ShowBonus(bonusPanels, data.Champion.Bonus);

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
    enterSeq_.Interval(0.3f).Append(AnimationExtensions::DOChangeNumberEx(myBonusValue, data.MyBonus, 1.5f, 2, 0));
}

void CGLChampionTeamRankUI::AddListeners() { On(closeBtn, UIUtil::ClickToHide<CGLChampionTeamRankUI>); }

void CGLChampionTeamRankUI::AfterActive() {
    cGLChampionTeamRankOSA->MakeReady();
    cGLChampionTeamRankOSA->SetData(Properties().datas);
    OSAAnim::MoveToMine(cGLChampionTeamRankOSA.Get());
}

// ── golfers ──

void CGLPersonlChampionUI::AfterActive() {
    const VOCGLPersonlChampionData& data = Properties();
    battleComTopInfoItem->SetData(data);

    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data.TeamId);
    championName->text = data.ChampionName;
    strokesValue->text = Utility::ChangeThousandsSeparator(data.ChampionStrokes);
    pointValue->text = Utility::ChangeThousandsSeparator(data.ChampionPoint);
    bonusValue->text = Utility::ChangeThousandsSeparator(data.ChampionBonus);
    ShowBonus(bonusPanels, data.ChampionBonus);

    for (const auto& [text, count] : {std::pair(doubleEagleValue.Get(), data.MyHoles.DoubleEagle),
                                      {eagleValue.Get(), data.MyHoles.Eagle},
                                      {birdieValue.Get(), data.MyHoles.Birdie},
                                      {parValue.Get(), data.MyHoles.Par},
                                      {bogeyValue.Get(), data.MyHoles.Bogey}}) {
        text->text = Utility::ChangeThousandsSeparator(count);
    }
    fansValue->text = "+" + Utility::ChangeThousandsSeparator(data.MyFans);

    osa->MakeReady();
    osa->SetData(data.PersonalChampionDatas);
    OSAAnim::MoveToMine(osa.Get());
    osa->PlayReverseAnim();
    anim->PlayShowAnim();
}
