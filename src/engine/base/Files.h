// Reading and writing files. Tests can replace the disk by one in memory.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Missing: there is no such file. Any other error is Failed.
enum class FileState { Missing, Read, Failed };

class Disk {
public:
    virtual ~Disk() = default;
    virtual FileState Read(const std::string& path, std::string& bytes) = 0;
    // Creates or truncates the file and writes all bytes. With `flush` it also flushes them to the device.
    virtual bool Write(const std::string& path, std::string_view bytes, bool flush) = 0;
    // Appends to the file, or creates it, without flushing. Returns the file's new size, or -1 on an error.
    virtual std::int64_t Append(const std::string& path, std::string_view bytes) = 0;
    virtual bool Rename(const std::string& from, const std::string& to) = 0;
    virtual bool Delete(const std::string& path) = 0;  // true when the file is gone or never existed
    virtual bool Exists(const std::string& path) = 0;
    virtual std::vector<std::string> List(const std::string& folder) = 0;  // names of plain files, sorted
    virtual bool MakeFolder(const std::string& folder) = 0;
    virtual bool DeleteFolder(const std::string& folder) = 0;  // also deletes its content; true when the folder is gone
    virtual bool FlushFolder(const std::string& folder) = 0;
};

namespace Files {
Disk& TheDisk();
void UseDisk(std::shared_ptr<Disk> disk);  // null: back to the real disk
Disk& RealDisk();
// False: the real disk flushes nothing. For tests and simulated careers, whose saves may be lost in a power cut.
void SetFlushing(bool on);

std::optional<std::string> Read(const std::string& path);
// Writes a new file beside the old one, flushes it and renames it: a crash at any moment leaves one of them intact.
bool Replace(const std::string& path, std::string_view bytes);
// Appends without flushing, for records that may be lost in a power cut. A file that has reached `maxBytes` bytes is
// renamed to PATH.old.
void Append(const std::string& path, std::string_view bytes, std::int64_t maxBytes);
// Maps a file on the real disk into memory until the program ends. Changes there reach the file even if the program is
// killed. Creates the file, or cuts or extends it to `size` bytes; returns null when that fails.
char* Map(const std::string& path, std::size_t size);

// The folder for everything that the program saves. Don't keep the result: tests change the folder.
std::string DataFolder();
void SetDataFolder(const std::string& folder);
// Locks the folder until the program ends; false when another program holds it or it can't be written.
bool LockFolder(const std::string& folder);
}  // namespace Files
