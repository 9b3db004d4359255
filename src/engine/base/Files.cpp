/*
 * Reads and writes files through a replaceable Disk and keeps saved files whole across crashes and
 * single flipped bits. Files::Read, Append and Replace go to TheDisk, while Map and LockFolder
 * work on the real disk, whichever disk is set. Replace is the path for saves: it has the bytes
 * written with checksums and flushed under a second name, then renames that file.
 * MachineDisk::Read later compares what it reads with these checksums. StorageState holds the
 * chosen disk, the data folder and the locks under one mutex.
 */
#include "engine/base/Files.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <sys/xattr.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <mutex>

#include "engine/base/Log.h"

namespace {
// Switches off fsync for files and folders alike. Checksums are still written.
std::atomic<bool> isFlushing = true;

// Repeats a call that a signal interrupted.
template <class Call>
auto RetryInterrupted(Call call) {
    decltype(call()) result;
    do result = call();
    while (result == -1 && errno == EINTR);
    return result;
}

bool WriteBytes(int file, std::string_view bytes) {
    // write may take fewer bytes than it was given: if it takes 4 of 10, the next round offers the
    // other 6. A count of 0 is a failure, or the loop might never end.
    while (!bytes.empty()) {
        const ssize_t count = RetryInterrupted([&] { return write(file, bytes.data(), bytes.size()); });
        if (count <= 0) return false;
        bytes.remove_prefix(count);
    }
    return true;
}

// Checksums of a file's bytes when they were written, used to repair a flipped bit. They are an extended attribute of
// the file, which survives a rename and leaves the format alone. On disks without such attributes nothing is repaired.
// The attribute also survives when somebody edits the file or copies another one over it. That is why it contains the
// time of the last change: an edit changes this time, a flipped bit doesn't.
struct Checksums {
    // Stored in the attribute byte for byte, 4 + 4 + 8 + 8 + 8 = 32 bytes. If the struct gets
    // another size, Read ignores the attributes already on the disk.
    std::uint32_t crc = 0, adler = 0;
    std::uint64_t size = 0;
    std::int64_t seconds = 0, nanoseconds = 0;  // time of the file's last change
    bool operator==(const Checksums&) const = default;
};
constexpr const char* kChecksumAttribute = "user.sums";

// The time comes from the open file, so a writer must call this after its last write.
Checksums ComputeChecksums(std::string_view bytes, int file) {
    const auto* const data = reinterpret_cast<const Bytef*>(bytes.data());
    struct stat status{};
    fstat(file, &status);
    return {static_cast<std::uint32_t>(crc32_z(0, data, bytes.size())),
            static_cast<std::uint32_t>(adler32_z(1, data, bytes.size())), bytes.size(), status.st_mtim.tv_sec,
            status.st_mtim.tv_nsec};
}

// Repairs a single flipped bit. Such a bit changes the CRC by a value that depends only on its distance from the end of
// the file: `lastBitChange` for the last bit, and one more step of the CRC register for each bit before it.
void RepairFlippedBit(std::string& bytes, const Checksums& written, int file, const std::string& path) {
    const Checksums now = ComputeChecksums(bytes, file);
    if (now == written) return;
    constexpr std::uint32_t lastBitChange = 0xEDB88320;
    std::uint32_t change = lastBitChange;
    std::size_t bit = bytes.size() * 8;
    // Walks from the last bit to the first until the change fits the difference of the two CRCs.
    // In a file of 3 bytes, a fit at once leaves `bit` at 24.
    for (; bit > 0 && change != (now.crc ^ written.crc); --bit) change = change >> 1 ^ (change & 1 ? lastBitChange : 0);
    // Zero means that no single bit explains the difference. Otherwise the decrement turns the
    // count into an index: 24 becomes 23, the highest bit of byte 2.
    if (bit-- == 0) return;
    const auto flip = [&] { bytes[bit / 8] = static_cast<char>(bytes[bit / 8] ^ 1 << bit % 8); };
    flip();
    // Compares everything, also the time: an edited file fails here even if its CRC happens to
    // fit. The second flip then undoes the first.
    if (ComputeChecksums(bytes, file) != written) return flip();
    Log::Warning("A flipped bit was put right in " + path);
}

class MachineDisk : public Disk {
public:
    FileState Read(const std::string& path, std::string& bytes) override {
        bytes.clear();
        const int file = RetryInterrupted([&] { return open(path.c_str(), O_RDONLY | O_CLOEXEC); });
        // ENOTDIR means that a part of the path is a plain file, so nothing can exist below it.
        if (file < 0) return errno == ENOENT || errno == ENOTDIR ? FileState::Missing : FileState::Failed;
        struct stat status{};
        // Only saves reallocations. The loop below reads to the end, whatever size was reported.
        if (fstat(file, &status) == 0 && S_ISREG(status.st_mode)) bytes.reserve(status.st_size);
        char block[65536];
        ssize_t count = 0;
        while ((count = RetryInterrupted([&] { return read(file, block, sizeof block); })) > 0)
            bytes.append(block, count);
        Checksums written;
        // Only a file read to its end is checked. The repair changes `bytes` and not the file, so
        // a later read has to repair it again.
        if (count == 0 && fgetxattr(file, kChecksumAttribute, &written, sizeof written) == sizeof written)
            RepairFlippedBit(bytes, written, file, path);
        close(file);
        // After a failure, `bytes` may hold the part that was read so far.
        return count < 0 ? FileState::Failed : FileState::Read;
    }

