// The pictures of a drive file that passes many screens: each once, as soon as it stands still and nothing lies over
// it.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

class Album {
public:
    // After each frame. True while something poses: its picture comes with one of the next frames.
    bool Look(double frameSeconds);
    std::vector<std::string> Lacks() const;  // the game's screens that were not seen

private:
    void Keep(const std::string& screen);

    std::set<std::string> kept_ = Before();
    std::map<std::string, double> shown_;  // seconds, of those without a picture

    static std::set<std::string> Before();  // by the files that played on these saves before
};
