/*
 * Switches between the pages of a tab bar. A press and Open both lead to SwitchTo, which hides the
 * page being left, shows the new one and lays out the whole bar again, because a wider tab shifts
 * those after it.
 */
#include "ui/common/TabBar.h"

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Motion.h"
#include "services/BuglyLogManager.h"
#include "ui/common/RectTransformExtensions.h"
#include "ui/framework/UIController.h"

void TabBar::OnTabPressed(int tab) {
    const Tab& pressedTab = tabs_.at(tab);
    AudioManager::Instance().PlaySound(SoundId::MAIN_BTN_SWITCH);
    BuglyLogManager::LogButtonTrig(logName_, std::string("onClick") + pressedTab.screen);
    if (tab != selectedTab_) SwitchTo(tab, true);
}

void TabBar::Open(int tab) {
    if (tab < 0 || tab >= static_cast<int>(tabs_.size())) return GolfDebug::LogError("OpenPanel panelName = ", tab);
    SwitchTo(tab, false);
}

void TabBar::SwitchTo(int tab, bool needAnim) {
    // Before the first page is opened, selectedTab_ is 0 but no button has been selected by LayOut
    // yet, so there is no page to hide.
    if (tabs_[selectedTab_].button->IsSelect()) UIController::Instance().HidePanel(tabs_[selectedTab_].screen);
    selectedTab_ = tab;
    UIController::Instance().ShowPanel(tabs_[tab].screen,
                                       tabs_[tab].makeProperties ? tabs_[tab].makeProperties() : nullptr);
    LayOut(needAnim);
}

void TabBar::LayOut(bool needAnim) {
    const RectTransform* const bar = RectTransform::Of(tabs_[0].button->GetNode())->ParentRect();
    float left = -bar->Width() * bar->Pivot().x;
    lineTweens_.resize(tabs_.size());
    for (int i = 0; i < static_cast<int>(tabs_.size()); ++i) {
        NavigationBtnItem* const button = tabs_[i].button;
        const float width = i == selectedTab_ ? SEL_BTN_WIDTH : UNSEL_BTN_WIDTH;
        const float pivotOffset = width * RectTransform::Of(button->GetNode())->Pivot().x;
        button->SetBtnXPos(left + pivotOffset, needAnim);
        button->SetSelect(i == selectedTab_, needAnim);
        button->SetBtnWidth(width, needAnim);
        if (i < lines_.Count()) {
            // With a centred pivot, 2 * pivotOffset is the tab's width. In a centred bar 460 wide,
            // a selected first tab starts at -230 and is placed at -130, its line at -28, and the
            // next tab starts at -30.
            const float x = left + 2 * pivotOffset + 2;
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
