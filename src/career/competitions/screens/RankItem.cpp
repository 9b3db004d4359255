/*
 * Fills and handles one row of a standings list, and gives the list its row heights. The same
 * RankItem serves lists with different layouts: parts that a layout may lack are tested for null
 * before use, while the name, the stripes and the band of the player's own row must exist. SetData
 * keeps the play-off for the click handler, which is attached while the row is enabled.
 */
#include "career/competitions/screens/RankItem.h"

#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class NormalChampionPlayOffUI;

void RankItem::SetData(int index, RankItemData& data) {
    if (title) {
        title->GetNode()->SetActive(data.IsTitle());
        title->text = data.Title;
        content->SetActive(!data.IsTitle());
    }
    if (tag) tag->SetActive(data.IsTagged);
    // With lightFirst, rows 0, 2 and 4 are light; without it, rows 1, 3 and 5.
    stripes->SetLight((index % 2 == 0) == lightFirst);
    ownBand->SetActive(data.IsMine);
    const Color color = data.IsMine ? greenColor : normalColor;
    const bool hasMedal = medal && data.IsTop3();
    if (medal) medal->GetNode()->SetActive(hasMedal);
    if (hasMedal) medal->sprite = IconUtil::GetRankMedal(data.Rank);
    if (rank) {
        rank->text = data.RankText();
        rank->color = hasMedal ? top3RankColor : color;
    }
    playerName->text = data.PlayerName;
    playerName->color = color;
    if (badge) {
        // A TeamId of 0 means no team, and the badge then shows the country.
        badge->sprite =
            data.TeamId != 0 ? IconUtil::GetNCAATeamIcon(data.TeamId) : IconUtil::GetCountryIcon(data.CountryId);
    }
    playOff_ = data.PlayOff;
    if (playOffBtn) playOffBtn->GetNode()->SetActive(playOff_ != nullptr);
    if (bar) bar->fill = data.Share;
    // Runs over the text fields, not the data: fields without a figure are hidden, and figures
    // beyond the last field are not shown.
    for (int i = 0; i < figures.Count(); ++i) {
        const bool hasFigure = i < static_cast<int>(data.Figures.size());
        figures[i]->GetNode()->SetActive(hasFigure);
        if (!hasFigure) continue;
        figures[i]->text = data.Figures[i];
        // "-3" is below par, "+2" is not.
        const bool isBelowPar = marksStrokes && data.Figures[i].starts_with('-');
        // Red would be hard to see on the green band.
        figures[i]->color = !isBelowPar ? color : ThemeColor(data.IsMine ? "ice" : "flag");
    }
}

void RankItem::OnEnable() {
    if (playOffBtn) playOffBtn->onClick.Attach(this, &RankItem::OnClickPlayOff);
    if (titleBtn) titleBtn->onClick.Attach(this, &RankItem::OnClickTitle);
}

void RankItem::OnDisable() {
    // Mirrors OnEnable, so that a row enabled again does not get its handlers twice.
    if (playOffBtn) playOffBtn->onClick.Detach(this, &RankItem::OnClickPlayOff);
    if (titleBtn) titleBtn->onClick.Detach(this, &RankItem::OnClickTitle);
}

void RankItem::OnClickPlayOff() {
    UIUtil::PlayClick();
    UIController::Instance().ShowPanel<NormalChampionPlayOffUI>(playOff_);
}

void RankItem::OnClickTitle() {
    UIUtil::PlayClick();
    UIUtil::ShowHelpTip(UIUtil::Local("cs_cut_line_title"), UIUtil::Local("cs_cut_line_desc"));
}

void RankOSA::OnCreate() {
    MyItemOSABase::OnCreate();
    constexpr float kTitleHeight = 40;
    // The data is looked up at each call, so the heights follow the list's current rows.
    sizeOf = [this](int index) { return listData()[index]->IsTitle() ? kTitleHeight : 0; };
}
