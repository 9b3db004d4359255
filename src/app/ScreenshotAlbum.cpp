#include "app/ScreenshotAlbum.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "app/Play.h"
#include "engine/base/Files.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Touch.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/Screen.h"

namespace {
using Screens = std::vector<const IUIScreenController*>;

std::string ListFile() { return Files::DataFolder() + "/album.txt"; }

// Finds the open screens, the lowest first.
void FindOpenScreens(const Node* node, Screens& found) {
    if (!node->Active()) return;
    if (const auto* screen = node->Get<IUIScreenController>()) return found.push_back(screen);
    for (const Node* child : node->Children()) FindOpenScreens(child, found);
}

// Returns whether a higher screen covers the middle of the window or is just opening.
bool IsCovered(const Screens& shown, Screens::const_iterator screen) {
    const auto& camera = Canvas::Camera();
    const Graphic* const top = Touches::Hit({camera.Width() * 0.5f, camera.Height() * 0.5f});
    return std::any_of(screen + 1, shown.end(), [&](const IUIScreenController* above) {
        return !above->IsVisible() || (top && top->GetNode()->IsChildOf(above->GetNode()));
    });
}
}  // namespace

std::set<std::string> ScreenshotAlbum::ReadSavedScreens() {
    std::set<std::string> before;
    std::ifstream list(ListFile());
    for (std::string screen; list >> screen;) before.insert(screen);
    return before;
}

bool ScreenshotAlbum::Update(double frameSeconds) {
    Screens shown;
    FindOpenScreens(Canvas::Main().GetNode(), shown);
    bool poses = false;
    std::map<std::string, double> before;
    std::swap(before, shown_);
    for (auto screen = shown.cbegin(); screen != shown.cend(); ++screen) {
        const std::string name((*screen)->ClassName());
        if (savedScreens_.contains(name)) continue;
        const double seconds = shown_[name] = before[name] + frameSeconds;
        if (IsCovered(shown, screen)) continue;
        if (seconds < ScreenPreviews::Seconds(name)) {
            poses = true;
        } else {
            SaveScreen(name);
        }
    }
    return poses;
}

void ScreenshotAlbum::SaveScreen(const std::string& screen) {
    const std::string folder = PictureFolder() + "/album";
    std::filesystem::create_directories(folder);
    if (!SaveScreenshot(folder + "/" + screen + ".png")) return;
    savedScreens_.insert(screen);
    std::ofstream(ListFile(), std::ios::app) << screen << "\n";
}

std::vector<std::string> ScreenshotAlbum::MissingScreens() const {
    std::vector<std::string> lacks;
    ScreenPreviews::ForEachScreen([&](const std::string& name, const auto&) {
        if (!savedScreens_.contains(name)) lacks.push_back(name);
    });
    return lacks;
}
