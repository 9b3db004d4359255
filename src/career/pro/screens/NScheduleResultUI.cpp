/*
 * Shows the state of the cup: place, sides, points, and one row for each match. The screen fills
 * its own header and hands the match list to the OSA, whose rows get their data in
 * NScheduleResultItem::SetData.
 */
#include "career/pro/screens/NScheduleResultUI.h"

#include "core/i18nManager.h"
#include "engine/template/Theme.h"

void NScheduleResultItem::SetData(int index, NScheduleResultData& data) {
    // The sign decides the look of the row. With 2, the result is "sky" and blue alone has a gold
    // icon; with 0, the result is "muted" and both icons show in the "line" colour.
    const int blueLead = data.WinCount;
    stripes->SetLight(index % 2 == 0);
    players->SetData(data.players);
    round->text = Utility::SafeFormat(UIUtil::Local("cs_round_order"), index + 1);
    pointResult->text = data.Result();
    pointResultBg->color = ThemeColor(blueLead > 0 ? "sky" : blueLead < 0 ? "flag" : "muted");
    blueWinOrLoseIcon->GetNode()->SetActive(blueLead >= 0);
    redWinOrLoseIcon->GetNode()->SetActive(blueLead <= 0);
    for (Image* icon : {blueWinOrLoseIcon.Get(), redWinOrLoseIcon.Get()}) {
        icon->color = ThemeColor(blueLead == 0 ? "line" : "gold");
    }
}

void NScheduleResultUI::AfterActive() {
    const VONScheduleResultData& data = Properties();
    placeInfoItem->SetData(data.PlaceInfoData);
    sides->SetData(data.countrys);
    // One decimal keeps half points visible, as in 14.5.
    bluePoint->text = Utility::SafeFormat("{0:N1}", data.countryPoints.blueData);
    redPoint->text = Utility::SafeFormat("{0:N1}", data.countryPoints.redData);
    resultRule->SetActive(!data.CupWinner);
    cupWinner->text = data.CupWinner ? Utility::SafeFormat(UIUtil::Local("cs_cup_winner"),
                                                           i18nEnumTool::GetPcupTeamName(*data.CupWinner))
                                     : "";
    nScheduleResultOSA->SetData(data.ScheduleResultDatas);
}