    bool Write(const std::string& path, std::string_view bytes, bool flush) override {
        const int file =
            RetryInterrupted([&] { return open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644); });
        if (file < 0) return false;
        bool isWritten = WriteBytes(file, bytes);
        const Checksums sums = flush ? ComputeChecksums(bytes, file) : Checksums();
        // Truncating a file keeps its attributes, so checksums of the former content must go when
        // no new ones are stored.
        if (!flush || fsetxattr(file, kChecksumAttribute, &sums, sizeof sums, 0) != 0)
            fremovexattr(file, kChecksumAttribute);
        // Comes after the attribute, so that the flush covers the checksums too.
        if (isWritten && flush && isFlushing) isWritten = RetryInterrupted([&] { return fsync(file); }) == 0;
        // close stands first so that it runs even after a failed write; it can also report a late
        // write error.
        return close(file) == 0 && isWritten;
    }

    std::int64_t Append(const std::string& path, std::string_view bytes) override {
        const int file =
            RetryInterrupted([&] { return open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644); });
        if (file < 0) return -1;
        const std::int64_t size = WriteBytes(file, bytes) ? lseek(file, 0, SEEK_END) : -1;
        close(file);
        return size;
    }

    bool Rename(const std::string& from, const std::string& to) override {
        return std::rename(from.c_str(), to.c_str()) == 0;
    }

    // A missing file counts as success, so that Delete can be called without asking Exists.
    bool Delete(const std::string& path) override { return unlink(path.c_str()) == 0 || errno == ENOENT; }

    bool Exists(const std::string& path) override { return access(path.c_str(), F_OK) == 0; }

    std::vector<std::string> List(const std::string& folder) override {
        std::vector<std::string> names;
        DIR* const handle = opendir(folder.c_str());
        if (!handle) return names;
        while (const dirent* entry = readdir(handle)) {
            struct stat status{};
            // stat follows links, so a link to a plain file is listed too. The entries "." and
            // ".." are folders and drop out here.
            if (stat((folder + "/" + entry->d_name).c_str(), &status) == 0 && S_ISREG(status.st_mode)) {
                names.emplace_back(entry->d_name);
            }
        }
        closedir(handle);
        // readdir has no fixed order.
        std::sort(names.begin(), names.end());
        return names;
    }

    bool MakeFolder(const std::string& folder) override {
        if (folder.empty()) return true;
        if (mkdir(folder.c_str(), 0755) == 0) return true;
        // A parent is missing, so it is made first: "a/b/c" asks for "a/b", which asks for "a".
        // After that, EEXIST is fine, since another program may have made the folder in between.
        if (errno == ENOENT) {
            const auto slash = folder.find_last_of('/');
            return slash != folder.npos && slash > 0 && MakeFolder(folder.substr(0, slash)) &&
                   (mkdir(folder.c_str(), 0755) == 0 || errno == EEXIST);
        }
        struct stat status{};
        // An existing path is a success only if it is a folder and not a file of that name.
        return errno == EEXIST && stat(folder.c_str(), &status) == 0 && S_ISDIR(status.st_mode);
    }

    bool DeleteFolder(const std::string& folder) override {
        std::error_code error;
        std::filesystem::remove_all(folder, error);
        return !error;
    }

    bool FlushFolder(const std::string& folder) override {
        if (!isFlushing) return true;
        const int file = RetryInterrupted([&] { return open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); });
        if (file < 0) return false;
        // Shared folders of virtual machines and some network disks cannot flush a folder. That is no error: the save
        // is as safe as the disk allows.
        const bool isFlushed = RetryInterrupted([&] { return fsync(file); }) == 0 || errno == EINVAL ||
                               errno == ENOTSUP || errno == ENOSYS || errno == ENOTTY;
        close(file);
        return isFlushed;
    }
};

std::string FolderOf(const std::string& path) {
    // "a/b.txt" gives "a", "b.txt" gives "." and "/b.txt" gives "/": the minimum length of 1 keeps
    // the root.
    const auto slash = path.find_last_of('/');
    return slash == path.npos ? "." : path.substr(0, std::max<std::size_t>(slash, 1));
}

