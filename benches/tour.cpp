// Opens every screen of the game, then all of them again, and measures what that leaves in memory.
#include "PlayedGame.h"
#include "Ratio.h"
#include "ui/common/Samples.h"

int main() {
    int frames = 0;
    PlayedGame game([&frames] {
        Frame();
        if (++frames % 30 == 0) Canvas::Camera().TakePicture();
    });
    std::vector<std::string> screens;
    Samples::EachScreen([&](const std::string& name, const auto&) { screens.push_back(name); });
    const auto look = [&game](const std::string& screen) {
        game.Do(("open " + screen).c_str());
        game.Do(("run " + std::to_string(Samples::Seconds(screen))).c_str());
    };
    const auto atHome = [&] {
        look("NavigationUI");
        game.Do("run 40");  // drawn frames drop the textures of other screens after half a minute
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
