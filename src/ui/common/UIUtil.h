// What every screen uses: the small shared pop-ups, and a few texts and colours.
//     UIUtil::ShowTip(UIUtil::Local("cs_lack_money"));
//     UIUtil::ShowSecondaryConfirm(question, [this] { Buy(); }, nullptr);
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/OrderedMap.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "facade/Items.h"
#include "ui/framework/UIController.h"

class PropertyGraph;
class RegularPolygonDraw;
class Text;

namespace UIUtil {
inline std::string Local(std::string_view i18NKey) { return i18nManager::i18n(i18NKey); }
inline std::string Known(int number) { return number == 0 ? "--" : std::to_string(number); }  // places and the like

void PlayClick();  // what every button sounds like
// The "+" of a strip that shows money. In a window there is none: the store, a panel, would open below it. Nor is there
// one in the store itself, where it would lead nowhere.
bool HasPlus(const Button* add, std::string_view store);
template <class Panel>
void ClickToHide() {  // what a closing button does: On(closeBtn, UIUtil::ClickToHide<WorldRankUI>);
    PlayClick();
    UIController::Instance().HidePanel<Panel>();
}

template <class Window>
void ClickToClose() {  // the same for a window
    PlayClick();
    UIController::Instance().CloseWindow<Window>();
}
template <class... Windows>
void CloseOpen() {  // those of them that are open: a page that goes takes its windows with it
    UIController& screens = UIController::Instance();
    (void(screens.IsWindowOpen<Windows>() && (screens.CloseWindow<Windows>(), true)), ...);
}

void ShowTip(const std::string& message);  // floats up and fades
void ShowHelpTip(const std::string& title, const std::string& content);
void ShowGoodsTip(const IItemData* iItemData);  // what it is, and how many the player has; null is logged
// A question with two answers; either action may be empty.
void ShowSecondaryConfirm(const std::string& title, const std::string& content, const std::string& confirmText,
                          const std::string& cancelText, std::function<void()> confirmAction,
                          std::function<void()> cancelAction);
void ShowDestructionConfirm(const std::string& content, std::function<void()> confirmAction);  // what is gone then
void ShowSecondaryConfirm(const std::string& content, std::function<void()> confirmAction,
                          std::function<void()> cancelAction);

// ── rewards: one pop-up for each list, one after another in the order of the calls; granting is the caller's ──
void ShowRewards(std::vector<std::shared_ptr<const IItemData>> itemDatas);
void ShowRewards(const std::vector<ItemData>& itemDatas);
void ShowRewards(const IItemData& itemData);
void ClearAllRewardInQueue();  // one that is open stays open
// The pop-up says when it is shown and when it hides, whoever closes it.
void SetObtainItemsUIShow(bool isShow);

// The request for a review, unless the player has dealt with it; `delay` in real seconds.
void AskForReview(float delay = 0);

// ── strokes against par ──
constexpr const char *StrokesDarkColor = "#12312B", *StrokesLightColor = "#E32D1C";
using Utility::GetStrokesStr;
const char* GetStrokesColor(int strokes);  // light below par
void SetStrokesTextColor(Text* text, int strokes, bool onlySetLightColor);

// The radar of a golfer's abilities. It takes the fields themselves: they tell when their template lacks a widget.
void DrawPolygon(const OrderedMap<ConfAbilityEnum, int>& abilityDic,
                 const Field<RegularPolygonDraw>& regularPolygonDraw, const Field<PropertyGraph>& propertyGraph);
}  // namespace UIUtil
