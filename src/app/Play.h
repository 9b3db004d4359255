// Shared by the commands that open the game: the options that set up a run, screenshots, and the functions that drive
// files use.
#pragma once

#include <optional>
#include <string>

#include "app/CommandLine.h"
#include "engine/base/TemporaryFolder.h"

struct DriveCallbacks;

struct WindowSize {
    int width = 0, height = 0;
};

// Reads --size, and applies --language, --seed, --data, --services and --offline. Keep it until the run ends: its
// destructor removes everything that was shown. The data folder is that of --data; without it, the player's own, or
// with `useTemporaryData` a temporary one, which is deleted with this object.
class GameSetup {
public:
    GameSetup(const Arguments& arguments, bool useTemporaryData);
    ~GameSetup();
    GameSetup(const GameSetup&) = delete;
    GameSetup& operator=(const GameSetup&) = delete;

    bool IsValid() const { return error_.empty(); }
    const std::string& ErrorMessage() const { return error_; }  // describes the wrong option
    WindowSize windowSize;                                      // 0, 0: not given

private:
    std::string error_;
    std::optional<TemporaryFolder> temporaryFolder_;
};

// Saves a picture of what is shown, and prints what is wrong with its texts (FindUnreadableTexts).
bool SaveScreenshot(const std::string& file);
// The folder for the logs of drive files, and for pictures whose step names no other folder: `pictures`, next to the
// assets.
std::string PictureFolder();
// Connects drive files with this program. `hasWindow`: whether it has one.
DriveCallbacks MakeDriveCallbacks(bool hasWindow, double frameSeconds = 1.0 / 60);

// A pace is how many times faster than real time a program may run.
constexpr const char* kPaceError =
    "--pace needs a whole number from 1 to 100, and works only with --headless or --serve.";
constexpr bool IsValidPace(std::uint64_t pace) { return pace >= 1 && pace <= 100; }
