// A new, empty data folder for a test. The preferences start empty, too. The destructor deletes the folder.
#pragma once

#include <cstdlib>
#include <string>

#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"
#include "engine/base/TemporaryFolder.h"

class TempFolder {
public:
    TempFolder() {
        if (folder_.Path().empty()) std::abort();
        Files::SetDataFolder(folder_.Path());
        Preferences::Reload();
    }
    ~TempFolder() {
        Preferences::Reload();  // drops changes that were not saved yet
        DiskQueue::Wait();      // otherwise a pending write could create the folder again
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    std::string operator/(const std::string& name) const { return folder_.Path() + "/" + name; }

private:
    TemporaryFolder folder_;
};
