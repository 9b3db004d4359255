// Files and the only calls to the operating system for them. A test can put a disk in memory in their place.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class FileState { Missing, Read, Failed };  // only "no such file" is Missing

class Disk {
public:
    virtual ~Disk() = default;
    virtual FileState Read(const std::string& path, std::string& bytes) = 0;
    // Creates or cuts the file, writes all bytes and flushes them to the device when `sync`.
    virtual bool Write(const std::string& path, std::string_view bytes, bool sync) = 0;
    // Adds to the end of the file, made when there is none, without waiting for the device. The size it has then, or
    // -1.
    virtual std::int64_t Append(const std::string& path, std::string_view bytes) = 0;
    virtual bool Rename(const std::string& from, const std::string& to) = 0;
    virtual bool Delete(const std::string& path) = 0;  // true when the file is gone, also when it never was
    virtual bool Exists(const std::string& path) = 0;
    virtual std::vector<std::string> List(const std::string& folder) = 0;  // names of plain files, sorted
    virtual bool MakeFolder(const std::string& folder) = 0;
    virtual bool DeleteFolder(const std::string& folder) = 0;  // with everything in it; true when it is gone
    virtual bool SyncFolder(const std::string& folder) = 0;
};

namespace Files {
Disk& TheDisk();
void UseDisk(std::shared_ptr<Disk> disk);  // null: the real one again
Disk& RealDisk();
// Off, the real disk flushes nothing: for runs that play many careers and keep none.
void SetSync(bool on);

std::optional<std::string> Read(const std::string& path);
// Writes beside the target, flushes, renames: a stop in between leaves the old file whole.
bool Replace(const std::string& path, std::string_view bytes);
// For records that may be lost in a power cut. A file that has grown to `most` bytes becomes NAME.old.
void Append(const std::string& path, std::string_view bytes, std::int64_t most);
// The first bytes of a file as memory, for the rest of the program: what is written there is in the file, also after
// the hardest end of the program. Null when the real disk has no such place; the file comes into being.
char* Map(const std::string& path, std::size_t size);

// The folder for everything the program keeps. Asked for anew at each use, since tests change it.
std::string DataFolder();
void SetDataFolder(const std::string& folder);
// Locks the folder until the program ends; false when another program holds it.
bool LockFolder(const std::string& folder);
}  // namespace Files
