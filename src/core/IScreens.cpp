#include "core/IScreens.h"

namespace {
class NoScreens final : public IScreens {
    void ShowPanel(const std::string&, const ScreenPropertiesPtr&) override {}
    void HidePanel(const std::string&) override {}
    void CloseAll() override {}
    bool IsPanelShow(const std::string&) override { return false; }
};

IScreens*& Current() {
    static NoScreens none;
    static IScreens* screens = &none;
    return screens;
}
}  // namespace

IScreens& TheScreens() { return *Current(); }
void SetScreens(IScreens* screens) { Current() = screens; }
