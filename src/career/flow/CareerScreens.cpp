/*
 * Keeps the one pointer through which the career reaches its screens, initially set to an object
 * that does nothing.
 */
#include "career/flow/CareerScreens.h"

namespace {
class NoScreens final : public ICareerScreens {
    void ShowHome() override {}
    bool CanPlayWipeToHome() override { return false; }
    void PlayWipeToHome() override {}
    void EndWipeToRound() override {}
    void BlockInput(bool) override {}
};

ICareerScreens*& CurrentScreens() {
    static NoScreens none;
    static ICareerScreens* screens = &none;
    return screens;
}
}  // namespace

ICareerScreens& CareerScreens() { return *CurrentScreens(); }
// The object is not owned and must outlive its use; null is not allowed.
void SetCareerScreens(ICareerScreens* screens) { CurrentScreens() = screens; }
