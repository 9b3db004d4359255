/*
 * Takes one picture of each screen while a drive file runs. In each frame, Look finds the open
 * screens, adds to their time and passes those that are uncovered and have been open long enough
 * to Keep. Keep saves the picture and appends the name to album.txt, from which Before fills the
 * set of finished screens in the next run.
 */
#include "app/Album.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "app/Play.h"
#include "engine/base/Files.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Touch.h"
#include "ui/common/Samples.h"
#include "ui/framework/Screen.h"

namespace {
using Screens = std::vector<const IUIScreenController*>;

// The list decides what is finished, not the pictures: deleting only a picture doesn't bring it
// back.
std::string ListFile() { return Files::DataFolder() + "/album.txt"; }

// Finds the open screens, the lowest first.
void FindScreens(const Node* node, Screens& found) {
    if (!node->Active()) return;
    // The search stops at a screen, so screens nested inside it are not found.
    if (const auto* screen = node->Get<IUIScreenController>()) return found.push_back(screen);
    for (const Node* child : node->Children()) FindScreens(child, found);
}

// Whether a higher screen covers the middle of the window, or is just opening.
bool IsCovered(const Screens& shown, Screens::const_iterator screen) {
    const auto& camera = Canvas::Camera();
    const Graphic* const top = Touches::Hit({camera.Width() * 0.5f, camera.Height() * 0.5f});
    return std::any_of(screen + 1, shown.end(), [&](const IUIScreenController* above) {
        // A higher screen that is visible counts only if the topmost graphic at the middle belongs
        // to it, so a small one at the edge covers nothing.
        return !above->IsVisible() || (top && top->GetNode()->IsBelow(above->GetNode()));
    });
}
}  // namespace

std::set<std::string> Album::Before() {
    std::set<std::string> before;
    std::ifstream list(ListFile());
    for (std::string screen; list >> screen;) before.insert(screen);
    return before;
}

bool Album::Look(double frameSeconds) {
    Screens shown;
    FindScreens(Canvas::Main().GetNode(), shown);
    bool poses = false;
    std::map<std::string, double> before;
    // shown_ is rebuilt from the screens open now. A screen that closes drops out and starts again
    // from 0 when it reopens.
    std::swap(before, shown_);
    for (auto screen = shown.cbegin(); screen != shown.cend(); ++screen) {
        const std::string name((*screen)->ClassName());
        if (kept_.contains(name)) continue;
        const double seconds = shown_[name] = before[name] + frameSeconds;
        // Time goes on under a cover, but a covered screen doesn't make the caller wait.
        if (IsCovered(shown, screen)) continue;
        if (seconds < Samples::Seconds(name)) {
            poses = true;
        } else {
            Keep(name);
        }
    }
    return poses;
}

void Album::Keep(const std::string& screen) {
    const std::string folder = PictureFolder() + "/album";
    std::filesystem::create_directories(folder);
    // Without a saved picture the name stays out of both lists, so the next frame tries again.
    if (!SavePicture(folder + "/" + screen + ".png")) return;
    kept_.insert(screen);
    std::ofstream(ListFile(), std::ios::app) << screen << "\n";
}

std::vector<std::string> Album::Lacks() const {
    std::vector<std::string> lacks;
    Samples::EachScreen([&](const std::string& name, const auto&) {
        if (!kept_.contains(name)) lacks.push_back(name);
    });
    return lacks;
}
