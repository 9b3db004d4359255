#include "career/flow/CareerScreens.h"

namespace {
class NoScreens final : public ICareerScreens {
    void ShowHome() override {}
    bool CanPlayWipeToHome() override { return false; }
    void PlayWipeToHome() override {}
    void CloseWipeToRound() override {}
    void BlockInput(bool) override {}
};

ICareerScreens*& Current() {
    static NoScreens none;
    static ICareerScreens* screens = &none;
    return screens;
}
}  // namespace

ICareerScreens& CareerScreens() { return *Current(); }
void SetCareerScreens(ICareerScreens* screens) { Current() = screens; }
