// Collects pictures for drive files that pass many screens: one of each screen, once its entrance is over and no other
// screen covers it.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

class Album {
public:
    // Call it after each frame. Returns true while a visible screen still waits for its picture.
    bool Look(double frameSeconds);
    std::vector<std::string> Lacks() const;  // screens of the game without a picture

private:
    void Keep(const std::string& screen);

    std::set<std::string> kept_ = Before();
    std::map<std::string, double> shown_;  // seconds that each screen without a picture has been open

    static std::set<std::string> Before();  // those kept by earlier drive files with the same data folder
};
