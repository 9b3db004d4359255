/*
 * Draws the wheel's prizes, milestone and buttons, and turns the wheel to a prize that the manager
 * has already chosen. Play gets the result, PlayRotateAnim acts it out, and FinishSpin shows the
 * reward and redraws the page. What RefreshAll draws comes from LuckyWheelManager; the cooldown is
 * also checked every second. wheelSeq_ and pointerSeq_ hold the running spin, and StopAnimations
 * has to clear them and the idle rotation before another animation starts.
 */
#include "career/progression/screens/LuckyWheelUI.h"

#include <cmath>
#include <numbers>

#include "career/progression/LuckyWheelManager.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoals.h"
#include "engine/canvas/Motion.h"
#include "facade/AdManager.h"
#include "facade/Refusal.h"
#include "facade/RewardUtil.h"
#include "services/BuglyLogManager.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

namespace {
LuckyWheelManager& Wheel() { return LuckyWheelManager::Instance(); }
}  // namespace

// ── a prize ──

void RewardItemLuckyWheel::OnCreate() {
    rewardItem->onClick.Attach([this] {
        BuglyLogManager::LogButtonTrig("RewardItemLuckyWheel", "");
        UIUtil::PlayClick();
        // Read at the press, so the tip follows later calls of SetData.
        UIUtil::ShowGoodsTip(itemData_ ? &*itemData_ : nullptr);
    });
}

void RewardItemLuckyWheel::SetData(int cfgId, const std::optional<ItemData>& item) {
    cfgId_ = cfgId;
    itemData_ = item;
    GetNode()->SetActive(item.has_value());
    if (!item) return;
    iconImage->sprite = IconUtil::GetItemIcon(*item);
    countText->text = "x" + Utility::ChangeThousandsSeparator(item->count);
}

// ── the page ──

void LuckyWheelUI::OnPropertiesSet() {
    // An earlier spin or idle turn would go on changing the angle after the reset. The idle turn
    // started below takes 60 seconds per round, clockwise, without end.
    StopAnimations();
    itemPanel->SetRotation(0);
    RefreshAll();
    Motion::RotateBy(itemPanel, -360, 60).SetEase(Ease::Linear).SetLoops(kEndless);
}

void LuckyWheelUI::AddListeners() {
    On(closeButton, UIUtil::PlayClickAndHidePanel<LuckyWheelUI>);
    On(giftButton, [this] { OnClickGift(); });
    On(freeButton, [this] { OnClickFree(); });
    On(costButton, [this] {
        UIUtil::PlayClick();
        Play();
    });
    On(cdButton, [] {
        UIUtil::PlayClick();
        UIUtil::ShowTip(UIUtil::Local("cs_luckywheel_cooldown_tip"));
    });
    On(pointerBgImage, [this] {
        // RefreshButtons leaves one of these three active, so a press on the pointer does whatever
        // the wheel offers at the moment.
        for (Button* const button : {freeButton.Get(), costButton.Get(), cdButton.Get()}) {
            if (button->GetNode()->IsActiveSelf()) return button->Click();
        }
    });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshCooldown(); });
}

void LuckyWheelUI::WhileHiding() { StopAnimations(); }

void LuckyWheelUI::StopAnimations() {
    AudioManager::Instance().StopSound(SoundId::LUCKUY_WHEEL_PLAY);
    wheelSeq_.Kill();
    pointerSeq_.Kill();
    Tweens::Kill(itemPanel.Get());
    pointerImage->SetRotation(0);
    SetTouchesEnabled(true);
    for (const auto& slot : rewardItemList) slot->lightImage->SetScale({});
}

void LuckyWheelUI::SetTouchesEnabled(bool on) {
    clickMaskImage->SetActive(!on);
    freeButton->interactable = costButton->interactable = on;
}

void LuckyWheelUI::RefreshAll() {
    RefreshItemList();
    RefreshMilestone();
    RefreshButtons();
    RefreshCooldown();
}

