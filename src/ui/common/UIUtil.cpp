/*
 * Helpers that screens share, mainly to open common windows. Most pack their arguments into a
 * properties object and hand it to UIController, which finds the window by its class. Rewards take
 * a detour through a queue, so that they appear one after another: closing one reward window
 * triggers the next. The remaining functions set the looks of a store button, of stroke counts and
 * of the ability radar.
 */
#include "ui/common/UIUtil.h"

#include <deque>

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Coroutine.h"
#include "facade/Golfers.h"
#include "facade/UIDataManager.h"
#include "services/BuglyLogManager.h"
#include "ui/common/PopUpData.h"
#include "ui/common/Radar.h"

// The names are enough to choose a window as a template argument, so the headers of these screens
// aren't needed here.
class GoodsTipsUI;
class HelpTipsUI;
class ObtainItemsUI;
class ReviewRateUI;
class SecondaryConfirmUI;
class TipsUI;

void UIUtil::PlayClick() { AudioManager::Instance().PlaySound(SoundId::NORMAL_BTN_CLICK); }

bool UIUtil::ShowPlusIfStoreCanOpen(const Button* plusButton, std::string_view storeScreenId) {
    const auto* const screen = plusButton->GetNode()->GetInParent<IUIScreenController>();
    // The plus is hidden inside a window and on the store's own screen. A button with no screen
    // above it counts as outside the store.
    const bool isPlusVisible =
        !plusButton->GetNode()->GetInParent<IWindowController>() && !(screen && screen->ScreenId == storeScreenId);
    plusButton->GetNode()->FindOrThrow("Pill/Plus")->SetActive(isPlusVisible);
    return isPlusVisible;
}

// ── texts and questions ──
void UIUtil::ShowTip(const std::string& message) {
    GolfDebug::Log("UIUtil , ShowTip , message = ", message);
    BuglyLogManager::LogTip();
    BuglyLogManager::AddCrashLog(message);
    UIController::Instance().OpenWindow<TipsUI>(std::make_shared<TipProperties>(message));
}

void UIUtil::ShowHelpTip(const std::string& title, const std::string& content) {
    UIController::Instance().ShowPanel<HelpTipsUI>(std::make_shared<HelpTipProperties>(title, content));
}

void UIUtil::ShowGoodsTip(const IItemData* iItemData) {
    if (!iItemData) return GolfDebug::LogWarning("UIUtil , ShowGoodsTip , iItemData == null");
    // The window gets a copy of its own, so the caller's item has to live only until this call
    // returns.
    UIController::Instance().OpenWindow<GoodsTipsUI>(std::make_shared<GoodsTipsUIProperties>(iItemData->Copy()));
}

void UIUtil::ShowSecondaryConfirm(const std::string& title, const std::string& content, const std::string& confirmText,
                                  const std::string& cancelText, std::function<void()> confirmAction,
                                  std::function<void()> cancelAction) {
    // The three flags are needCheckNextPop, needMoney and needDiamond. A plain question uses none
    // of them.
    UIController::Instance().OpenWindow<SecondaryConfirmUI>(std::make_shared<SecondaryConfirmUIProperties>(
        title, content, confirmText, cancelText, std::move(confirmAction), std::move(cancelAction), false, false,
        false));
}

void UIUtil::ShowSecondaryConfirm(const std::string& content, std::function<void()> confirmAction,
                                  std::function<void()> cancelAction) {
    UIController::Instance().OpenWindow<SecondaryConfirmUI>(std::make_shared<SecondaryConfirmUIProperties>(
        content, std::move(confirmAction), std::move(cancelAction), false, false, false));
}

void UIUtil::ShowDeletionConfirm(const std::string& content, std::function<void()> confirmAction) {
    auto question =
        std::make_shared<SecondaryConfirmUIProperties>(content, std::move(confirmAction), nullptr, false, false, false);
    // No constructor takes this flag, so it is set before the window receives the properties.
    // Cancelling runs no action here.
    question->isIrreversible = true;
    UIController::Instance().OpenWindow<SecondaryConfirmUI>(std::move(question));
}

SecondaryConfirmUIProperties::SecondaryConfirmUIProperties()
    : title(UIUtil::Local("cs_confirm_dialog_title")),
      confirmText(UIUtil::Local("cs_confirm_dialog_confirm")),
      cancelText(UIUtil::Local("cs_confirm_dialog_cancel")) {}

SecondaryConfirmUIProperties::SecondaryConfirmUIProperties(std::string title, std::string content,
                                                           std::string confirmText, std::string cancelText,
                                                           Action confirmAction, Action cancelAction,
                                                           bool needCheckNextPop, bool needMoney, bool needDiamond)
    : title(std::move(title)),
      content(std::move(content)),
      confirmText(std::move(confirmText)),
      cancelText(std::move(cancelText)),
      confirmAction(std::move(confirmAction)),
      cancelAction(std::move(cancelAction)),
      NeedCheckNextPop(needCheckNextPop),
      needMoney(needMoney),
      needDiamond(needDiamond) {}

SecondaryConfirmUIProperties::SecondaryConfirmUIProperties(std::string title, std::string content, Action confirmAction,
                                                           Action cancelAction, bool needCheckNextPop, bool needMoney,
                                                           bool needDiamond)
    : SecondaryConfirmUIProperties(std::move(title), std::move(content), UIUtil::Local("cs_confirm_dialog_confirm"),
                                   UIUtil::Local("cs_confirm_dialog_cancel"), std::move(confirmAction),
                                   std::move(cancelAction), needCheckNextPop, needMoney, needDiamond) {}

