// Helpers for all screens: the small shared pop-ups, close buttons, the radar chart, a few texts and colours.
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
#include "data/conf/ConfEnumTypes.h"
#include "facade/Items.h"
#include "ui/framework/UIController.h"

class PropertyGraph;
class RegularPolygonDraw;
class Text;

namespace UIUtil {
inline std::string Local(std::string_view i18NKey) { return i18nManager::i18n(i18NKey); }
// The text for a rank, a score or the like: "--" for 0, which means that there is none yet.
inline std::string NumberOrDashes(int number) { return number == 0 ? "--" : std::to_string(number); }

void PlayClick();  // plays the sound of an ordinary button
// Shows or hides the "+" beside money or diamonds, and returns whether it is shown. The store itself and
// windows don't show it: the store is a panel and would open below a window.
bool ShowPlusIfStoreCanOpen(const Button* plusButton, std::string_view storeScreenId);
// For the close button of a panel: On(closeBtn, UIUtil::PlayClickAndHidePanel<WorldRankUI>);
template <class Panel>
void PlayClickAndHidePanel() {
    PlayClick();
    UIController::Instance().HidePanel<Panel>();
}

template <class Window>
void PlayClickAndCloseWindow() {  // for the close button of a window
    PlayClick();
    UIController::Instance().CloseWindow<Window>();
}
template <class... Windows>
void CloseWindowsIfOpen() {  // for a page whose windows must close with it
    UIController& screens = UIController::Instance();
    (void(screens.IsWindowOpen<Windows>() && (screens.CloseWindow<Windows>(), true)), ...);
}

void ShowTip(const std::string& message);  // shows a message that floats up and fades
void ShowHelpTip(const std::string& title, const std::string& content);
// Explains an item and shows how many the player has. Null is only logged.
void ShowGoodsTip(const IItemData* iItemData);
// A question with two answers; either action may be empty.
void ShowSecondaryConfirm(const std::string& title, const std::string& content, const std::string& confirmText,
                          const std::string& cancelText, std::function<void()> confirmAction,
                          std::function<void()> cancelAction);
// Asks the player before something is lost for good. `content` says what will be lost.
void ShowDeletionConfirm(const std::string& content, std::function<void()> confirmAction);
void ShowSecondaryConfirm(const std::string& content, std::function<void()> confirmAction,
                          std::function<void()> cancelAction);

// ── rewards: ShowRewards shows a pop-up, after those of earlier calls. It doesn't grant the rewards. ──
void ShowRewards(std::vector<std::shared_ptr<const IItemData>> itemDatas);
void ShowRewards(const std::vector<ItemData>& itemDatas);
void ShowRewards(const IItemData& itemData);
void ClearAllRewardInQueue();  // an open pop-up stays open
// The pop-up itself calls this when it is shown and when it is hidden.
void OnObtainItemsUIToggled(bool isShow);

// Asks the player to rate the game, unless they have answered, or closed the question twice. `delay`: real seconds.
void AskForReview(float delay = 0);

// ── strokes against par ──
constexpr const char *StrokesDarkColor = "#12312B", *StrokesLightColor = "#E32D1C";
using Utility::GetStrokesStr;
const char* GetStrokesColor(int strokes);  // StrokesLightColor below par, else StrokesDarkColor
void SetStrokesTextColor(Text* text, int strokes, bool onlySetLightColor);

// Draws the radar chart of a golfer's abilities. Its parameters are fields, not widgets: a field whose widget is
// missing throws, and the error is logged.
void DrawPolygon(const OrderedMap<ConfAbilityEnum, int>& abilityDic,
                 const Field<RegularPolygonDraw>& regularPolygonDraw, const Field<PropertyGraph>& propertyGraph);
}  // namespace UIUtil
