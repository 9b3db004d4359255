/*
 * Runs the tree page: its lamps, times, red dots and the button that lights the next lamp.
 * OnPropertiesSet lets the manager reset the saved state and finishes the login task before
 * anything is drawn. Each second RefreshTime updates the times and hides the page once the
 * activity is over or the UTC day is no longer day_. A press on the button goes through LightTree
 * and RefreshTree to an animation of the new lamp, whose end shows the rewards.
 */
#include "career/progression/screens/ChristmasTreeUI.h"

#include <cmath>

#include "career/progression/RedDotManager.h"
#include "career/progression/screens/ChristmasItem.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/Numbers.h"
#include "core/TimeUtils.h"
#include "core/Utility.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/Goals.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

// Named only as template arguments of CloseWindowsIfOpen, so declarations are enough.
class ChristmasExchangeUI;
class ChristmasHelpUI;
class ChristmasTaskUI;

namespace {
// Swings slowly back and forth, endlessly.
Sequence StartSwinging(RectTransform* rect, float from, float to) {
    constexpr float kSwingSeconds = 5, kPauseSeconds = 0.1f;
    // Each loop ends at `from`, so starting there avoids a jump. One loop takes 5 + 0.1 + 5 + 0.1
    // = 10.2 seconds.
    rect->SetRotation(from);
    const Sequence sequence = Tweens::NewSequence(rect);
    sequence.Append(Motion::RotateTo(rect, to, kSwingSeconds)).AppendInterval(kPauseSeconds);
    sequence.Append(Motion::RotateTo(rect, from, kSwingSeconds)).AppendInterval(kPauseSeconds);
    sequence.SetLoops(kEndless);
    return sequence;
}
}  // namespace

void ChristmasTreeItem::OnCreate() {
    // Both sizes get the handler, as SetData decides later which one is visible. isLit_ is read at
    // the press, so the tip follows the lamp's current state.
    for (const auto* size : {normalItem.Get(), bigItem.Get()}) {
        size->itemIconImage->onClick.Attach([this] {
            UIUtil::PlayClick();
            BuglyLogManager::LogButtonTrig("ChristmasTreeItem", "OnClickChristmasTreeItemBtn");
            UIUtil::ShowTip(UIUtil::Local(isLit_ ? "cs_xmas_lighted" : "cs_xmas_unlighted"));
        });
    }
}

void ChristmasTreeItem::SetData(const ConfXmasRewardPool& lamp) {
    isLit_ = GameLogic::XmasMgr().IsTreeLight(&lamp);
    normalItem->GetNode()->SetActive(!lamp.IsBig);
    bigItem->GetNode()->SetActive(lamp.IsBig);
    const ChristmasTreeItemTypeItem& visibleItem = lamp.IsBig ? *bigItem : *normalItem;
    visibleItem.bgImage->SetActive(!isLit_);
    visibleItem.lightClip->GetNode()->SetActive(isLit_);
    // Each lamp starts its clip at a different point, so that they glow one after another.
    if (isLit_) {
        const char* const clip = lamp.IsBig ? "ChristmasTreeItem/huangdneg" : "ChristmasTreeItem/zideng";
        visibleItem.lightClip->Play(clip, true);
        // A lamp whose Day is 3 below the constant starts 3 * 0.4 = 1.2 seconds in.
        const float startSeconds = static_cast<float>(ConfConst::XMAS_ONEDAY_LIGHT - lamp.Day) * 0.4f;
        // The remainder wraps the start into the clip: 1.2 seconds in a clip of 1 second becomes
        // 0.2. The lower bound of 0.1 keeps the divisor above zero for an empty clip.
        visibleItem.lightClip->SetTime(std::fmod(startSeconds, std::max(0.1f, ClipPlayer::Length(clip))));
    }
    constexpr float kAngle = 10;
    RectTransform* const rect = RectTransform::Of(GetNode());
    // SetData runs again whenever the tree is refreshed. The old swing has to end first, or two
    // would turn the same node, and a lamp that has just been lit must hang straight.
    swingSeq_.Kill();
    rect->SetRotation(0);
    if (!isLit_) swingSeq_ = StartSwinging(rect, -kAngle, kAngle);
}

// ── the tree ──

void ChristmasTreeUI::OnPropertiesSet() {
    // Must be asked before PlayBgm, which would make the answer useless. Once true, the flag
    // survives further calls, when the page's own music is already playing; it stays false if
    // another screen had started that music.
    hasStartedMusic_ = hasStartedMusic_ || !AudioManager::Instance().IsPlayingBgm(MusicId::CHRISTMAS_BGM);
    AudioManager::Instance().PlayBgm(MusicId::CHRISTMAS_BGM, true);
    // The reset comes before the login task, so that it cannot wipe a login just recorded for the
    // new day.
    GameLogic::XmasMgr().TryResetXmas(TimeUtils::UtcNow());
    GameLogic::XmasMgr().FinishTask(ConfXmasTaskEnum::LOGIN);
    day_ = TimeUtils::UtcNow().Midnight().ticks;
    // The sway's sequence is not kept, so it is ended through its target. Without this, a second
    // call would add another endless sway.
    Tweens::Kill(stickImage.Get());
    // With the default middle of 7.9 the stick sways between 3.9 and 9.9.
    StartSwinging(stickImage, stickMidRotZ - 4, stickMidRotZ + 2);
    ownPanel->SetData(
        {Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_CANDY), Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_SOCK)});
    RefreshTree();
    RefreshRedDot();
    RefreshTime();
}

void ChristmasTreeUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<ChristmasTreeUI>);
    const auto opens = [](const char* window) {
        return [window] {
            UIUtil::PlayClick();
            UIController::Instance().OpenWindow(window);
        };
    };
    On(taskButton, opens("ChristmasTaskUI"));
    On(helpButton, opens("ChristmasHelpUI"));
    On(sockExchangeButton, opens("ChristmasExchangeUI"));
    On(chargeOnceButton, [this] { OnClickChargeOnceButton(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshTime(); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
}

// The page may close by itself, at midnight UTC or when the activity ends. Its windows and its music go with it.
void ChristmasTreeUI::WhileHiding() {
    UIUtil::CloseWindowsIfOpen<ChristmasTaskUI, ChristmasExchangeUI, ChristmasHelpUI>();
    // The exchange clears the flag, so the earlier music is resumed once for each time the page
    // replaced it.
    if (std::exchange(hasStartedMusic_, false)) AudioManager::Instance().ResumeLastBgm();
}

void ChristmasTreeUI::RefreshTree() {
    std::vector<const ConfXmasRewardPool*> lamps;
    for (const ConfXmasRewardPool& lamp : ConfTable<ConfXmasRewardPool>().GetList()) lamps.push_back(&lamp);
    // The highest Day comes first and lands at the top of the tree. Lamps of equal Day keep the
    // table's order.
    std::ranges::stable_sort(lamps, std::greater(), &ConfXmasRewardPool::Day);
    for (int i = 0; i < itemList.Count(); ++i) {
        const bool hasLamp = i < static_cast<int>(lamps.size());
        itemList[i]->GetNode()->SetActive(hasLamp);
        if (hasLamp) itemList[i]->SetData(*lamps[i]);
    }
    chargeOnceDarkImage->SetActive(!GameLogic::XmasMgr().AvaiableLightTree());
}

void ChristmasTreeUI::RefreshTime() {
    const auto remainingSeconds = ActivityManager::GetActivityRemainSeconds(ActivityID::christmas);
    leftTimeNumTextTotal->text = Utility::FormatLeftTime(ClampToInt(remainingSeconds));
    refreshTimeNumTextTree->text =
        Utility::SafeFormat(UIUtil::Local("cs_christmas_tree_ui_tree_refresh_time"),
                            Utility::FormatLeftTime(ActivityManager::GetSecondsToNextUTCZero()));
    // A page opened at 23:59 UTC keeps the old day_ and closes on the first tick after midnight.
    // OnPropertiesSet also gets here, so a page opened with no time left is hidden at once.
    if (remainingSeconds >= 1 && TimeUtils::UtcNow().Midnight().ticks == day_) return;
    BuglyLogManager::AddCrashLog("leftTimeTotal <= 0 || leftTimeTree <= 0");
    UIController::Instance().HidePanel<ChristmasTreeUI>();
}

void ChristmasTreeUI::RefreshRedDot() {
    RedDotManager& dots = RedDotManager::Instance();
    sockExchangeButtonRedDot->SetActive(dots.IsHaveChristmasTreeExchangeRedDot());
    taskButtonRedDot->SetActive(dots.IsHaveChristmasTreeTaskRedDot());
    chargeOnceButtonRedDot->SetActive(dots.IsHaveChristmasTreeMainRedDot());
}

void ChristmasTreeUI::OnClickChargeOnceButton() {
    UIUtil::PlayClick();
    std::vector<ItemData> rewards;
    const XmasError result = GameLogic::XmasMgr().LightTree(rewards);
    if (result == XmasError::Success) {
        // Read after lighting, so it includes the new lamp. Lamps light from the bottom up: with
        // 13 items, a count of 1 picks index 12 and a count of 7 picks index 6. The lower bound of
        // 0 guards against a count above the number of items.
        const int litCount = GameLogic::XmasMgr().GetLightTreeCount();
        ReportLogManager::LogXmasLight(litCount);
        RefreshTree();
        // The lamp's animation comes first, because the reward window would cover it.
        RectTransform* const lamp = RectTransform::Of(itemList[std::max(0, itemList.Count() - litCount)]->GetNode());
        // The rewards are captured by copy, because the callback runs after this method has
        // returned.
        UIAnimUtil::ShowScaleShowAnim(lamp, 0.4f, 0, 1.4f).OnEnd([rewards] { Xmas::ShowRewards(rewards); });
        return;
    }
    if (result == XmasError::LackGoods) {
        const std::string candy = Xmas::MakeSingleItem(ConfGoodsEnum::XMAS_CANDY).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), candy));
    }
    if (result == XmasError::TodayReachLimit) return UIUtil::ShowTip(UIUtil::Local("cs_xmas_reach_limit"));
    // The results left over mean that the page cannot go on, so it is hidden after the tip.
    Xmas::ShowAndLogTip(result == XmasError::NoConf ? "cs_xmas_no_conf" : "cs_xmas_not_open");
    UIController::Instance().HidePanel<ChristmasTreeUI>();
}
