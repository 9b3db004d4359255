#include "career/college/screens/CGLBattleTeamsDataUI.h"

#include "engine/template/Theme.h"
#include "ui/common/IconUtil.h"

// ── rows ──

namespace {
StandingTexts::Values ValuesOf(const CGLBattleTeamPlayerData& data) {
    return {data.ItemName, data.Strokes(), data.DriveAvg(), data.GIRAvg(), data.PuttingAvg(), data.IsMine};
}
}  // namespace

void CGLBattleTeamItem::SetData(int index, const CGLBattleTeamPlayerData::Ptr& data) {
    const bool isSameTeam = data == std::exchange(data_, data);
    rankRow->Bind(index, {data->Rank, data->IsEquel}, data->IsMine);
    teamIcon->sprite = IconUtil::GetNCAATeamIcon(data->TeamIcon);
    texts->Show(ValuesOf(*data));
    arrow->color = ThemeColor(data->IsMine ? "white" : "muted");
    RotateFoldArrow(arrow->Rect(), data->expanded, isSameTeam);  // no animation if the row showed another team before
}

void CGLBattlePlayerItem::SetData(int index, const CGLBattleTeamPlayerData& data) {
    lightBg->SetActive(index % 2 == 0);
    darkBg->SetActive(index % 2 != 0);
    ownBand->SetActive(data.IsMine);
    texts->Show(ValuesOf(data));
}

void CGLBattleTeamPlayerItem::SetData(int index, const CGLBattleTeamPlayerData::Ptr& data) {
    Tweens::Kill(views);
    views->SetScale({1, 1, 1});
    cGLBattleTeamItem->GetNode()->SetActive(data->IsTeam());
    cGLBattlePlayerItem->GetNode()->SetActive(!data->IsTeam());
    if (data->IsTeam()) {
        cGLBattleTeamItem->SetData(index, data);
    } else {
        cGLBattlePlayerItem->SetData(index, *data);
    }
}

// ── the list ──

