// What the pictures of three seasons leave in memory.
#include <unistd.h>

#include <fstream>

#include "PlayedGame.h"
#include "Ratio.h"

int main() {
    int frames = 0;
    PlayedGame game([&frames] {
        Frame();
        // The counter is raised before the test, so a picture is taken at calls 6, 12, 18 and so
        // on; the five calls between run a frame without one.
        if (++frames % 6 == 0) Canvas::Camera().TakePicture();
    });
    const double first = ResidentMegabytes();
    game.PressNext(110);
    return Judge("memory after three drawn seasons", ResidentMegabytes(), "MB", "at the first home", first, 1.3) ? 0
                                                                                                                 : 1;
}
