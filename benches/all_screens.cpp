// Opens every screen of the game, then all of them again, and measures what that leaves in memory.
#include "HeadlessGame.h"
#include "Ratio.h"
#include "ui/common/ScreenPreviews.h"

int main() {
    int frames = 0;
    HeadlessGame game([&frames] {
        RunFrame();
        if (++frames % 30 == 0) Canvas::Camera().TakeScreenshot();
    });
    std::vector<std::string> screens;
    ScreenPreviews::ForEachScreen([&](const std::string& name, const auto&) { screens.push_back(name); });
    const auto openScreen = [&game](const std::string& screen) {
        game.Do(("open " + screen).c_str());
        game.Do(("run " + std::to_string(ScreenPreviews::SecondsUntilPicture(screen))).c_str());
    };
    const auto atHome = [&] {
        openScreen("NavigationUI");
        game.Do("run 40");  // frees backgrounds that no screen has shown for half a minute
        return ResidentMegabytes();
    };
    const auto openAllScreens = [&] {
        for (const std::string& screen : screens) openScreen(screen);
        return atHome();
    };
    const double home = atHome(), afterFirstTour = openAllScreens();
    const bool isSmall = CheckRatio("memory after a tour", afterFirstTour, "MB", "at the first home", home, 2);
    return CheckRatio("... after a second one", openAllScreens(), "MB", "after the first", afterFirstTour, 1.05) &&
                   isSmall
               ? 0
               : 1;
}
