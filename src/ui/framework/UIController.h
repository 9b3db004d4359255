// The one entry to all screens. A screen is named by its class; a forward declaration is enough:
//     class HelpTipsUI;  UIController::Instance().ShowPanel<HelpTipsUI>(properties);
#pragma once

#include "core/VantorSingleton.h"
#include "data/conf/ConfEnums.h"
#include "engine/base/TypeName.h"
#include "engine/canvas/Painter.h"
#include "ui/framework/UIFrame.h"

class InterfaceCamera;

class UIController final : public VantorSingleton<UIController> {
public:
    UISettings defaultUISettings;  // set before the first frame

    template <class T>
    std::string ShowPanel(const ScreenPropertiesPtr& screenProperties = nullptr) {
        return ShowPanel(std::string(TypeName<T>()), screenProperties);
    }
    std::string ShowPanel(const std::string& screenId, const ScreenPropertiesPtr& screenProperties = nullptr);
    template <class T>
    void OpenWindow(const ScreenPropertiesPtr& winProperties = nullptr) {
        OpenWindow(std::string(TypeName<T>()), winProperties);
    }
    void OpenWindow(const std::string& screenId, const ScreenPropertiesPtr& winProperties = nullptr);
    template <class T>
    void HidePanel(bool needOpenLastUI = false) {
        HidePanel(std::string(TypeName<T>()), needOpenLastUI);
    }
    void HidePanel(const std::string& screenId, bool needOpenLastUI = false);  // the flag has no effect
    template <class T>
    void CloseWindow() {
        CloseWindow(std::string(TypeName<T>()));
    }
    void CloseWindow(const std::string& screenId);
    void CloseAll();

    template <class T>
    bool IsPanelShow() const {
        return IsPanelShow(std::string(TypeName<T>()));
    }
    bool IsPanelShow(const std::string& screenId) const {  // open, and past its in-transition
        return frame_ && frame_->IsPanelOpen(screenId);
    }
    template <class T>
    bool IsWindowOpen() const {
        return frame_ && frame_->IsWindowOpen(std::string(TypeName<T>()));
    }
    template <class T>
    T* GetPanel() const {  // null, with a log line, when it was never shown
        return frame_ ? dynamic_cast<T*>(frame_->GetPanel(std::string(TypeName<T>()))) : nullptr;
    }
    UIFrame* Frame() const { return frame_.Get(); }
    InterfaceCamera& uiCamera() const;  // turns touch points into places of the interface

    // ── what some screens hand to each other ──
    // The career home's main block and Next button, and the last picture of the interface, for the wipe back to the
    // home. Whoever takes the picture clears it here.
    Ref<RectTransform> FitPanelMain, NextBtnMain;
    TexturePtr ScreenshotToMain;
    void SetClosePanelToMainAnim(RectTransform* fitPanelMain, RectTransform* nextBtnMain);
    Steps SetScreenShootToMainAminSafe();  // to be started on one of the caller's own components

    ConfCountryEnum selectCreateCountryId = ConfCountryEnum::US;
    std::set<int> chooseGiftUISelectIndexSet;

    void OnStart() override;  // makes the frame and shows the loading screen

private:
    Ref<UIFrame> frame_;
};

// Made once, in UIController.cpp.
extern template class VantorSingleton<UIController>;