void LuckyWheelUI::RefreshItemList() {
    const auto [ids, year] = Wheel().TryRefreshAndGet();
    nextTimeText->text = Utility::SafeFormat(UIUtil::Local("cs_luckywheel_cd_season"), year);
    nextTimeText->GetNode()->SetActive(!Refusal::ReasonKeyIfGolferRetired());  // that year never comes for them
    // The loop below indexes ids by slot, so the lengths must agree; otherwise the old prizes
    // stay.
    if (static_cast<int>(ids.size()) != rewardItemList.Count()) {
        return GolfDebug::LogError(
            "LuckyWheelUI , RefreshItemList , idList.Count != rewardItemList.Count , idList.Count = ", ids.size(),
            ", rewardItemList.Count = ", rewardItemList.Count());
    }
    for (int i = 0; i < rewardItemList.Count(); ++i) {
        const auto* const row = LuckyWheelManager::GetConfLuckyWheelById(ids[i]);
        if (row) {
            rewardItemList[i]->SetData(ids[i], RewardUtil::StrToReward(row->Reward));
        } else {
            GolfDebug::LogError("LuckyWheelUI , RefreshItemList , confLuckyWheel == null , id = ", ids[i]);
        }
    }
}

void LuckyWheelUI::RefreshMilestone() {
    const int points = Wheel().MileStoneValue(), needed = ConfConst::LUCKYWHEEL_MILESTONE_VALUE;
    // If 40 points are needed, 30 fill the bar to 0.75 and 50 fill it to the cap of 1, while the
    // text still says 50/40. The casts avoid an integer division, which would give 0 until the
    // goal is reached.
    progressFgImage->fill = std::min(1.0f, static_cast<float>(points) / static_cast<float>(needed));
    progressNumText->text = Utility::SafeFormat("{0}/{1}", points, needed);
    giftButtonRedDot->SetActive(Wheel().IsMilestoneAvailable());
}

void LuckyWheelUI::RefreshButtons() {
    // The free spin comes first, then the paid one, then the cooldown, so exactly one of the three
    // buttons is shown.
    const bool isFree = Wheel().IsFreeAvailable(), costsDiamonds = !isFree && Wheel().IsPlayAvailable();
    freeButton->GetNode()->SetActive(isFree);
    costButton->GetNode()->SetActive(costsDiamonds);
    costPanel->GetNode()->SetActive(costsDiamonds);
    cdButton->GetNode()->SetActive(!isFree && !costsDiamonds);
    if (costsDiamonds)
        costPanel->SetData({RewardUtil::DiamondToData(DecodeUtilExtension::Decode(ConfConst::LUCKYWHEEL_PLAY_COST))});
}

void LuckyWheelUI::RefreshCooldown() {
    // The visible button is the sign that a cooldown is running; in the other states the call each
    // second ends here.
    if (!cdButton->GetNode()->IsActiveSelf()) return;
    const auto remainingSeconds = Wheel().GetLuckyWheelPlayNextAvailableTime() - TimeUtils::GetNowUtcTameStamp();
    if (remainingSeconds <= 0) {
        ActionManager::Common::RefreshRedDot.Raise();
        // RefreshAll calls this method again at its end. That call returns at the first line once
        // RefreshButtons has hidden cdButton, so the manager must offer a spin as soon as no
        // seconds remain.
        return RefreshAll();
    }
    cdText->text = Utility::SafeFormat(UIUtil::Local("cs_luckywheel_cooldown_time"),
                                       Utility::FormatLeftTime(static_cast<int>(remainingSeconds)));
}

// ── buttons ──

void LuckyWheelUI::OnClickGift() {
    UIUtil::PlayClick();
    const auto gift = Wheel().GetWheelStoneReward();
    if (!gift) return UIUtil::ShowTip(UIUtil::Local("cs_luckywheel_mileston_not_enough_tip"));
    UIUtil::ShowRewards(*gift);
    RefreshMilestone();
    ActionManager::Common::RefreshRedDot.Raise();
}

// The video pays only for the free spin, which may no longer be available when the video ends.
void LuckyWheelUI::OnClickFree() {
    UIUtil::PlayClick();
    // The callback holds a Ref and tests it, because the page may be gone when the video ends.
    AdManager::ShowRewardAd(VideoId::FREE_LUCKY_WHEEL, [self = Ref<LuckyWheelUI>(this)] {
        if (self && Wheel().IsFreeAvailable()) self->Play();
    });
}

void LuckyWheelUI::Play() {
    // The prize is settled here, before the wheel moves. Without a positive id there is nothing to
    // show.
    const int prizeId = Wheel().PlayWheel();
    if (prizeId > 0) PlayRotateAnim(prizeId);
}

// ── the spin ──

