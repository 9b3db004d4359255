#include "ui/common/TabBar.h"

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "services/BuglyLogManager.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/framework/UIController.h"

void TabBar::Press(int tab) {
    const Tab& pressed = tabs_.at(tab);
    AudioManager::Instance().PlaySound(SoundId::MAIN_BTN_SWITCH);
    BuglyLogManager::LogButtonTrig(owner_, std::string("onClick") + pressed.screen);
    if (tab != selected_) Change(tab, true);
}

void TabBar::Open(int tab) {
    if (tab < 0 || tab >= static_cast<int>(tabs_.size())) return GolfDebug::LogError("OpenPanel panelName = ", tab);
    Change(tab, false);
}

void TabBar::Change(int tab, bool needAnim) {
    if (tabs_[selected_].button->IsSelect()) UIController::Instance().HidePanel(tabs_[selected_].screen);
    selected_ = tab;
    UIController::Instance().ShowPanel(tabs_[tab].screen, tabs_[tab].data ? tabs_[tab].data() : nullptr);
    LayOut(needAnim);
}

void TabBar::LayOut(bool needAnim) {
    const RectTransform* const bar = RectTransform::Of(tabs_[0].button->GetNode())->ParentRect();
    float left = -bar->Width() * bar->Pivot().x;
    lineTweens_.resize(tabs_.size());
    for (int i = 0; i < static_cast<int>(tabs_.size()); ++i) {
        NavigationBtnItem* const button = tabs_[i].button;
        const float width = i == selected_ ? SEL_BTN_WIDTH : UNSEL_BTN_WIDTH;
        const float inset = width * RectTransform::Of(button->GetNode())->Pivot().x;
        button->SetBtnXPos(left + inset, needAnim);
        button->SetSelect(i == selected_, needAnim);
        button->SetBtnWidth(width, needAnim);
        if (i < lines_.Count()) {
            const float x = left + 2 * inset + 2;
            lineTweens_[i].Kill();
            if (needAnim) {
                lineTweens_[i] = Motion::AnchoredX(lines_[i], x, 0.3f);
            } else {
                RectTransformExtensions::SetAnchoredPositionX(lines_[i], x);
            }
        }
        left += width;
    }
}
