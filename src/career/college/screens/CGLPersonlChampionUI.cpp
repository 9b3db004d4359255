#include "career/college/screens/CGLPersonlChampionUI.h"

#include "core/Utility.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

void CGLPersonlChampionUI::AfterActive() {
    const VOCGLPersonlChampionData& data = Properties();
    battleComTopInfoItem->SetData(data);

    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data.TeamId);
    championName->text = data.ChampionName;
    strokesValue->text = Utility::ChangeThousandsSeparator(data.ChampionStrokes);
    pointValue->text = Utility::ChangeThousandsSeparator(data.ChampionPoint);
    bonusValue->text = Utility::ChangeThousandsSeparator(data.ChampionBonus);
    for (const auto& panel : bonusPanels) panel->SetActive(data.ChampionBonus > 0);

    for (const auto& [text, count] : {std::pair(doubleEagleValue.Get(), data.MyHoles.DoubleEagle),
                                      {eagleValue.Get(), data.MyHoles.Eagle},
                                      {birdieValue.Get(), data.MyHoles.Birdie},
                                      {parValue.Get(), data.MyHoles.Par},
                                      {bogeyValue.Get(), data.MyHoles.Bogey}}) {
        text->text = Utility::ChangeThousandsSeparator(count);
    }
    fansValue->text = "+" + Utility::ChangeThousandsSeparator(data.MyFans);

    osa->InitIfNeeded();
    osa->SetData(data.PersonalChampionDatas);
    OSAAnim::MoveToPlayerRow(osa.Get());
    osa->PlayReverseAnim();
    anim->PlayShowAnim();
}
