/*
 * Runs two prompts that hand over to the next one as they close. The banner leaves by itself at
 * the end of its sequence, the target screen when its button is pressed. Both hide themselves
 * before they call CheckNextPop, since that may bring up another screen.
 */
#include "career/flow/screens/SeasonPrompts.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "engine/canvas/Group.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"
#include "ui/common/shows/Show.h"

// ── the banner ──

void MatchStartBannerUI::OnPropertiesSet() {
    textImage->sprite = IconUtil::GetMatchStartText(Properties().MatchId, Properties().Stage);
    AudioManager::Instance().PlaySound(SoundId::SEASON_START);
}

void MatchStartBannerUI::AfterActive() {
    using enum ShowProperty;
    bgShiny->shine = false;
    // The banner opens in 0.8 seconds, stands until 1.8 and is closed at 2.6, when Leave runs. The
    // closing has no start value of its own and goes on from the current scale.
    PlayShow(enterSeq_, this,
             {{banner, ScaleY, 0, 1, 0, 0.8f, Ease::OutBack}, {banner, ScaleY, {}, 0, 1.8f, 0.8f, Ease::InBack}});
    enterSeq_.InsertCall(0.8f, [this] { bgShiny->shine = true; });
    enterSeq_.Call([this] { Leave(); });
}

void MatchStartBannerUI::Leave() {
    const int matchId = Properties().MatchId;  // the walk may show this screen again
    UIController::Instance().HidePanel<MatchStartBannerUI>();
    CheckNextPop();
    ActionManager::Common::RefreshMainUI.Raise();
    if (matchId == static_cast<int>(ConfMatchEnum::Tier_B)) UIUtil::AskForReview();
}

// ── the target ──

void SeasonTargetUI::OnPropertiesSet() {
    using Verdict = SeasonTargetUIProperties::Verdict;
    const SeasonTargetUIProperties& data = Properties();
    const bool isMissed = data.verdict == Verdict::Missed;
    dialogText->text = data.Dialogue;
    // An open target passes no value, a met one true and a missed one false, so the item can tell
    // the three apart.
    targetItem->SetData(data.TargetTexts,
                        data.verdict == Verdict::Open ? std::nullopt : std::optional(data.verdict == Verdict::Met));
    btnText->text = UIUtil::Local(isMissed ? "cs_do_more_best" : "cs_confirm_dialog_confirm");
    rewardPanel->SetActive(data.Reward.has_value());
    Group::Of(rewardPanel)->alpha = isMissed ? 0.4f : 1;
    // Without a reward the panel is already hidden, and the lines below would read an empty
    // optional.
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
