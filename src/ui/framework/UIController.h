// Opens and closes all screens. A screen is named by its class, of which a forward declaration is enough:
//     class HelpTipsUI;  UIController::Instance().ShowPanel<HelpTipsUI>(properties);
#pragma once

#include "core/VantorSingleton.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/base/TypeName.h"
#include "engine/canvas/Sprites.h"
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
    void HidePanel(const std::string& screenId, bool needOpenLastUI = false);  // `needOpenLastUI` has no effect
    template <class T>
    void CloseWindow() {
        CloseWindow(std::string(TypeName<T>()));
    }
    void CloseWindow(const std::string& screenId);
    void CloseAll();

    // True from the end of the panel's in-transition to the end of its out-transition.
    template <class T>
    bool IsPanelShow() const {
        return IsPanelShow(std::string(TypeName<T>()));
    }
    bool IsPanelShow(const std::string& screenId) const { return frame_ && frame_->IsPanelOpen(screenId); }
    template <class T>
    bool IsWindowOpen() const {
        return frame_ && frame_->IsWindowOpen(std::string(TypeName<T>()));
    }
    template <class T>
    T* GetPanel() const {  // null, with an error in the log, when it was never shown
        return frame_ ? dynamic_cast<T*>(frame_->GetPanel(std::string(TypeName<T>()))) : nullptr;
    }
    UIFrame* Frame() const { return frame_.Get(); }
    InterfaceCamera& uiCamera() const;  // converts touch positions to positions in the interface

    // ── data that screens share ──
    // For the wipe back to the career's home page: the page's main block and Next button, and a screenshot of the old
    // screen. Other wipes use the screenshot, too. The code that uses it sets it to null here.
    Ref<RectTransform> FitPanelMain, NextBtnMain;
    TexturePtr ScreenshotToMain;
    void SetClosePanelToMainAnim(RectTransform* fitPanelMain, RectTransform* nextBtnMain);
    // Takes ScreenshotToMain at the end of the frame. Start this coroutine on a component that stays active until then.
    Coroutine SetScreenShootToMainAminSafe();

    ConfCountryEnum selectCreateCountryId = {};  // the country that is selected in CreateUI
    std::set<int> chooseGiftUISelectIndexSet;

    void OnStart() override;  // creates the frame and shows its first screen

private:
    Ref<UIFrame> frame_;
};

// Instantiated once, in UIController.cpp.
extern template class VantorSingleton<UIController>;
