/*
 * Shows golfers' scores in a scrolling list or, when the data does not show countries, in the
 * fixed table of the college playoffs. OnPropertiesSet resets the tip and the heading,
 * GetInitToggleType picks the first tab, and ShowRows turns one layout on and the other off. The
 * tip works apart from the rows: its button toggles it, and isHide_ holds the state that the next
 * click reverses.
 */
#include "career/competitions/screens/BattlePlayersDataUI.h"

#include "engine/canvas/Motion.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

// ── rows ──

void BattlePlayerDataItem::SetData(int index, BattlePlayerDataItemData& data) {
    rankRow->Bind(index, {data.Rank, data.IsEquel}, data.IsMine);
    countryImage->sprite = IconUtil::GetCountryIcon(data.Nation);
    texts->Show({data.PlayerName, data.Strokes, data.DiverAvg(), data.GirAvg(), data.PuttingAvg(), data.IsMine});
}

void BattlePlayerCGLPlayoffDataItem::SetData(const BattlePlayerDataItemData& data) {
    ownBand->SetActive(data.IsMine);
    // A tie puts "T" before the rank, so a shared third place reads "T3" and an unshared one "3".
    rank->text = (data.IsEquel ? "T" : "") + std::to_string(data.Rank);
    nation->sprite = IconUtil::GetNCAATeamIcon(data.TeamId);
    zoneNumText->text = data.AreaShortName();
    texts->Show({data.PlayerName, data.Strokes, data.DiverAvg(), data.GirAvg(), data.PuttingAvg(), data.IsMine});
    for (Text* text : {rank.Get(), zoneNumText.Get()}) {
        text->color = data.IsMine ? texts->greenColor : texts->normalColor;
    }
}

// ── the list ──

namespace {
// The messages share one numbering of values: {0} myIndex, {1} oldIndex, {2} newIndex, {3}
// datas.Count, {4} swapDataIndex, {5} the exception. A message may skip numbers but must not
// renumber them.
constexpr RankChangeLogTexts kBattlePlayersLogTexts{
    .start = "BattlePlayersDataOSA , PlayListAnim , oldIndex:{1} , newIndex:{2} , datas.Count:{3}",
    .noRow =
        "BattlePlayersDataOSA , PlayListAnim start1 , myBattlePlayerDataItem == null , myIndex = {0} , oldIndex = "
        "{1} , newIndex = {2} , datas.Count = {3}",
    .noRowAbove =
        "BattlePlayersDataOSA , PlayListAnim start2 , myBattlePlayerDataItemLast?.itemData == null , myIndex "
        "= {0} , oldIndex = {1} , newIndex = {2} , datas.Count = {3}",
    .endNoRow =
        "BattlePlayersDataOSA , moveOnce ending , itemViewsHolder?.Item == null , myIndex = {0} , oldIndex = "
        "{1} , newIndex = {2} , datas.Count = {3}",
    .endError =
        "BattlePlayersDataOSA , moveOnce ending , Exception , myIndex = {0} , oldIndex = {1} , newIndex = {2} "
        ", datas.Count = {3}ex = {5}",
    .swapNoRow =
        "BattlePlayersDataOSA , moveOnce doing , itemViewsHolder1?.Item == null || itemViewsHolder2?.Item == "
        "null , myIndex = {0} , swapDataIndex = {4} , oldIndex = {1} , newIndex = {2} , datas.Count = {3}",
    .swapError =
        "BattlePlayersDataOSA , moveOnce doing , Exception , myIndex = {0} , oldIndex = {1} , newIndex = {2} "
        ", datas.Count = {3} ex = {5}"};
}  // namespace

BattlePlayersDataOSA::BattlePlayersDataOSA() : RankChangeOSA(kBattlePlayersLogTexts) {
    showTime = 0.3f;
    unfoldGap = 0.02f;
}

