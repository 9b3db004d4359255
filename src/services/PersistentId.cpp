/*
 * Reads an id from the preferences and from a checksummed file, mends whichever is missing or
 * differs, and creates a new id when neither has one. The mutex covers the whole call, so two
 * threads that ask for a new key at once get the same id.
 */
#include "services/PersistentId.h"

#include <mutex>
#include <set>

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"

namespace {
// Adds a checksum, because a damaged id may look like a valid one.
std::string IdWithChecksum(const std::string& id) { return id + ' ' + CodecUtils::Hex(CodecUtils::Md5(id)); }

// Returns "" when the file is missing or damaged.
std::string ReadIdFile(const std::string& path) {
    const std::string text = Files::Read(path).value_or("");
    const std::string id = text.substr(0, text.find(' '));
    // Rebuilding the whole text also refuses a file without a space, where the full text was taken
    // as the id.
    return IdWithChecksum(id) == text ? id : "";
}
}  // namespace

std::string PersistentId(const std::string& key, bool* isNew) {
    static std::mutex& mutex = *new std::mutex;  // never destroyed: other threads may outlive main()
    static std::set<std::string>& checkedPaths = *new std::set<std::string>;
    const std::lock_guard lock(mutex);
    const std::string path = Files::DataFolder() + "/Services/" + key + ".id";
    std::string id = Preferences::GetText(key);
    // This return leaves `isNew` untouched, so callers must set it to false first. Paths are
    // remembered rather than keys, so another data folder is checked anew.
    if (!IsBlank(id) && checkedPaths.contains(path)) return id;

    const std::string copy = ReadIdFile(path);
    // A valid file wins over a differing preference, which has no checksum.
    if (!copy.empty() && copy != id) {
        if (!IsBlank(id)) GolfDebug::LogWarning("PersistentId , the preference ", key, " was damaged and is mended");
        id = copy;
    }
    if (isNew) *isNew = IsBlank(id);
    if (IsBlank(id)) id = CodecUtils::NewGuid();
    Preferences::SetText(key, id);
    if (copy != id) DiskQueue::Do([path, text = IdWithChecksum(id)] { Files::Replace(path, text); });
    checkedPaths.insert(path);
    return id;
}
