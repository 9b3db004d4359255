// Opens every screen of the game, then all of them again, and measures what that leaves in memory.
#include "HeadlessGame.h"
#include "Ratio.h"
#include "ui/common/ScreenPreviews.h"

int main() {
    int frames = 0;
    HeadlessGame game([&frames] {
        Frame();
        if (++frames % 30 == 0) Canvas::Camera().TakeScreenshot();
    });
    std::vector<std::string> screens;
    ScreenPreviews::ForEachScreen([&](const std::string& name, const auto&) { screens.push_back(name); });
    const auto look = [&game](const std::string& screen) {
        game.Do(("open " + screen).c_str());
        game.Do(("run " + std::to_string(ScreenPreviews::Seconds(screen))).c_str());
    };
    const auto atHome = [&] {
        look("NavigationUI");
        game.Do("run 40");  // frees backgrounds that no screen has shown for half a minute
        return ResidentMegabytes();
    };
    const auto tour = [&] {
        for (const std::string& screen : screens) look(screen);
        return atHome();
    };
    const double home = atHome(), once = tour();
    const bool slim = Judge("memory after a tour", once, "MB", "at the first home", home, 2);
    return Judge("... after a second one", tour(), "MB", "after the first", once, 1.05) && slim ? 0 : 1;
}
