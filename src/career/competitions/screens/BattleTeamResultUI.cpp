/*
 * Fills the result screen of a team round and plays the entrance of its rows. AfterActive hands
 * the duels to the list, which scrolls to the duel of the player's golfer and then starts the
 * entrance of the visible rows, one after another. Each row fills its hole items from the lead
 * after each hole. A row remembers its index from the last SetData, and its record button uses
 * that index to find the duel for the hole-by-hole panel.
 */
#include "career/competitions/screens/BattleTeamResultUI.h"

#include "career/competitions/screens/BattleTeamRecordUI.h"
#include "core/Utility.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

namespace {
// `direction`: 1 when the bars grow up, -1 when they grow down.
void ShowLead(int lead, Image* fiveBars, Image* tenBars, Text* leadText, float direction) {
    constexpr float kUnitsPerBar = 6;  // for up to five bars; the picture of ten bars is only as high as that of five
    // At most one picture is visible. A lead of 3 fills the picture of five bars to 0.6, and a
    // lead of 7 fills that of ten bars to 0.7. At 0 or below both are hidden and the text is
    // empty.
    fiveBars->GetNode()->SetActive(lead > 0 && lead <= 5);
    tenBars->GetNode()->SetActive(lead > 5);
    fiveBars->fill = static_cast<float>(lead) / 5;
    tenBars->fill = static_cast<float>(lead) / 10;
    leadText->text = lead > 0 ? std::to_string(lead) + "up" : "";
    // Keeps the text at the tip of the bars: 18 units out for a lead of 3, and 30 units for 5 or
    // more.
    RectTransformExtensions::SetAnchoredPositionY(leadText->Rect(),
                                                  direction * kUnitsPerBar * static_cast<float>(std::min(lead, 5)));
}
}  // namespace

void HoleUpItem::SetData(int index, int blueLead, bool isPlayed) {
    unplayed->SetActive(!isPlayed);
    holeNum->text = std::to_string(index + 1);
    // Both sides are set for every hole, with opposite signs, so a reused row loses its old bars.
    // With a blueLead of -2, blue's side goes blank and red's shows "2up", 12 units down.
    ShowLead(blueLead, blueLine5, blueLine10, blueUp, 1);
    ShowLead(-blueLead, redLine5, redLine10, redUp, -1);
}

void BattleTeamPlayerResultItem::SetData(int index, BattleTeamPlayerResultData& data) {
    itemSeq_.Kill(true);  // a recycled row may still be playing its entrance animation
    index_ = index;
    battleIndex->text = Utility::SafeFormat(UIUtil::Local("cs_round_order"), index + 1);
    sides->SetData(data);
    // Items beyond HolesNum are hidden but still filled, so GetHolePoint has to accept the index
    // of every item in the template. Holes from BattleCount on are shown as unplayed.
    for (int hole = 0; hole < holesInfo.Count(); ++hole) {
        holesInfo[hole]->GetNode()->SetActive(hole < data.HolesNum);
        holesInfo[hole]->SetData(hole, data.GetHolePoint(hole), hole < data.BattleCount());
    }
}

void BattleTeamPlayerResultItem::PlayShowAnim(float delay) {
    using enum AnimatedProperty;
    // The row fades in within 0.7 s, before its move of one second ends.
    std::vector<AnimationStep> steps = {{views, Y, -100, 0, delay, 1, Ease::OutBack},
                                        {views, Alpha, 0, 1, delay, 0.7f}};
    delay += 0.1f;
    // The two sides slide in from opposite directions, 0.1 s after the row itself starts.
    for (const auto& [side, from] : {std::pair(blueSide.Get(), 300.0f), {redSide.Get(), -300.0f}}) {
        steps.push_back({side, X, from, 0, delay, 0.5f});
        steps.push_back({side, Alpha, 0, 1, delay, 0.5f});
    }
    // Each hole starts 0.05 s after the one before it, so the last of 18 starts 0.95 s after the
    // row and ends 0.2 s later.
    for (const auto& hole : holesInfo) {
        steps.push_back({hole->views, Y, 50, 0, delay, 0.2f});
        steps.push_back({hole->views, Alpha, 0, 1, delay, 0.2f});
        delay += 0.05f;
    }
    PlayAnimationSteps(itemSeq_, this, steps);
}

void BattleTeamPlayerResultItem::OnClickRecordBtn() {
    UIUtil::PlayClick();
    const auto& duels = GetNode()->GetInParent<BattleTeamPlayerResultOSA>()->listData();
    UIController::Instance().ShowPanel<BattleTeamRecordUI>(
        std::make_shared<VOBattleTeamRecordData>(index_, duels.at(index_)));
}

bool BattleTeamPlayerResultOSA::SetData(Datas datas) {
    InitIfNeeded();
    // When the base class returns false, the list neither scrolls nor plays the entrance.
    if (!MyItemOSABase::SetData(std::move(datas))) return false;
    const auto myDuel =
        std::ranges::find_if(shown_, [](const auto& duel) { return duel->BlueIsYou || duel->RedIsYou; });
    // The jump has to come before the loop below, because it decides which rows are visible and so
    // get the entrance. Without a duel of the player's golfer, there is no jump.
    if (myDuel != shown_.end()) JumpTo(static_cast<int>(myDuel - shown_.begin()), 0.5f, 0.5f);
    float delay = 0;
    for (const ListRow* const row : VisibleRows()) {
        row->root->GetOrThrow<BattleTeamPlayerResultItem>()->PlayShowAnim(delay);
        delay += 0.1f;
    }
    return true;
}

void BattleTeamResultUI::AfterActive() {
    const VOBattleTeamResultData& data = Properties();
    dateItem->SetDate(data.Date);
    expDotsItem->SetData(data);
    blueTeamIcon->sprite = IconUtil::GetNCAATeamIcon(data.BlueTeamId);
    blueTeamName->text = data.BlueTeamName;
    redTeamIcon->sprite = IconUtil::GetNCAATeamIcon(data.RedTeamId);
    redTeamName->text = data.RedTeamName;
    pointText->text = Utility::SafeFormat("{0:N1} -- {1:N1}", data.BlueTeamPoint, data.RedTeamPoint);
    battleTeamPlayerOSA->SetData(data.PlayerDatas);
    UIAnimUtil::FadeShowBottomBtn(nextBtn, 0.5f, 0.5f);
}
