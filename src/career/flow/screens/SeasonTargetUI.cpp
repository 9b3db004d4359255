/*
 * Fills the coach's dialog whenever its properties are set, and at a press of the button hides it
 * and goes on to the next prompt.
 */
#include "career/flow/screens/SeasonTargetUI.h"

#include "engine/canvas/Group.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

void SeasonTargetUI::OnPropertiesSet() {
    using Verdict = SeasonTargetUIProperties::Verdict;
    const SeasonTargetUIProperties& data = Properties();
    const bool isMissed = data.verdict == Verdict::Missed;
    dialogText->text = data.Dialogue;
    targetItem->SetData(data.TargetTexts,
                        data.verdict == Verdict::Open ? std::nullopt : std::optional(data.verdict == Verdict::Met));
    btnText->text = UIUtil::Local(isMissed ? "cs_do_more_best" : "cs_confirm_dialog_confirm");
    // Switched on as well as off, so a panel hidden by one use comes back in the next.
    rewardPanel->SetActive(data.Reward.has_value());
    // Only a missed target pales the reward; while the target is open it looks the same as when
    // met.
    Group::Of(rewardPanel)->alpha = isMissed ? 0.4f : 1;
    if (!data.Reward) return;
    rewardIcon->sprite = IconUtil::GetItemIcon(*data.Reward);
    rewardText->text = std::to_string(data.Reward->Count());
}

void SeasonTargetUI::AddListeners() {
    On(okBtn, [this] {
        UIUtil::PlayClick();
        UIController::Instance().HidePanel<SeasonTargetUI>();
        CheckNextPop();
    });
}
