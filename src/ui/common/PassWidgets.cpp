/*
 * Fills the widgets of a pass page from plain records: a reward with its lights, marks and locks,
 * the progress bar, and the time left. Marks are switched off as well as on, so a view can take a
 * new record without leftovers from the last one. Clicks are not handled here.
 */
#include "ui/common/PassWidgets.h"

#include <algorithm>

#include "core/Utility.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void PassRewardView::SetData(const PassReward& reward) {
    // Items beyond the number of cells are not shown, and spare cells are hidden.
    for (int i = 0; i < cells.Count(); ++i) {
        const bool hasItem = i < static_cast<int>(reward.items.size());
        cells[i]->SetActive(hasItem);
        if (!hasItem) continue;
        cells[i]->FindOrThrow("Icon")->GetOrThrow<Image>()->sprite = IconUtil::GetItemIcon(*reward.items[i]);
        cells[i]->FindOrThrow("Count")->GetOrThrow<Text>()->text =
            "x" + Utility::ChangeThousandsSeparator(reward.items[i]->Count());
    }
    // Only an empty reward blocks clicks; one that is locked or already taken still accepts them.
    button->interactable = !reward.items.empty();
    readyLight->SetActive(reward.IsClaimable());
    takenMark->SetActive(!reward.items.empty() && reward.isClaimed);
    videoMark->SetActive(!reward.items.empty() && reward.needsVideo && !reward.isClaimed);
    // Needs an unlocked track, so the two locks never show together.
    levelLock->SetActive(reward.isTrackUnlocked && !reward.isReached);
    trackLock->SetActive(!reward.isTrackUnlocked);
}

void PassHeader::SetData(const PassProgress& progress) {
    // The divisor is at least 1, so 0 points to the next level can't cause a division by zero.
    const auto fraction = static_cast<double>(progress.points) /
                          static_cast<double>(std::max<std::int64_t>(1, progress.pointsToNextLevel));
    const float fill = progress.isTop ? 1 : std::clamp(static_cast<float>(fraction), 0.0f, 1.0f);
    levelText->text = std::to_string(progress.nextLevel);
    nextLevelCaption->SetActive(!progress.isTop);
    progressText->text = progress.isTop ? UIUtil::Local("cs_max_level")
                                        : Utility::SafeFormat("{0}/{1}", progress.points, progress.pointsToNextLevel);
    progressFgImage->fill = fill;
    const float barWidth = progressFgImage->Rect()->Width();
    // x is 0 at a full bar and negative before: 30 of 120 points fill 0.25, which in a bar 400
    // wide puts the light at -300.
    progressLightImage->SetAnchoredPosition({(fill - 1) * barWidth, progressLightImage->AnchoredPosition().y});
}

void PassHeader::SetRemainingTime(TimeSpan remaining) {
    // Exactly 0 still counts as running.
    const bool isRunning = remaining >= TimeSpan();
    timePanel->SetActive(isRunning);
    if (isRunning) leftTimeText->text = Utility::FormatLeftTime(static_cast<int>(remaining.WholeSeconds()));
}
