#include "career/pro/screens/NormalChampionUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

void NormalChampionUI::OnPropertiesSet() {
    const VONomalChampionData& data = Properties();
    const NormalChampionItemData& champion = *data.Champion;
    battleComTopInfoItem->SetData(data);
    meBgImage->SetActive(champion.IsMine);
    otherBgImage->SetActive(!champion.IsMine);
    cupIcon->sprite =
        data.HasOwnCup ? IconUtil::GetChampionCup(static_cast<int>(data.MatchId)) : IconUtil::GetChampionCup();
    // The nations cup is won by a side; it only pays by strokes.
    title->text = UIUtil::Local(data.MatchId == ConfMatchEnum::P_CUP ? "cs_lowest_score" : "cs_champion");
    teamIcon->sprite = IconUtil::GetCountryIcon(champion.CountryId);
    teamName->text = champion.PlayerName;
    strokesValue->text = champion.Figures[0];
    pointValue->text = champion.Figures[1];
    bonusValue->text = champion.Figures[2];
}

void NormalChampionUI::AfterActive() {
    normalChampionOSA->MakeReady();
    normalChampionOSA->SetData(Properties().ChampionItemDataList);
    OSAAnim::MoveToMine(normalChampionOSA.Get());
    normalChampionOSA->PlayReverseAnim();
    battleComTopInfoItem->PlayShowAnim();
}

// ── the play-off ──

void NormalChampionPlayOffItem::SetData(int index, PlayOffGolfer& data) {
    stripes->SetLight(index % 2 == 0);
    ownBand->SetActive(data.IsMine);
    nationImage->sprite = IconUtil::GetCountryIcon(static_cast<int>(data.Country));
    nameText->text = data.Name;
    nameText->color = data.IsMine ? meColor : otherColor;
    for (int i = 0; i < grossItemList.Count(); ++i) {
        if (i < static_cast<int>(data.Holes.size())) {
            grossItemList[i]->SetData(data.Par + data.Holes[i], data.Holes[i]);
        } else {
            grossItemList[i]->SetEmpty();
        }
    }
}

void NormalChampionPlayOffUI::AfterActive() {
    const NormalChampionPlayOffUIProperties& data = Properties();
    hole->text = Utility::SafeFormat(UIUtil::Local("cs_play_off_hole"), data.Hole, data.Par);
    golfers->MakeReady();
    golfers->SetData(data.Golfers);
    OSAAnim::MoveToStart(golfers.Get());
    golfers->PlayReverseAnim();
}
