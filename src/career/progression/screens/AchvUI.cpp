/*
 * Runs the achievements page: a grouped list whose rows are claimed for points, and a bar of
 * reward boxes that those points open. Claim passes the row to GameLogic::Achv(), then the medal
 * animation's callback updates the number and the bar. The RefreshRedDot event makes the list and
 * the boxes read their states again. Claim states and point totals live in GameLogic::Achv(); the
 * widgets keep just what they display.
 */
#include "career/progression/screens/AchvUI.h"

#include "career/flow/CareerScreens.h"
#include "core/ActionManager.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/Goals.h"
#include "facade/RewardUtil.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

// ── a box ──

void AchvPointRewardItem::OnCreate() {
    receiveBtn->onClick.Attach([this] { OnClickReceiveBtn(); });
}

void AchvPointRewardItem::SetData(const ConfAchvPointReward& box) {
    // Keeps the id and not the row, so Refresh and the click handler look the row up themselves.
    boxId_ = box.Id;
    Refresh();
}

void AchvPointRewardItem::Refresh() {
    // Needs an id that is in the table, so SetData has to come first.
    const auto* const box = ConfTable<ConfAchvPointReward>().GetByID(boxId_);
    const auto reward = RewardUtil::StrToReward(box->Reward);
    if (reward) icon->sprite = IconUtil::GetItemIcon(*reward);
    num->text = reward ? "x" + Utility::ChangeThousandsSeparator(reward->count) : "";
    starNum->text = Utility::ChangeThousandsSeparator(box->NeedPoint);
    mask->SetActive(GameLogic::Achv().IsPointRewardGet(boxId_) > 0);
    claimSpine->SetActive(GameLogic::Achv().IsAchvRewardCanGet(box));
}

void AchvPointRewardItem::OnClickReceiveBtn() {
    UIUtil::PlayClick();
    const auto* const box = ConfTable<ConfAchvPointReward>().GetByID(boxId_);
    const auto reward = box ? RewardUtil::StrToReward(box->Reward) : std::nullopt;
    // The order of the checks picks the message: a box already claimed says so, even if its reward
    // cannot be read.
    if (GameLogic::Achv().IsPointRewardGet(boxId_) > 0) return UIUtil::ShowTip(UIUtil::Local("cs_already_claim"));
    if (!reward) return UIUtil::ShowTip(UIUtil::Local("cs_claim_fail"));
    if (!GameLogic::Achv().IsAchvRewardCanGet(box)) return UIUtil::ShowTip(UIUtil::Local("cs_achv_points_lack"));
    if (!GameLogic::Achv().ReceivePointReward(box)) return UIUtil::ShowTip(UIUtil::Local("cs_claim_fail"));
    UIUtil::ShowRewards(*reward);
    // Swaps the glow for the claimed mask right after the payout.
    Refresh();
}

// ── the row of boxes ──

void AchvRewardScrollView::OnEnable() {
    listeners_.Add(ActionManager::Common::RefreshRedDot, this, &AchvRewardScrollView::RefreshRewardItem);
}

void AchvRewardScrollView::SetData() {
    MakeRewardBoxes();
    // Boxes are built just once, so on a later opening this is what brings their states up to
    // date.
    for (const auto& item : items) item->Refresh();
    ScrollToBest(false);
}

void AchvRewardScrollView::MakeRewardBoxes() {
    const auto& boxes = ConfTable<ConfAchvPointReward>().GetList();
    if (items.Count() > 0) return;
    pointRewardItem->GetNode()->SetActive(false);
    const float gapCount = static_cast<float>(boxes.size()) - 1;
    // With the default sizes, boxes are 651 / 4 = 162.75 apart. Three boxes need 25 + 2 * 162.75 =
    // 350.5, so the minimum of 651 applies; five need 25 + 4 * 162.75 = 676.
    const float width = std::max<float>(minProgressWidth, leftSpacing + BoxSpacing() * gapCount);
    progressBg->SetWidth(width);
    scrollView->Content()->SetWidth(leftSpacing + width + rightSpacing);
    for (const ConfAchvPointReward& box : boxes) {
        auto* const item = pointRewardItem->GetNode()->Copy(progressBg->GetNode())->Get<AchvPointRewardItem>();
        // The count of boxes bound so far serves as the index, so Bind must stay at the end of the
        // loop. By default the first box is at 30 and the second at 192.75.
        const float x = BoxSpacing() * static_cast<float>(items.Count()) + startPosX;
        RectTransform* const rect = RectTransform::Of(item->GetNode());
        rect->SetAnchoredPosition({x, rect->AnchoredPosition().y});
        item->GetNode()->SetActive(true);
        item->SetData(box);
        items.Bind(item->GetNode());
    }
}

void AchvRewardScrollView::RefreshRewardItem() {
    for (const auto& item : items) item->Refresh();
    ScrollToBest(true);
}

Tween AchvRewardScrollView::RefreshProgress() {
    // Stops a fill still in progress, so that two tweens do not pull the bar to different ends.
    Tweens::Kill(progress.Get());
    return Motion::Fill(progress, GetProgress(), 1.5f);
}

