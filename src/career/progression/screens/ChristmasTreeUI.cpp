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
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Motion.h"
#include "facade/GameLogic.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "services/ReportLogManager.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

class ChristmasExchangeUI;
class ChristmasHelpUI;
class ChristmasTaskUI;

namespace {
// Swings slowly back and forth, endlessly.
Sequence Swing(RectTransform* rect, float from, float to) {
    constexpr float kTime = 5, kRest = 0.1f;
    rect->SetRotation(from);
    const Sequence sequence = Tweens::NewSequence(rect);
    sequence.Append(Motion::RotateTo(rect, to, kTime)).AppendInterval(kRest);
    sequence.Append(Motion::RotateTo(rect, from, kTime)).AppendInterval(kRest);
    sequence.SetLoops(kEndless);
    return sequence;
}
}  // namespace

void ChristmasTreeItem::OnCreate() {
    for (const auto* size : {normalItem.Get(), bigItem.Get()}) {
        size->itemIconImage->onClick.Attach([this] {
            UIUtil::PlayClick();
            BuglyLogManager::LogButtonTrig("ChristmasTreeItem", "OnClickChristmasTreeItemBtn");
            UIUtil::ShowTip(UIUtil::Local(lit_ ? "cs_xmas_lighted" : "cs_xmas_unlighted"));
        });
    }
}

void ChristmasTreeItem::SetData(const ConfXmasRewardPool& lamp) {
    lit_ = GameLogic::XmasMgr().IsTreeLight(&lamp);
    normalItem->GetNode()->SetActive(!lamp.IsBig);
    bigItem->GetNode()->SetActive(lamp.IsBig);
    const ChristmasTreeItemTypeItem& shown = lamp.IsBig ? *bigItem : *normalItem;
    shown.bgImage->SetActive(!lit_);
    shown.lightClip->GetNode()->SetActive(lit_);
    // Each lamp starts its clip at a different point, so that they glow one after another.
    if (lit_) {
        const char* const clip = lamp.IsBig ? "ChristmasTreeItem/huangdneg" : "ChristmasTreeItem/zideng";
        shown.lightClip->Play(clip, true);
        const float begin = static_cast<float>(ConfConst::XMAS_ONEDAY_LIGHT - lamp.Day) * 0.4f;
        shown.lightClip->SetTime(std::fmod(begin, std::max(0.1f, ClipPlayer::Length(clip))));
    }
    constexpr float kAngle = 10;
    RectTransform* const rect = RectTransform::Of(GetNode());
    seq_.Kill();
    rect->SetRotation(0);
    if (!lit_) seq_ = Swing(rect, -kAngle, kAngle);
}

// ── the tree ──

void ChristmasTreeUI::OnPropertiesSet() {
    changesMusic_ = changesMusic_ || !AudioManager::Instance().IsPlayingBgm(MusicId::CHRISTMAS_BGM);
    AudioManager::Instance().PlayBgm(MusicId::CHRISTMAS_BGM, true);
    GameLogic::XmasMgr().TryResetXmas(TimeUtils::UtcNow());
    GameLogic::XmasMgr().FinishTask(ConfXmasTaskEnum::LOGIN);
    day_ = TimeUtils::UtcNow().Midnight().ticks;
    Tweens::Kill(stickImage.Get());
    Swing(stickImage, stickMidRotZ - 4, stickMidRotZ + 2);
    ownPanel->SetData({Xmas::Goods(ConfGoodsEnum::XMAS_CANDY), Xmas::Goods(ConfGoodsEnum::XMAS_SOCK)});
    RefreshTree();
    RefreshRedDot();
    RefreshTime();
}

void ChristmasTreeUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHide<ChristmasTreeUI>);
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
    if (std::exchange(changesMusic_, false)) AudioManager::Instance().ResumeLastBgm();
}

void ChristmasTreeUI::RefreshTree() {
    std::vector<const ConfXmasRewardPool*> lamps;
    for (const ConfXmasRewardPool& lamp : ConfTable<ConfXmasRewardPool>().GetList()) lamps.push_back(&lamp);
    std::ranges::stable_sort(lamps, std::greater(), &ConfXmasRewardPool::Day);
    for (int i = 0; i < itemList.Count(); ++i) {
        const bool any = i < static_cast<int>(lamps.size());
        itemList[i]->GetNode()->SetActive(any);
        if (any) itemList[i]->SetData(*lamps[i]);
    }
    chargeOnceDarkImage->SetActive(!GameLogic::XmasMgr().AvaiableLightTree());
}

void ChristmasTreeUI::RefreshTime() {
    const auto left = ActivityManager::GetActivityRemainSeconds(ActivityID::christmas);
    leftTimeNumTextTotal->text = Utility::FormatLeftTime(ClampToInt(left));
    refreshTimeNumTextTree->text =
        Utility::SafeFormat(UIUtil::Local("cs_christmas_tree_ui_tree_refresh_time"),
                            Utility::FormatLeftTime(ActivityManager::GetSecondsToNextUTCZero()));
    if (left >= 1 && TimeUtils::UtcNow().Midnight().ticks == day_) return;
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
    const XmasError answer = GameLogic::XmasMgr().LightTree(rewards);
    if (answer == XmasError::Success) {
        const int lit = GameLogic::XmasMgr().GetLightTreeCount();
        ReportLogManager::LogXmasLight(lit);
        RefreshTree();
        // The lamp's animation comes first, because the reward window would cover it.
        RectTransform* const lamp = RectTransform::Of(itemList[std::max(0, itemList.Count() - lit)]->GetNode());
        UIAnimUtil::ShowScaleShowAnim(lamp, 0.4f, 0, 1.4f).OnEnd([rewards] { Xmas::Rewarded(rewards); });
        return;
    }
    if (answer == XmasError::LackGoods) {
        const std::string candy = Xmas::Goods(ConfGoodsEnum::XMAS_CANDY).itemName;
        return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_xmas_no_goods"), candy));
    }
    if (answer == XmasError::TodayReachLimit) return UIUtil::ShowTip(UIUtil::Local("cs_xmas_reach_limit"));
    Xmas::Refuse(answer == XmasError::NoConf ? "cs_xmas_no_conf" : "cs_xmas_not_open");
    UIController::Instance().HidePanel<ChristmasTreeUI>();
}