// The shorter constructors build on each other: this one adds the default title, the one above
// adds the default button texts, and the longest fills the fields.
SecondaryConfirmUIProperties::SecondaryConfirmUIProperties(std::string content, Action confirmAction,
                                                           Action cancelAction, bool needCheckNextPop, bool needMoney,
                                                           bool needDiamond)
    : SecondaryConfirmUIProperties(UIUtil::Local("cs_confirm_dialog_title"), std::move(content),
                                   std::move(confirmAction), std::move(cancelAction), needCheckNextPop, needMoney,
                                   needDiamond) {}

// ── rewards ──
namespace {
// Rewards that wait for their window, oldest first. The one being shown has already left the
// queue.
std::deque<std::shared_ptr<ObtainItemsUIProperties>> showRewardQueue;
// Follows what is reported through OnObtainItemsUIToggled. Opening a window below doesn't set it
// by itself.
bool isObtainItemsUIShow = false;

void CheckStartShowReward() {
    // Harmless to call at any time: it does nothing while a reward is shown or when none waits. A
    // closing window must have reported itself hidden before it runs closeCallback, or the next
    // reward stays in the queue.
    if (isObtainItemsUIShow || showRewardQueue.empty()) return;
    const auto properties = std::move(showRewardQueue.front());
    // Keeps the chain going until the queue is empty. It replaces a closeCallback that the caller
    // may have set.
    properties->closeCallback = &CheckStartShowReward;
    // Removed before the window opens, so that a call made during the opening can't find the same
    // entry again.
    showRewardQueue.pop_front();
    UIController::Instance().OpenWindow<ObtainItemsUI>(properties);
}
}  // namespace

void UIUtil::QueueRewardsPopUp(std::shared_ptr<ObtainItemsUIProperties> rewards) {
    // Missing items are dropped with a warning: of three items with one null, two are shown.
    // `rewards` itself must not be null.
    if (const auto missingCount = std::erase(rewards->itemDatas, nullptr); missingCount > 0)
        GolfDebug::LogWarning("UIUtil , ShowRewards , missing items = ", missingCount);
    // A list with nothing left in it is not queued, so no empty window appears.
    if (!rewards->itemDatas.empty()) showRewardQueue.push_back(std::move(rewards));
    CheckStartShowReward();
}

void UIUtil::ShowRewards(std::vector<std::shared_ptr<const IItemData>> itemDatas) {
    auto rewards = std::make_shared<ObtainItemsUIProperties>();
    rewards->itemDatas = std::move(itemDatas);
    QueueRewardsPopUp(std::move(rewards));
}

void UIUtil::ShowRewards(const std::vector<ItemData>& itemDatas) {
    std::vector<std::shared_ptr<const IItemData>> list;
    // Each item is copied because its window may open much later, when the caller's list no longer
    // exists.
    for (const ItemData& item : itemDatas) list.push_back(item.Copy());
    ShowRewards(std::move(list));
}

void UIUtil::ShowRewards(const IItemData& itemData) {
    ShowRewards(std::vector<std::shared_ptr<const IItemData>>{itemData.Copy()});
}

void UIUtil::ClearAllRewardInQueue() {
    showRewardQueue.clear();
    // Resetting the flag lets the next queued reward open at once, even if the last window never
    // reported that it closed. A window that is open now isn't closed by this.
    isObtainItemsUIShow = false;
}

void UIUtil::OnObtainItemsUIToggled(bool isShow) { isObtainItemsUIShow = isShow; }

// ── the review ──
void UIUtil::AskForReview(float delay) {
    // Calls this function again after the delay, so whether the review was already opened is
    // checked then and not now.
    if (delay > 0) return Later::After(delay, [] { AskForReview(); }, true);
    if (!GameLogic::Game().HasOpenedReviewRate()) UIController::Instance().OpenWindow<ReviewRateUI>();
}

// ── strokes ──
const char* UIUtil::GetStrokesColor(int strokes) { return strokes < 0 ? StrokesLightColor : StrokesDarkColor; }

void UIUtil::SetStrokesTextColor(Text* text, int strokes, bool onlySetLightColor) {
    // With onlySetLightColor, a text for 0 or more strokes keeps the colour it has. Without it,
    // such a text turns dark.
    if (strokes < 0 || !onlySetLightColor) text->color = Utility::HexToColor(GetStrokesColor(strokes));
}

// ── radar ──
void UIUtil::DrawPolygon(const OrderedMap<ConfAbilityEnum, int>& abilityDic,
                         const Field<RegularPolygonDraw>& regularPolygonDraw,
                         const Field<PropertyGraph>& propertyGraph) {
    const auto radar = UIDataManager::GetRadarDataDict(abilityDic);
    const int count = static_cast<int>(radar.size());
    // The shape is drawn again only when the number of corners has changed.
    if (regularPolygonDraw->Sides() != count) regularPolygonDraw->DrawPolygonWithRadarLine(count);
    std::vector<std::string> names;
    std::vector<float> values;
    for (const auto& [ability, value] : radar) {
        const ConfCoreAbility* row = ConfTable<ConfCoreAbility>().GetByID(ability);
        // An ability without a row gets an empty name instead of being skipped, so that names and
        // values stay equally long and each index means the same corner in both.
        names.push_back(row ? row->Name.Text() : "");
        values.push_back(value);
    }
    propertyGraph->SetPropertyNames(names);
    propertyGraph->PlayAni(values, true);
}