// Box i is above the point `leftSpacing` + i * BoxSpacing() of the bar. Between two boxes, the bar grows with the
// points.
float AchvRewardScrollView::GetProgress() const {
    const auto& boxes = ConfTable<ConfAchvPointReward>().GetList();
    const auto points = static_cast<float>(GameLogic::Achv().GetAchvPointsSum());
    const auto neededPoints = [&](std::size_t box) { return static_cast<float>(boxes[box].NeedPoint); };
    // Counting from the front relies on NeedPoint rising from row to row.
    std::size_t reachedBoxes = 0;
    while (reachedBoxes < boxes.size() && neededPoints(reachedBoxes) <= points) ++reachedBoxes;
    // Also covers an empty table, where reading the first box's points below would be out of
    // range.
    if (reachedBoxes == boxes.size()) return 1;
    // Short of the first box, the bar covers a share of leftSpacing: 25 of 50 points fill 12.5 of
    // 25 units.
    float length = leftSpacing * points / neededPoints(0);
    if (reachedBoxes > 0) {
        const float fraction =
            (points - neededPoints(reachedBoxes - 1)) / (neededPoints(reachedBoxes) - neededPoints(reachedBoxes - 1));
        // Example with default sizes, boxes at 50, 100 and 200, and 120 points: two boxes are
        // reached and the fraction is 20 / 100 = 0.2. The length is 25 + 162.75 * 1.2 = 220.3,
        // which is about 0.34 of a 651 wide bar.
        length = leftSpacing + BoxSpacing() * (static_cast<float>(reachedBoxes) - 1 + fraction);
    }
    return std::min(1.0f, length / progressBg->Width());
}

// Scrolls to the first box that can be opened, or else to the end of the filled bar.
void AchvRewardScrollView::ScrollToBest(bool needAnim) {
    constexpr float kLeftMargin = 50;  // units that stay visible to the left of the box or of the bar's end
    // Reads the glow that Refresh has set, so the boxes must be refreshed before this is called.
    const auto openable =
        std::ranges::find_if(items, [](const auto& item) { return item->claimSpine->IsActiveSelf(); });
    const float targetX = openable != items.end()
                              ? startPosX + BoxSpacing() * static_cast<float>(openable - items.begin())
                              : GetProgress() * progressBg->Width();
    const float hiddenWidth = scrollView->Content()->Width() - RectTransform::Of(scrollView->GetNode())->Width();
    // The position is a share of the hidden width. With 100 hidden units, a target at 30 gives (25
    // + 30 - 50) / 100 = 0.05. Content that fits the view has nothing to scroll and would divide
    // by zero or less, hence the 0.
    const float position =
        hiddenWidth > 0 ? std::clamp((leftSpacing + targetX - kLeftMargin) / hiddenWidth, 0.0f, 1.0f) : 0;
    Tweens::Kill(scrollView.Get());
    if (needAnim) {
        AnimationExtensions::ScrollToX(scrollView, position, 0.5f);
    } else {
        scrollView->SetHorizontalNormalizedPosition(position);
    }
}

// ── the screen ──

namespace {
void ReadAwardState(AchvItemData& award, const ConfAchv& row) {
    // Claimed is tested first, so it wins over Finished when both hold.
    const AchvState state = GameLogic::Achv().IsAchvPointGet(&row) ? AchvState::Claimed
                            : GameLogic::Achv().IsAchvFinish(&row) ? AchvState::Finished
                                                                   : AchvState::Open;
    FillAward(award, row, GameLogic::Achv().GetAchvSaveValue(&row), state);
}
}  // namespace

void AchvUI::OnPropertiesSet() {
    osa->SetData(LoadAwardsByGroup<ConfAchv, ConfAchvGroup>(&ReadAwardState));
    osa->SetNormalizedPosition(1);
    achvRewardScrollView->SetData();
}

void AchvUI::AddListeners() {
    On(returnBtn, [] {
        UIUtil::PlayClickAndHidePanel<AchvUI>();
        CareerScreens().ShowHome();
    });
    On(osa->onClaim, [this](AchvItemData& award, RectTransform* button) { Claim(award, button); });
    On(ActionManager::Common::RefreshRedDot, [this] { osa->Refresh(&ReadAwardState); });
}

void AchvUI::AfterActive() {
    UpdateStarNum();
    achvRewardScrollView->RefreshProgress();
}

void AchvUI::Claim(const AchvItemData& award, const RectTransform* button) {
    const auto* const row = ConfTable<ConfAchv>().GetByID(award.id);
    if (!GameLogic::Achv().IsAchvFinish(row)) return UIUtil::ShowTip(UIUtil::Local("cs_achv_not_finish"));
    if (GameLogic::Achv().ClaimAchvPoint(row)) {
        // The points are already claimed at this point; the number and the bar wait for the
        // medal's callback.
        medalFly->Fly(button, [this] {
            UpdateStarNum();
            achvRewardScrollView->RefreshProgress();
        });
    } else {
        UIUtil::ShowTip(UIUtil::Local("cs_claim_fail"));
    }
    // Runs after a failed claim too, so the row shows its actual state again.
    osa->Refresh(&ReadAwardState);
}

void AchvUI::UpdateStarNum() {
    Tweens::Kill(starNum.Get());
    // Counts on from the number on display. If a new claim interrupts the count at 130, the next
    // one starts at 130 and not from the beginning.
    Tweens::To(
        starNum.Get(), [this] { return shownPoints_; },
        [this](std::int64_t points) {
            shownPoints_ = points;
            starNum->text = Utility::ChangeThousandsSeparator(points);
        },
        std::int64_t{GameLogic::Achv().GetAchvPointsSum()}, 1.5f);
}
