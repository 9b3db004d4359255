#include "ui/common/PassWidgets.h"

#include <algorithm>

#include "core/Utility.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void PassRewardView::SetData(const PassReward& reward) {
    for (int i = 0; i < cells.Count(); ++i) {
        const bool any = i < static_cast<int>(reward.items.size());
        cells[i]->SetActive(any);
        if (!any) continue;
        cells[i]->FindOrThrow("Icon")->GetOrThrow<Image>()->sprite = IconUtil::GetItemIcon(*reward.items[i]);
        cells[i]->FindOrThrow("Count")->GetOrThrow<Text>()->text =
            "x" + Utility::ChangeThousandsSeparator(reward.items[i]->Count());
    }
    button->interactable = !reward.items.empty();
    readyLight->SetActive(reward.Ready());
    takenMark->SetActive(!reward.items.empty() && reward.taken);
    videoMark->SetActive(!reward.items.empty() && reward.forVideo && !reward.taken);
    levelLock->SetActive(reward.bought && !reward.reached);
    trackLock->SetActive(!reward.bought);
}

void PassHead::SetData(const PassProgress& progress) {
    const auto share =
        static_cast<double>(progress.points) / static_cast<double>(std::max<std::int64_t>(1, progress.needed));
    const float fill = progress.isTop ? 1 : std::clamp(static_cast<float>(share), 0.0f, 1.0f);
    levelText->text = std::to_string(progress.nextLevel);
    progressText->text = progress.isTop ? UIUtil::Local("cs_max_level")
                                        : Utility::SafeFormat("{0}/{1}", progress.points, progress.needed);
    progressFgImage->fill = fill;
    const float length = progressFgImage->Rect()->Width();
    progressLightImage->SetAnchoredPosition({(fill - 1) * length, progressLightImage->AnchoredPosition().y});
}

void PassHead::SetRemainingTime(TimeSpan left) {
    const bool runs = left >= TimeSpan();
    timePanel->SetActive(runs);
    if (runs) leftTimeText->text = Utility::FormatLeftTime(static_cast<int>(left.Seconds()));
}