struct StorageState {
    std::mutex mutex;
    std::shared_ptr<Disk> disk;
    std::string dataFolder;
    // From each locked folder to the open file that holds its lock. Closing that file would free
    // the lock.
    std::map<std::string, int> locks;
};

StorageState& TheStorageState() {
    static StorageState& state = *new StorageState;
    return state;
}
}  // namespace

// Takes no lock, because TheDisk calls it while holding the mutex.
Disk& Files::RealDisk() {
    static Disk& disk = *new MachineDisk;
    return disk;
}

Disk& Files::TheDisk() {
    StorageState& state = TheStorageState();
    const std::lock_guard lock(state.mutex);
    // Use the reference only until the next UseDisk, which may destroy the disk behind it.
    return state.disk ? *state.disk : RealDisk();
}

void Files::UseDisk(std::shared_ptr<Disk> disk) {
    StorageState& state = TheStorageState();
    const std::lock_guard lock(state.mutex);
    state.disk = std::move(disk);
}

void Files::SetFlushing(bool on) { isFlushing = on; }

std::optional<std::string> Files::Read(const std::string& path) {
    std::string bytes;
    // A missing file and a failed read look the same to the caller. Whoever must tell them apart
    // asks the disk itself.
    if (TheDisk().Read(path, bytes) != FileState::Read) return std::nullopt;
    return bytes;
}

void Files::Append(const std::string& path, std::string_view bytes, std::int64_t maxBytes) {
    Disk& disk = TheDisk();
    std::int64_t size = disk.Append(path, bytes);
    // The folder is made only after a failure, which spares the usual call that work.
    if (size < 0 && disk.MakeFolder(FolderOf(path))) size = disk.Append(path, bytes);
    // With a limit of 1000, 20 bytes added to 990 give 1010: the file is renamed and the next call
    // starts a new one. A former ".old" file is replaced on the real disk.
    if (size >= maxBytes) disk.Rename(path, path + ".old");
}

char* Files::Map(const std::string& path, std::size_t size) {
    RealDisk().MakeFolder(FolderOf(path));
    const int file = RetryInterrupted([&] { return open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644); });
    if (file < 0) return nullptr;
    // Reserve the space now: on a full disk, the first write to the mapped memory would kill the program.
    const auto length = static_cast<off_t>(size);
    const bool hasRoom = ftruncate(file, length) == 0 && posix_fallocate(file, 0, length) == 0;
    void* const bytes = hasRoom ? mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED, file, 0) : MAP_FAILED;
    // The mapping stays valid after its file is closed.
    close(file);
    return bytes == MAP_FAILED ? nullptr : static_cast<char*>(bytes);
}

bool Files::Replace(const std::string& path, std::string_view bytes) {
    Disk& disk = TheDisk();
    const std::string folder = FolderOf(path);
    const std::string newFile = path + ".new";
    // The flush must come before the rename, or after a power cut the name could lead to a file
    // whose bytes never reached the device.
    if (!disk.MakeFolder(folder) || !disk.Write(newFile, bytes, true) || !disk.Rename(newFile, path)) {
        disk.Delete(newFile);
        return false;
    }
    // False here doesn't mean that the old content is still there: the rename has already
    // happened.
    return disk.FlushFolder(folder);
}

std::string Files::DataFolder() {
    StorageState& state = TheStorageState();
    const std::lock_guard lock(state.mutex);
    // The environment is asked once and the answer kept. SetDataFolder with an empty text makes
    // the next call ask again.
    if (state.dataFolder.empty()) {
        const char* const data = std::getenv("XDG_DATA_HOME");
        const char* const home = std::getenv("HOME");
        // A relative path in XDG_DATA_HOME is ignored, as the standard for it demands.
        if (data && *data == '/') {
            state.dataFolder = std::string(data) + "/puttora";
        } else {
            state.dataFolder = std::string(home ? home : ".") + "/.local/share/puttora";
        }
    }
    return state.dataFolder;
}

void Files::SetDataFolder(const std::string& folder) {
    StorageState& state = TheStorageState();
    const std::lock_guard lock(state.mutex);
    state.dataFolder = folder;
}

bool Files::LockFolder(const std::string& folder) {
    StorageState& state = TheStorageState();
    const std::lock_guard lock(state.mutex);
    // A second flock through a newly opened file would fail even within this program, so a folder
    // already held is answered from the map. The map compares the spelling: "a" and "a/" are two
    // entries.
    if (state.locks.contains(folder)) return true;
    RealDisk().MakeFolder(folder);
    const int file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    if (file < 0) return false;
    // The system frees the lock when the program ends, however it ends.
    if (flock(file, LOCK_EX | LOCK_NB) != 0) {
        close(file);
        return false;
    }
    state.locks[folder] = file;
    return true;
}