void LuckyWheelUI::PlayRotateAnim(int rewardCfgId) {
    const auto slot = std::ranges::find(rewardItemList, rewardCfgId, [](const auto& prize) { return prize->CfgId(); });
    const bool found = slot != rewardItemList.end() && (*slot)->Item();
    // Without an animation FinishSpin won't run, so this branch shows the reward and refreshes the
    // page itself. Just the missing slot is logged as an error; having left the page is normal.
    if (!found || !GetNode()->IsActive()) {  // the player may have left the page during the video
        if (!found)
            GolfDebug::LogError("LuckyWheelUI , PlayRotateAnim , rewardItem == null , rewardCfgId = ", rewardCfgId);
        const auto* const row = LuckyWheelManager::GetConfLuckyWheelById(rewardCfgId);
        if (row) UIUtil::ShowRewards(RewardUtil::StrToRewardList(row->Reward));
        return RefreshAll();
    }

    // Ends the idle turn before the angle is read below. It also accepts touches again, so
    // SetTouchesEnabled(false) has to follow it.
    StopAnimations();
    constexpr float kSecondsPerTurn = 0.5f;  // at full speed
    const auto index = static_cast<float>(slot - rewardItemList.begin());
    // Slot 2 has to end at -90 degrees: from -30, that leaves -60. For slot 1 from -100, the
    // result is 55, which would turn backwards, so 360 is taken off: -305 leads to -405, the same
    // position as -45.
    float remainingDegrees =
        std::fmod(-45 * index - itemPanel->Rotation(), 360.0f);  // degrees to the pointer; negative: clockwise
    if (remainingDegrees > 0) remainingDegrees -= 360;
    const auto appendRotation = [this](float degrees, float seconds, Ease ease) {
        wheelSeq_.Append(Motion::RotateBy(itemPanel, degrees, seconds).SetEase(ease));
    };

    SetTouchesEnabled(false);
    AudioManager::Instance().PlaySound(SoundId::LUCKUY_WHEEL_PLAY);
    pointerSeq_ = Tweens::NewSequence(this);
    pointerSeq_.Append(Motion::RotateTo(pointerImage, -5, 0.09f)).Append(Motion::RotateTo(pointerImage, 0, 0.01f));
    pointerSeq_.SetLoops(kEndless);

    wheelSeq_ = Tweens::NewSequence(this);
    // The four fixed parts add up to six full turns and don't affect where the wheel stops;
    // remainingDegrees alone does. Its duration keeps the full speed of 720 degrees a second, so
    // 305 degrees take about 0.42 seconds.
    appendRotation(-360, 1, Ease::InSine);
    appendRotation(-720, 2 * kSecondsPerTurn, Ease::Linear);
    appendRotation(remainingDegrees, -remainingDegrees / 360 * kSecondsPerTurn, Ease::Linear);
    appendRotation(-720, 2 * kSecondsPerTurn, Ease::Linear);
    // Taken before the last turn is appended, so it is the moment when that turn begins and the
    // pointer's slowdown can run alongside it.
    const float slowdownStart = wheelSeq_.Length();
    appendRotation(-360, 1, Ease::OutSine);
    // The pointer ticks more slowly as the wheel slows down.
    wheelSeq_.Insert(slowdownStart,
                     Tweens::Make(
                         this, 1, [] {},
                         [this](float progress) {
                             // The speed falls from 1 through about 0.71 at half time; the cosine
                             // ends at 0, but the floor of 0.1 keeps the pointer moving until it
                             // is killed.
                             pointerSeq_.SetSpeed(std::max(0.1f, std::cos(progress * std::numbers::pi_v<float> / 2)));
                         })
                         .SetEase(Ease::Linear));
    wheelSeq_.AppendCallback([this] {
        AudioManager::Instance().PlaySound(SoundId::UPGRADE);
        // The pointer's loop is endless and has to be ended by hand.
        pointerSeq_.Kill();
        pointerImage->SetRotation(0);
    });
    wheelSeq_.Append(Motion::Scale((*slot)->lightImage, 1, 0.5f));
    // The prize is copied into the callback, because a change of language refills the slots even
    // during a spin.
    wheelSeq_.AppendCallback([this, prize = *(*slot)->Item()] { FinishSpin(prize); });
}

// The page isn't refreshed earlier, because it would give away what was won.
void LuckyWheelUI::FinishSpin(const ItemData& prize) {
    SetTouchesEnabled(true);
    UIUtil::ShowRewards(prize);
    // The idle turn isn't started again, so the wheel rests with the prize at the pointer.
    RefreshAll();
    ActionManager::Common::RefreshRedDot.Raise();
}
