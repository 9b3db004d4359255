/*
 * Fills the season page from VODataUIData and fits its list of tournaments to the height of the
 * view. Without a season, only the empty panel is shown and the other fields keep their old
 * contents. Otherwise the standings are set first, then the team if the season is a college one,
 * then the rows, whose number decides how much space is left to share out. OnLateFrame repeats
 * that last step whenever the view's height differs from filledHeight_.
 */
#include "career/lobby/screens/DataUI.h"

#include <algorithm>

#include "engine/canvas/Layout.h"
#include "engine/template/Templates.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

class SeasonRankUI;
class UserRecordUI;

namespace {
constexpr float kMinRowHeight = 60, kMaxRowHeight = 84, kMinPictureHeight = 200;

void SetHeight(Node* node, float height) { RectTransform::Of(node)->SetHeight(height); }
}  // namespace

void DataScheduleItem::SetData(int index, DataScheduleItemData& data) {
    darkBg->SetActive(index % 2 == 0);
    date->text = data.Date.ToString();
    bonus->text = Utility::SafeFormat("${0:N0}", data.Bonus);
    // Strokes of -1 mean that there is no result yet. Otherwise the difference to par is shown:
    // 141 strokes on a par of 144 are passed on as -3.
    strokesAndPar->text = data.Strokes == -1 ? "--" : UIUtil::GetStrokesStr(data.Strokes - data.Par);
    rank->text = UIUtil::NumberOrDashes(data.Rank);
    score->text = UIUtil::NumberOrDashes(data.Score);
}

void DataUI::AddListeners() {
    On(seasonDataButton, [this] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<SeasonRankUI>(std::make_shared<VOSeasonRankData>(Properties().Match()));
    });
    On(personalDataButton, [] {
        UIUtil::PlayClick();
        UIController::Instance().ShowPanel<UserRecordUI>();
    });
}

void DataUI::OnPropertiesSet() {
    const VODataUIData& data = Properties();
    scrollView->GetNode()->SetActive(data.HasData());
    emptyPanel->SetActive(!data.HasData());
    if (!data.HasData()) return;
    SetBaseInfo();
    if (data.IsCGL()) SetMyTeamInfo();
    SetSchedulesData(data.GetSchedulesDatas());
    scrollView->SetVerticalNormalizedPosition(1);
}

void DataUI::SetBaseInfo() {
    const VODataUIData& data = Properties();
    cGLMyTeamPanel->SetActive(data.IsCGL());
    winCountPanel->SetActive(!data.IsCGL());
    seasonNameValue->text = data.StageName();
    seasonGoalsValue->text = data.MatchGoal();
    seasonRankValue->text = UIUtil::NumberOrDashes(data.MatchRank());
    pointValue->text = std::to_string(data.Score());
    winCountValue->text = std::to_string(data.WinCount());
}

void DataUI::SetMyTeamInfo() {
    const VODataUIData& data = Properties();
    myTeamIcon->sprite = IconUtil::GetNCAATeamIcon(data.MyTeamIcon());
    teamNameValue->text = data.TeamName();
    teamAreaValue->text = data.MyTeamRegionValue();
    teamRankValue->text = UIUtil::NumberOrDashes(data.MyTeamRankingValue());
    teamWinCountValue->text = UIUtil::NumberOrDashes(data.MyTeamChampionValue());
    dataUICGLTeamPlayerOSA->SetData(data.MyTeamPlayerDatas());
}

void DataUI::SetSchedulesData(const std::vector<std::shared_ptr<DataScheduleItemData>>& tournaments) {
    schedulesEmptyNode->SetActive(tournaments.empty());
    dataScheduleTitle->SetActive(!tournaments.empty());
    while (schedulesPanel->Children().size() < tournaments.size()) Templates::Make("DataScheduleItem", schedulesPanel);
    int index = 0;
    // Rows are never removed. Those beyond the number of tournaments are hidden and keep their old
    // data until a longer season needs them.
    for (Node* const row : schedulesPanel->Children()) {
        const bool hasTournament = index < static_cast<int>(tournaments.size());
        row->SetActive(hasTournament);
        if (hasTournament) row->GetOrThrow<DataScheduleItem>()->SetData(index, *tournaments[index]);
        ++index;
    }
    FillSpaceBelowRows();
}

void DataUI::OnLateFrame() {
    // The window may have changed.
    if (scrollView->GetNode()->IsActive() && ViewHeight() != filledHeight_) FillSpaceBelowRows();
}

// If there is free space below the rows, they grow into it, up to kMaxRowHeight. Playoffs have so few tournaments that
// a picture of the course has room below them.
void DataUI::FillSpaceBelowRows() {
    filledHeight_ = ViewHeight();
    const auto rowCount = std::ranges::count_if(schedulesPanel->Children(), &Node::IsActiveSelf);
    const auto freeHeight = [this] {
        // The layout has to run at once, as the content's height would otherwise still be that
        // from before the latest change to the rows or the picture.
        Layout::RunNow(scrollView->Content()->GetNode());
        return filledHeight_ - scrollView->Content()->Height();
    };
    const auto setRowHeight = [this](float height) {
        for (Node* const row : schedulesPanel->Children()) SetHeight(row, height);
    };
    // Measuring starts from the smallest state, without picture and with low rows. Otherwise the
    // result of the previous filling would count as used space.
    coursePicture->SetActive(false);
    setRowHeight(kMinRowHeight);
    // With a view of 800, two rows and a content of 380, 420 are free. Each row could grow to 270
    // but stops at 84, which leaves 372 for the picture. Without rows the division is skipped.
    if (const float height = freeHeight(); rowCount > 0 && height > 0)
        setRowHeight(std::min(kMinRowHeight + height / static_cast<float>(rowCount), kMaxRowHeight));
    // Activated with no height before measuring, so that the space the layout adds around it is
    // already counted.
    coursePicture->SetActive(true);
    SetHeight(coursePicture, 0);
    const float pictureHeight = freeHeight();
    coursePicture->SetActive(pictureHeight >= kMinPictureHeight);
    SetHeight(coursePicture, pictureHeight);
}
