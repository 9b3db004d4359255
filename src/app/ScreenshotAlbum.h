// Saves one picture of each screen that drive files open, once its opening animation is over and no other screen covers
// it.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

class ScreenshotAlbum {
public:
    // Call it after each frame. Returns true while a visible screen still waits for its picture.
    bool Update(double frameSeconds);
    std::vector<std::string> MissingScreens() const;  // screens of the game without a picture

private:
    void SaveScreen(const std::string& screen);

    std::set<std::string> savedScreens_ = ReadSavedScreens();
    std::map<std::string, double> openSeconds_;  // seconds that each screen without a picture has been open

    // Returns the screens that earlier drive files with the same data folder have saved.
    static std::set<std::string> ReadSavedScreens();
};
