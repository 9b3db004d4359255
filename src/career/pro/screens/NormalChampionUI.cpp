/*
 * Shows the champion and the ranking in two steps. OnPropertiesSet fills the heading and the
 * champion's part; AfterActive fills the list and starts the animations. Both read the same
 * properties, and the nations cup takes the same path with other texts.
 */
#include "career/pro/screens/NormalChampionUI.h"

#include "data/conf/ConfCalendarEnums.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"

void NormalChampionUI::OnPropertiesSet() {
    const VONomalChampionData& data = Properties();
    // Champion is dereferenced without a check, so the data must have one.
    const NormalChampionItemData& champion = *data.Champion;
    battleComTopInfoItem->SetData(data);
    meBgImage->SetActive(champion.IsMine);
    otherBgImage->SetActive(!champion.IsMine);
    cupIcon->sprite =
        data.HasOwnCup ? IconUtil::GetChampionCup(static_cast<int>(data.MatchId)) : IconUtil::GetChampionCup();
    // The nations cup itself is won by a side. Its golfers are also ranked by their own strokes.
    const bool isNationsCup = data.MatchId == ConfMatchEnum::P_CUP;
    // Follows SetData, so that this stage name is the last one set.
    if (isNationsCup) battleComTopInfoItem->SetStageName(UIUtil::Local("cs_cup_own_scores"), 0);
    title->text = UIUtil::Local(isNationsCup ? "cs_lowest_score" : "cs_champion");
    teamIcon->sprite = IconUtil::GetCountryIcon(champion.CountryId);
    teamName->text = champion.PlayerName;
    // Figures is read by position: strokes, points, prize money. It needs at least these three
    // entries.
    strokesValue->text = champion.Figures[0];
    pointValue->text = champion.Figures[1];
    bonusValue->text = champion.Figures[2];
}

void NormalChampionUI::AfterActive() {
    normalChampionOSA->InitIfNeeded();
    normalChampionOSA->SetData(Properties().ChampionItemDataList);
    // The list must have its rows before it can move to the player's one.
    OSAAnim::MoveToPlayerRow(normalChampionOSA.Get());
    normalChampionOSA->PlayReverseAnim();
    battleComTopInfoItem->PlayShowAnim();
}
