// A new, empty folder for this program and those that it starts. The destructor deletes it. If the program is killed
// first, the next program that creates such a folder does.
#pragma once

#include <string>

class TemporaryFolder {
public:
    enum class Storage { Disk, Memory };

    explicit TemporaryFolder(Storage storage = Storage::Disk);  // on the disk, too, where the system offers no memory
    ~TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::string& Path() const { return path_; }  // empty if the folder could not be created

private:
    bool Create(const std::string& parent);

    std::string path_;
    int lock_ = -1;
};
