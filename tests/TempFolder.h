// A new, empty data folder for a test. The preferences start empty, too. The destructor deletes the folder.
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"

class TempFolder {
public:
    TempFolder() {
        std::string path = (std::filesystem::temp_directory_path() / "golfXXXXXX").string();
        if (!mkdtemp(path.data())) std::abort();
        path_ = path;
        Files::SetDataFolder(path_);
        Preferences::Reload();
    }
    ~TempFolder() {
        Preferences::Reload();  // drops changes that were not saved yet
        DiskQueue::Wait();      // otherwise a pending write could create the folder again
        std::filesystem::remove_all(path_);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    std::string operator/(const std::string& name) const { return path_ + "/" + name; }

private:
    std::string path_;
};
