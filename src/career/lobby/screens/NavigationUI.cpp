#include "career/lobby/screens/NavigationUI.h"

#include "career/facade/GameLogic.h"
#include "career/flow/HomeData.h"
#include "career/flow/SeasonData.h"
#include "career/progression/RedDotManager.h"
#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "services/BuglyLogManager.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/common/UIUtil.h"

struct NavigationUI::Tab {
    const char* screen;
    Field<NavigationBtnItem> NavigationUI::*button;
    ScreenPropertiesPtr (*data)();
};

const std::array<NavigationUI::Tab, NavigationUI::kTabs> NavigationUI::kPages = {{
    {"UserUI", &NavigationUI::userBtn, []() -> ScreenPropertiesPtr { return std::make_shared<VOUserUIData>(); }},
    {"TrainUI", &NavigationUI::trainBtn, []() -> ScreenPropertiesPtr { return std::make_shared<VOTrainUIData>(); }},
    {"MainUI", &NavigationUI::mainBtn, []() -> ScreenPropertiesPtr { return std::make_shared<VOMainUIData>(true); }},
    {"DataUI", &NavigationUI::dataBtn, []() -> ScreenPropertiesPtr { return std::make_shared<VODataUIData>(); }},
    {"HonorUI", &NavigationUI::honorBtn, []() -> ScreenPropertiesPtr { return nullptr; }},
}};

NavigationBtnItem* NavigationUI::ButtonOf(PanelIndex tab) const {
    return this->*kPages.at(static_cast<int>(tab)).button;
}

void NavigationUI::OnPropertiesSet() {
    // The data stays for later showings; one without data leads to the home again.
    const int tab = std::exchange(Properties().selIndex, NavigationUIProperties().selIndex);
    ChangePanel(static_cast<PanelIndex>(tab), true);
    RefreshRedDot();
}

void NavigationUI::AddListeners() {
    for (int i = 0; i < kTabs; ++i) {
        const auto tab = static_cast<PanelIndex>(i);
        On(ButtonOf(tab)->selBtn->onClick, [this, tab] { OnClickTab(tab); });
    }
    On(ActionManager::Common::RefreshRedDot, [this] { RefreshRedDot(); });
    On(ActionManager::Common::ResoucesChanged, [this] { RefreshRedDot(); });
    On(ActionManager::Common::GoodsChanged, [this] { RefreshRedDot(); });
    On(ActionManager::Common::OnChangeLeague, [this] { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentUnlock, [this](const ConfTalent2*) { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentUpgrade, [this](const ConfTalent2*) { RefreshPersonalRedDot(); });
    On(ActionManager::TalentUI::OnTalentTabUnlock, [this] { RefreshPersonalRedDot(); });
}

void NavigationUI::OnClickTab(PanelIndex tab) {
    const char* const screen = kPages[static_cast<int>(tab)].screen;
    AudioManager::Instance().PlaySound(SoundId::MAIN_BTN_SWITCH);
    BuglyLogManager::LogButtonTrig("NavigationUI", std::string("onClick") + screen);
    if (UIUtil::IsThere(screen, UIUtil::Local(ButtonOf(tab)->key.Get()))) ChangePanel(tab, false);
}

void NavigationUI::ChangePanel(PanelIndex tab, bool isInit) {
    const int index = static_cast<int>(tab);
    if (index < 0 || index >= kTabs) return GolfDebug::LogError("OpenPanel panelName = ", index);
    if (!isInit && tab == selPanelIndex_) return;
    if (ButtonOf(selPanelIndex_)->IsSelect()) {
        UIController::Instance().HidePanel(kPages[static_cast<int>(selPanelIndex_)].screen);
    }
    selPanelIndex_ = tab;
    UIController::Instance().ShowPanel(kPages[index].screen, kPages[index].data());
    ChangeBtnState(tab, !isInit);
}

// The buttons lie edge to edge; the open one is wider.
void NavigationUI::ChangeBtnState(PanelIndex selected, bool needAnim) {
    const RectTransform* const bar = RectTransform::Of(userBtn->GetNode())->ParentRect();
    float left = -bar->Width() * bar->Pivot().x;
    for (int i = 0; i < kTabs; ++i) {
        NavigationBtnItem* const button = ButtonOf(static_cast<PanelIndex>(i));
        const bool isSelect = i == static_cast<int>(selected);
        const float width = isSelect ? SEL_BTN_WIDTH : UNSEL_BTN_WIDTH;
        const float inset = width * RectTransform::Of(button->GetNode())->Pivot().x;
        button->SetBtnXPos(left + inset, needAnim);
        button->SetSelect(isSelect, needAnim);
        button->SetBtnWidth(width, needAnim);
        if (i < line.Count()) {
            const float x = left + 2 * inset + 2;
            lineTweens_[i].Kill();
            if (needAnim) {
                lineTweens_[i] = Motion::AnchoredX(line[i], x, 0.3f);
            } else {
                RectTransformExtensions::SetAnchoredPositionX(line[i], x);
            }
        }
        left += width;
    }
}

void NavigationUI::RefreshRedDot() {
    trainRedDot->SetActive(UIController::Instance().Exists("TrainUI") && GameLogic::Train().IsNeedTrainSpecialRedDot());
    RefreshPersonalRedDot();
}

void NavigationUI::RefreshPersonalRedDot() {
    userRedDot->SetActive(UIController::Instance().Exists("TalentPad") &&
                          RedDotManager::Instance().IsPersonalHaveRedDot());
}