namespace {
constexpr RankChangeLogTexts kBattleTeamsLogTexts{
    .start = "CGLBattleTeamsOSA , PlayListAnim , oldIndex:{1} , newIndex:{2} , listData.Count:{3}",
    .noRow =
        "CGLBattleTeamsOSA , PlayListAnim start1 , myCGLBattleTeamPlayerItem == null , myIndex = {0} , oldIndex = "
        "{1} , newIndex = {2} , datas.Count = {3}",
    .noRowAbove =
        "CGLBattleTeamsOSA , PlayListAnim start2 , myCGLBattleTeamPlayerItemLast?.cGLBattleTeamItem?.data == "
        "null , myIndex = {0} , oldIndex = {1} , newIndex = {2} , listData.Count = {3}",
    .endNoRow =
        "CGLBattleTeamsOSA , moveOnce ending , endCGLBattleTeamPlayerItem?.cGLBattleTeamItem == null , myIndex "
        "= {0} , oldIndex = {1} , newIndex = {2} , listData.Count = {3}",
    .endError =
        "CGLBattleTeamsOSA , moveOnce ending , Exception , myIndex = {0} , oldIndex = {1} , newIndex = {2} , "
        "listData.Count = {3} , ex = {5}",
    .swapNoRow =
        "CGLBattleTeamsOSA , moveOnce doing , itemViewsHolder1?.item == null || itemViewsHolder2?.item == null "
        ", myIndex = {0} , oldIndex = {1} , newIndex = {2} , listData.Count = {3}",
    .swapError =
        "CGLBattleTeamsOSA , moveOnce doing , Exception , {0} , myIndex = {0} , oldIndex = {1} , newIndex = "
        "{2} , listData.Count = {3} , ex = {5}"};

template <class List, class Predicate>
int FindIndex(const List& list, Predicate predicate) {
    const auto found = std::ranges::find_if(list, predicate);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
}  // namespace

struct CGLBattleTeamsOSA::Row final : ListRow {
    void CollectViews() override {
        item = root->Get<CGLBattleTeamPlayerItem>();
        item->clickBtn->onClick.Attach([this] {
            static_cast<CGLBattleTeamsOSA*>(root->GetInParent<CGLBattleTeamsOSA>())->OnDirectoryFoldOutClicked(index);
        });
    }
    Ref<CGLBattleTeamPlayerItem> item;
};

CGLBattleTeamsOSA::CGLBattleTeamsOSA() : rankChange_(*this, kBattleTeamsLogTexts) {
    showTime = 0.4f;
    unfoldGap = 0.03f;
}

void CGLBattleTeamsOSA::SetData(Entries datas, bool needShowPlayer) {
    rankChange_.Stop();
    ShowRootsFolded(std::move(datas));
    rankChange_.SetInputEnabled(true);
    if (needShowPlayer) ShowMinePlayer();
}

const CGLBattleTeamsOSA::Entries& CGLBattleTeamsOSA::ChildrenOf(CGLBattleTeamPlayerData& team) {
    team.SortPlayer();
    return team.Players;
}

void CGLBattleTeamsOSA::ShowMinePlayer() {
    constexpr float kTeamPositionInView = 0.3f;  // 0: top, 1: bottom
    const int index = FindIndex(shown_, [](const Entry& node) { return node->IsTeam() && node->IsMine; });
    if (index < 0) return;
    JumpTo(index, kTeamPositionInView);
    const Entry team = shown_[index];
    if (!FindLiveRow(index) || team->expanded || team->Players.empty()) return;
    team->expanded = true;
    InsertEntries(index + 1, ChildrenOf(*team));
    JumpTo(index, kTeamPositionInView);
}

// ── its rows ──

std::unique_ptr<ListRow> CGLBattleTeamsOSA::MakeRow(int) { return std::make_unique<Row>(); }

void CGLBattleTeamsOSA::Bind(ListRow& row) {
    const Entry& node = shown_.at(row.index);
    const auto hasSameId = [&](const Entry& other) { return other->Id == node->Id; };
    int siblingIndex = FindIndex(roots_, hasSameId);
    if (!node->IsTeam()) {
        const int teamIndex = FindIndex(roots_, [&](const Entry& other) { return other->Id == node->TeamId; });
        siblingIndex = teamIndex < 0 ? -1 : FindIndex(roots_[teamIndex]->Players, hasSameId);
    }
    static_cast<Row&>(row).item->SetData(siblingIndex, node);
}

const CGLBattleTeamsOSA::Row* CGLBattleTeamsOSA::FindRow(int index) const {
    return static_cast<const Row*>(FindLiveRow(index));
}
RectTransform* CGLBattleTeamsOSA::UnfoldingPartOf(int index) const {
    const Row* const row = FindRow(index);
    return row ? row->item->views.Get() : nullptr;
}

void CGLBattleTeamsOSA::OnDisable() {
    TreeList::OnDisable();
    rankChange_.Stop();
}

// ── the player's team moves to its new rank, while all teams are folded ──

int CGLBattleTeamsOSA::PlayerRowIndex() const {
    return FindIndex(roots_, [](const Entry& team) { return team->IsMine; });
}
IRankChangeRow* CGLBattleTeamsOSA::RowAt(int index) const {
    const Row* const row = FindRow(index);
    return row ? row->item->cGLBattleTeamItem->rankRow.Get() : nullptr;
}
void CGLBattleTeamsOSA::MoveRow(int from, int to) {
    Utility::MoveElement(roots_, from, to);
    shown_ = roots_;
}
void CGLBattleTeamsOSA::OnRankChangeEnd() {
    OnDirectoryFoldOutClicked(PlayerRowIndex());
    ScrollTo(PlayerRowIndex(), 0.3f, 0.3f);  // makes room below the row for the team's golfers
}
