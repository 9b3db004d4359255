// How much memory three seasons with drawn frames leave behind.
#include <unistd.h>

#include <fstream>

#include "HeadlessGame.h"
#include "Ratio.h"

int main() {
    int frames = 0;
    HeadlessGame game([&frames] {
        RunFrame();
        if (++frames % 6 == 0) Canvas::Camera().TakeScreenshot();
    });
    const auto atRest = [&game] {
        game.Do("run 40");  // frees backgrounds that no screen has shown for half a minute
        return ResidentMegabytes();
    };
    const double first = atRest();
    game.PressNextButton(110);
    return CheckRatio("memory after three drawn seasons", atRest(), "MB", "at the first home", first, 1.3) ? 0 : 1;
}
