#include "career/flow/CareerScreens.h"

namespace {
class NoScreens final : public ICareerScreens {
    bool ShowPanel(const std::string&, const ScreenPropertiesPtr&) override { return false; }
    void HidePanel(const std::string&) override {}
    void CloseAll() override {}
    void ShowHome() override {}
    bool CanWipeHome() override { return false; }
    void WipeHome() override {}
    void CloseWipe() override {}
    void BlockInput(bool) override {}
};

ICareerScreens*& TheScreens() {
    static NoScreens none;
    static ICareerScreens* screens = &none;
    return screens;
}
}  // namespace

ICareerScreens& CareerScreens() { return *TheScreens(); }
void SetCareerScreens(ICareerScreens* screens) { TheScreens() = screens; }
