#include "engine/base/TemporaryFolder.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

namespace fs = std::filesystem;

namespace {
constexpr const char* kMemoryFolder = "/dev/shm";

// A folder gets this ending only while its program holds the lock, which the system frees when the program ends. So a
// folder with this ending and without a lock is abandoned.
constexpr const char *kPrefix = "puttora-", *kLockedEnding = ".locked";

// Returns -1 if another program has locked the folder. Programs that this one starts keep the lock, too: hence no
// O_CLOEXEC.
int OpenAndLock(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_NOFOLLOW);
    if (file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0) return file;
    close(file);
    return -1;
}

void DeleteAbandonedFolders(const std::string& parent) {
    std::error_code error, ignored;
    for (fs::directory_iterator entry(parent, error), end; !error && entry != end; entry.increment(error)) {
        const std::string name = entry->path().filename().string();
        if (!name.starts_with(kPrefix) || !name.ends_with(kLockedEnding)) continue;
        const int lock = OpenAndLock(entry->path().string());
        if (lock < 0) continue;
        fs::remove_all(entry->path(), ignored);
        close(lock);
    }
}
}  // namespace

TemporaryFolder::TemporaryFolder(Storage storage) {
    std::error_code error;
    const std::string diskFolder = fs::temp_directory_path(error).string();
    DeleteAbandonedFolders(kMemoryFolder);
    DeleteAbandonedFolders(diskFolder);
    if (storage == Storage::Disk || !Create(kMemoryFolder)) Create(diskFolder);
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    if (!path_.empty()) fs::remove_all(path_, ignored);
    if (lock_ >= 0) close(lock_);
}

bool TemporaryFolder::Create(const std::string& parent) {
    std::string path = parent + "/" + kPrefix + "XXXXXX";
    if (parent.empty() || !mkdtemp(path.data())) return false;
    path_ = path;
    lock_ = OpenAndLock(path);
    if (lock_ >= 0 && rename(path.c_str(), (path + kLockedEnding).c_str()) == 0) path_ += kLockedEnding;
    return true;
}
