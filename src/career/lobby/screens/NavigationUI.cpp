#include "career/lobby/screens/NavigationUI.h"

#include "career/flow/HomeData.h"
#include "career/flow/SeasonData.h"
#include "career/progression/RedDotManager.h"
#include "core/ActionManager.h"
#include "facade/GameLogic.h"
#include "ui/common/UIUtil.h"

namespace {
template <class Data>
ScreenPropertiesPtr Fresh() {
    return std::make_shared<Data>();
}
}  // namespace

void NavigationUI::OnCreate() {
    bar_.emplace(
        "NavigationUI",
        std::vector<TabBar::Tab>{
            {userBtn.Get(), "UserUI", &Fresh<VOUserUIData>},
            {trainBtn.Get(), "TrainUI", &Fresh<VOTrainUIData>},
            {mainBtn.Get(), "MainUI", []() -> ScreenPropertiesPtr { return std::make_shared<VOMainUIData>(true); }},
            {dataBtn.Get(), "DataUI", &Fresh<VODataUIData>},
            {honorBtn.Get(), "HonorUI"},
        },
        line);
}

void NavigationUI::OnPropertiesSet() {
    // The data is kept for later showings. Resetting the index makes a showing without new data open the home again.
    bar_->Open(std::exchange(Properties().selIndex, NavigationUIProperties().selIndex));
    RefreshRedDot();
}

void NavigationUI::AddListeners() {
    for (int i = 0; i < static_cast<int>(bar_->Tabs().size()); ++i)
        On(bar_->Tabs()[i].button->selBtn->onClick, [this, i] { bar_->Press(i); });
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(ActionManager::Common::ResoucesChanged, [this] { RefreshRedDot(); });
    On(ActionManager::Common::GoodsChanged, [this] { RefreshRedDot(); });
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
