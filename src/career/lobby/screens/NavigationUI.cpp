/*
 * Runs the career's tab bar and its two red dots. OnCreate builds the bar, which the other methods
 * dereference unchecked, so it has to run first. View data choose the tab that opens, and later
 * presses pass a tab's index to the same bar. Game events then recompute the dots.
 */
#include "career/lobby/screens/NavigationUI.h"

#include "career/flow/HomeData.h"
#include "career/flow/SeasonData.h"
#include "career/progression/RedDotManager.h"
#include "core/ActionManager.h"
#include "facade/Training.h"
#include "ui/common/UIUtil.h"

namespace {
// Gives factories for different data types one common signature, so that they fit into the same
// list of tabs.
template <class Data>
ScreenPropertiesPtr MakeViewData() {
    return std::make_shared<Data>();
}
}  // namespace

void NavigationUI::OnCreate() {
    // The order must match PanelIndex and selIndex: the default 2 picks the third entry, MainUI.
    // That entry needs a lambda because its data take a constructor argument.
    bar_.emplace(
        "NavigationUI",
        std::vector<TabBar::Tab>{
            {userBtn.Get(), "UserUI", &MakeViewData<VOUserUIData>},
            {trainBtn.Get(), "TrainUI", &MakeViewData<VOTrainUIData>},
            {mainBtn.Get(), "MainUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOMainUIData>(true); }},
            {dataBtn.Get(), "DataUI", &MakeViewData<VODataUIData>},
            {honorBtn.Get(), "HonorUI"},
        },
        line);
}

void NavigationUI::OnPropertiesSet() {
    // Resets the index after use, because the data are kept: if the bar is shown again without new data, it opens the
    // home page.
    bar_->Open(std::exchange(Properties().selIndex, NavigationUIProperties().selIndex));
    RefreshRedDot();
}

void NavigationUI::AddListeners() {
    // `i` is captured by value, as the loop variable is gone when a press arrives.
    for (int i = 0; i < static_cast<int>(bar_->Tabs().size()); ++i)
        On(bar_->Tabs()[i].button->selBtn->onClick, [this, i] { bar_->OnTabPressed(i); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(ActionManager::Common::ResoucesChanged, [this] { RefreshRedDot(); });
    On(ActionManager::Common::GoodsChanged, [this] { RefreshRedDot(); });
    // League and talent events recompute only the personal dot and skip the training check.
    On(ActionManager::Common::OnChangeLeague, [this] { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentUnlock, [this](const ConfTalent2*) { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentUpgrade, [this](const ConfTalent2*) { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentTabUnlock, [this] { RefreshPersonalRedDot(); });
}

void NavigationUI::RefreshRedDot() {
    trainRedDot->SetActive(GameLogic::Train().IsNeedTrainSpecialRedDot());
    RefreshPersonalRedDot();
}

void NavigationUI::RefreshPersonalRedDot() { userRedDot->SetActive(RedDotManager::Instance().IsPersonalHaveRedDot()); }
