#include "core/IScreens.h"

namespace {
class NoScreens final : public IScreens {
    void ShowPanel(const std::string&, const ScreenPropertiesPtr&) override {}
    void HidePanel(const std::string&) override {}
    void CloseAll() override {}
    bool IsPanelShow(const std::string&) override { return false; }
};

IScreens*& CurrentScreens() {
    static NoScreens none;
    static IScreens* screens = &none;
    return screens;
}
}  // namespace

IScreens& TheScreens() { return *CurrentScreens(); }
// Doesn't take ownership: the object must outlive its use here and must not be null, because
// TheScreens dereferences it.
void SetScreens(IScreens* screens) { CurrentScreens() = screens; }