void BattlePlayersDataOSA::LocateSelf() {
    // The request is dropped while the list's input is disabled, so that it does not stop what is
    // running then.
    if (!rankChange_.IsInputEnabled()) return;
    Stop();
    if (PlayerRowIndex() >= 0) ScrollTo(PlayerRowIndex(), 0.5f, 0.5f, 0);
}

// ── the screen ──

void BattlePlayersDataUI::OnPropertiesSet() {
    RoundLeaderboard::OnPropertiesSet();
    tipSeq_.Kill();
    isHide_ = true;
    tip->GetNode()->SetActive(false);
    tip->SetScale({});
    nation->text = UIUtil::Local(Properties().ShowCountry() ? "cs_country" : "cs_team");
}

void BattlePlayersDataUI::AddListeners() {
    RoundLeaderboard::AddListeners();
    On(driveTipBtn, [this] {
        UIUtil::PlayClick();
        PlayTipAnim();
    });
    On(locateSelfButton, [this] {
        UIUtil::PlayClick();
        roundPlayerDataItemOSA->LocateSelf();
    });
}

int BattlePlayersDataUI::GetInitToggleType() {
    const auto& tabs = Properties().RoundPlayerDatas;
    // A normal draft opens on its last tab. The test for empty must come before rbegin(), which
    // has nothing to point to in an empty container; that case falls back to the tab of all
    // rounds.
    return Properties().isNormalDraft() && !tabs.empty() ? tabs.rbegin()->first : RankAnim::kAllRounds;
}

void BattlePlayersDataUI::ShowRows(Rows rows, bool animatesMove) {
    const bool isPlayoff = !Properties().ShowCountry();
    normalTitleBg->SetActive(!isPlayoff);
    roundPlayerDataItemOSA->GetNode()->SetActive(!isPlayoff);
    cGLPlayoffScrollView->GetNode()->SetActive(isPlayoff);
    const bool hasMyRow = std::ranges::any_of(rows, [](const auto& row) { return row->IsMine; });
    locateSelfButton->GetNode()->SetActive(!isPlayoff && hasMyRow);
    if (isPlayoff) return ShowCollegePlayoffRows(rows);
    ShowRowsIn(*roundPlayerDataItemOSA, std::move(rows), animatesMove);
}

void BattlePlayersDataUI::ShowCollegePlayoffRows(const Rows& rows) {
    // Walks the items and not the rows, so that items left over from a longer list are hidden:
    // with four rows and six items, the last two are switched off.
    for (int i = 0; i < battlePlayerCGLPlayoffDataItemList.Count(); ++i) {
        BattlePlayerCGLPlayoffDataItem* const item = battlePlayerCGLPlayoffDataItemList[i];
        const bool hasGolfer = i < static_cast<int>(rows.size());
        item->GetNode()->SetActive(hasGolfer);
        if (hasGolfer) item->SetData(*rows[i]);
    }
    cGLPlayoffDataItemAmin->PlayAmin();
}

void BattlePlayersDataUI::PlayTipAnim() {
    // Matters when the tip is clicked while it closes: the old sequence would otherwise still end
    // by deactivating the tip that was just reopened.
    tipSeq_.Kill();
    tip->GetNode()->SetActive(true);
    tipSeq_ = Tweens::NewSequence(this);
    // exchange returns the old state and stores the opposite, so a hidden tip takes this branch:
    // it grows to 1.1 and settles at 1. Closing plays the reverse and deactivates the node only
    // after the shrinking.
    if (std::exchange(isHide_, !isHide_)) {
        tipSeq_.Append(Motion::Scale(tip, 1.1f, 0.3f)).Append(Motion::Scale(tip, 1, 0.1f));
    } else {
        tipSeq_.Append(Motion::Scale(tip, 1.1f, 0.1f)).Append(Motion::Scale(tip, 0, 0.3f));
        tipSeq_.AppendCallback([this] { tip->GetNode()->SetActive(false); });
    }
}
