/*
 * Update runs once a frame. It collects the open screens below the main canvas, counts how long
 * each one without a picture has been open, and saves those that are uncovered and have waited
 * long enough. Saved names go into savedScreens_ and into the list file, from which the next album
 * with the same data folder starts.
 */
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

std::string ListFilePath() { return Files::DataFolder() + "/album.txt"; }

// Finds the open screens, the lowest first.
void FindOpenScreens(const Node* node, Screens& openScreens) {
    if (!node->IsActive()) return;
    // The search ends at a screen, so a screen nested inside another one is not listed.
    if (const auto* screen = node->Get<IUIScreenController>()) return openScreens.push_back(screen);
    for (const Node* child : node->Children()) FindOpenScreens(child, openScreens);
}

// Returns whether a higher screen covers the middle of the window or is just opening.
bool IsCovered(const Screens& openScreens, Screens::const_iterator screen) {
    const auto& camera = Canvas::Camera();
    const Graphic* const top = Touches::HitTest({camera.Width() * 0.5f, camera.Height() * 0.5f});
    // The range after the topmost screen is empty, so that screen always counts as uncovered.
    return std::any_of(screen + 1, openScreens.end(), [&](const IUIScreenController* higherScreen) {
        return !higherScreen->IsVisible() || (top && top->GetNode()->IsChildOf(higherScreen->GetNode()));
    });
}
}  // namespace

std::set<std::string> ScreenshotAlbum::ReadSavedScreens() {
    std::set<std::string> screens;
    std::ifstream list(ListFilePath());
    // Names are separated by white space. Without a list file the loop ends at once and the set
    // stays empty.
    for (std::string screen; list >> screen;) screens.insert(screen);
    return screens;
}

bool ScreenshotAlbum::Update(double frameSeconds) {
    Screens openScreens;
    FindOpenScreens(Canvas::Main().GetNode(), openScreens);
    bool isWaiting = false;
    std::map<std::string, double> previousSeconds;
    // openSeconds_ starts empty in each frame and gets back only the screens that are still open.
    // A screen that closes therefore counts from zero when it opens again.
    std::swap(previousSeconds, openSeconds_);
    for (auto screen = openScreens.cbegin(); screen != openScreens.cend(); ++screen) {
        const std::string name((*screen)->ClassName());
        if (savedScreens_.contains(name)) continue;
        // Time also passes while a screen is covered. Two open screens of one class get the same
        // sum, not a double one, as previousSeconds is not changed by the addition.
        const double seconds = openSeconds_[name] = previousSeconds[name] + frameSeconds;
        if (IsCovered(openScreens, screen)) continue;
        if (seconds < ScreenPreviews::SecondsUntilPicture(name)) {
            isWaiting = true;
        } else {
            SaveScreen(name);
        }
    }
    return isWaiting;
}

void ScreenshotAlbum::SaveScreen(const std::string& screen) {
    const std::string folder = PictureFolder() + "/album";
    std::filesystem::create_directories(folder);
    if (!SaveScreenshot(folder + "/" + screen + ".png")) return;
    // The name is recorded only after the picture is written. After a failure the next frame tries
    // again, if the screen is still open and uncovered.
    savedScreens_.insert(screen);
    std::ofstream(ListFilePath(), std::ios::app) << screen << "\n";
}

std::vector<std::string> ScreenshotAlbum::MissingScreens() const {
    std::vector<std::string> missing;
    ScreenPreviews::ForEachScreen([&](const std::string& name, const auto&) {
        if (!savedScreens_.contains(name)) missing.push_back(name);
    });
    return missing;
}
