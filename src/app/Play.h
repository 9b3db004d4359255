// What all forms of playing share: the words that set up a run.
#pragma once

#include <string>

#include "app/CommandLine.h"

struct DrivePorts;

struct WindowSize {
    int width = 0, height = 0;
};

// Reads --size, --language, --seed, --data, --services and --offline, and holds for the run: what was shown goes with
// it. The data folder is the one named, else the player's own or, with `apart`, a new empty one that goes with this
// object.
class Setup {
public:
    Setup(const Arguments& arguments, bool apart);
    ~Setup();
    Setup(const Setup&) = delete;
    Setup& operator=(const Setup&) = delete;

    bool Sound() const { return fault_.empty(); }
    const std::string& Fault() const { return fault_; }  // a word that makes no sense
    WindowSize size;                                     // 0, 0: not asked for

private:
    std::string fault_, folder_;
};

// The file of partners in place of Config/Servers. False: `fault` says in one line what is wrong with it.
bool ReadSettings(const std::string& file, std::string& fault);

// Draws what is seen, and names each text that had to be cut short or leaves its card.
bool SavePicture(const std::string& file);
// Folder for pictures that nobody gave a place; beside the program.
std::string PictureFolder();
DrivePorts GamePorts(bool window, double frameSeconds = 1.0 / 60);  // how steps reach this program

// How often the time of a program passes in that of the machine, at most.
constexpr const char* kPaceWords = "--pace is a number from 1 to 100, for --headless and --serve";
constexpr bool IsPace(std::uint64_t pace) { return pace >= 1 && pace <= 100; }
