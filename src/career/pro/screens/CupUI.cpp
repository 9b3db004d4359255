/*
 * Copies the prepared data of the nations cup into the widgets of its four screens. Each screen
 * does this in AfterActive: it reads its properties, fills the headers and hands the rows to a
 * list, whose items turn one entry each into text, colours and icons. CupSides and CupNames are
 * the parts that several of them share.
 */
#include "career/pro/screens/CupUI.h"

#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"

// The value of the enum picks the flag and its identifier is the name on the screen, so renaming
// an enumerator changes what the user reads.
void CupSides::SetData(const VOBlueAndRedData<ConfCountryEnum>& countrys) {
    blueNationIcon->sprite = IconUtil::GetCountryIcon(static_cast<int>(countrys.blueData));
    redNationIcon->sprite = IconUtil::GetCountryIcon(static_cast<int>(countrys.redData));
    blueNationName->text = std::string(EnumName(countrys.blueData));
    redNationName->text = std::string(EnumName(countrys.redData));
}

void CupNames::SetData(const CupGolfers& players) {
    // The labels set the number of rounds, and at() throws if there are more labels than golfers.
    for (int i = 0; i < playerNames.Count(); ++i) {
        const CupGolfer& golfer = players.at(static_cast<std::size_t>(i));
        playerNames[i]->text = golfer.PlayerName;
        // Colour and weight are written in both cases, so a label that showed the user before goes
        // back to normal.
        playerNames[i]->color = golfer.IsMine ? greenColor : normalColor;
        playerNames[i]->bold = golfer.IsMine;
    }
}

void NMatchPlayersUI::AfterActive() {
    const VONMatchPlayersData& data = Properties();
    battleComTopInfoItem->SetData(data);
    sides->SetData(data.countrys);
    blueNMatchPlayerOSA->SetData(data.players.blueData);
    redNMatchPlayerOSA->SetData(data.players.redData);
    battleComTopInfoItem->PlayShowAnim();
}

// ── the own match ──

void NBattleHoleGradeItem::SetData(int index, NBattleHoleGradeData& data) {
    stripes->SetLight(index % 2 == 0);
    // The index starts at 0, so the first row is hole #1.
    holeOrder->text = Utility::SafeFormat("#{0}", index + 1);
    parValue->text = std::to_string(data.Par);
    yardsValue->text = std::to_string(data.Yard);
    players->SetData(data.players);
    for (int i = 0; i < grossItems.Count(); ++i) {
        // A score without a value leaves its place empty. Otherwise the item also gets the
        // distance to par: 3 strokes on a par 4 give -1.
        const auto strokes = data.Strokes.at(static_cast<std::size_t>(i));
        strokes ? grossItems[i]->SetData(*strokes, *strokes - data.Par) : grossItems[i]->SetEmpty();
    }
    // Exactly one of the image and the standing is visible, although the standing is filled either
    // way.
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
}

// ── all matches ──

void NScheduleResultItem::SetData(int index, NScheduleResultData& data) {
    // Positive means that blue leads, negative red, and zero is a tie.
    const int lead = data.WinCount;
    stripes->SetLight(index % 2 == 0);
    players->SetData(data.players);
    round->text = Utility::SafeFormat(UIUtil::Local("cs_round_order"), index + 1);
    pointResult->text = data.Result();
    pointResultBg->color = ThemeColor(lead > 0 ? "sky" : lead < 0 ? "flag" : "muted");
    // Both conditions include zero, so a tie shows both icons, in the colour "line". A lead of -2
    // shows only the red one, in gold.
    blueWinOrLoseIcon->GetNode()->SetActive(lead >= 0);
    redWinOrLoseIcon->GetNode()->SetActive(lead <= 0);
    for (Image* icon : {blueWinOrLoseIcon.Get(), redWinOrLoseIcon.Get()}) {
        icon->color = ThemeColor(lead == 0 ? "line" : "gold");
    }
}

void NScheduleResultUI::AfterActive() {
    const VONScheduleResultData& data = Properties();
    placeInfoItem->SetData(data.PlaceInfoData);
    sides->SetData(data.countrys);
    // One decimal keeps half points visible, such as 4.5.
    bluePoint->text = Utility::SafeFormat("{0:N1}", data.countryPoints.blueData);
    redPoint->text = Utility::SafeFormat("{0:N1}", data.countryPoints.redData);
    nScheduleResultOSA->SetData(data.ScheduleResultDatas);
}

void NScheduleChampionUI::AfterActive() {
    const VONScheduleChampionData& data = Properties();
    placeInfoPanel->SetData(data.PlaceInfoData);
    bonusNum->text = Utility::SafeFormat("{0:N0}", data.Bonus);
    // Counted from the same list that fills the ranking, so the number and the rows agree.
    playerCount->text = Utility::SafeFormat("{0:N0}", data.RankDataList.size());
    battleEndRankOSA->SetData(data.RankDataList);
}
