/*
 * Keeps the preferences in a sorted map behind one mutex and reads their file on the first use.
 * Getters and setters go through LoadedValues, which loads when no path is set yet. Setters only
 * mark the state as changed; Flush turns the map into text under the lock and leaves the writing
 * to the DiskQueue. A failed write sets the mark again, so the next Flush retries.
 */
#include "engine/base/Preferences.h"

#include <charconv>
#include <map>
#include <mutex>
#include <optional>
#include <utility>
#include <variant>

#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

// The file has one entry per line: "i key=5" or "t key=text". Control characters, "%" and "=" are written as %XX.
namespace {
using Value = std::variant<int, std::string>;
using Values = std::map<std::string, Value>;

struct PreferenceState {
    std::mutex mutex;
    Values values;
    std::string path;  // empty before the first use
    // `changed`: the values still have to be written. `failed`: the last write failed, so the
    // warning is not repeated.
    bool changed = false, failed = false;
};

constexpr const char* kHexDigits = "0123456789ABCDEF";

std::string Escape(const std::string& text) {
    std::string result;
    for (const char c : text) {
        // A plain char may be negative, and letters beyond ASCII would then count as control
        // characters.
        const auto byte = static_cast<unsigned char>(c);
        if (byte < 32 || c == '%' || c == '=') {
            // One digit for each half of the byte: "=" is 61, or 3 * 16 + 13, and becomes "%3D".
            result += {'%', kHexDigits[byte >> 4], kHexDigits[byte & 15]};
        } else {
            result += c;
        }
    }
    return result;
}

std::optional<std::string> Unescape(std::string_view text) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            // Write escapes these, so the file is damaged: two lines may have become one.
            if (static_cast<unsigned char>(text[i]) < 32 || text[i] == '=') return std::nullopt;
            result += text[i];
            continue;
        }
        int byte = 0;
        // Both characters must be hexadecimal digits: in "%3G" reading stops after the 3, and the
        // text is refused.
        if (i + 2 >= text.size() || std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr != &text[i + 1] + 2) {
            return std::nullopt;
        }
        result += static_cast<char>(byte);
        i += 2;
    }
    return result;
}

std::string FormatValues(const Values& values) {
    std::string bytes;
    for (const auto& [key, value] : values) {
        if (const int* number = std::get_if<int>(&value)) {
            bytes += "i " + Escape(key) + "=" + std::to_string(*number) + "\n";
        } else {
            bytes += "t " + Escape(key) + "=" + Escape(std::get<std::string>(value)) + "\n";
        }
    }
    return bytes;
}

bool ParseLine(std::string_view line, Values& values) {
    // Escape leaves no "=" in a key, so the first one ends it. At least two characters must come
    // before it, the kind and a space.
    const auto equals = line.find('=');
    if (equals == line.npos || equals < 2 || line[1] != ' ') return false;
    const auto key = Unescape(line.substr(2, equals - 2));
    const auto text = Unescape(line.substr(equals + 1));
    if (!key || !text) return false;
    if (line[0] == 't') {
        values[*key] = *text;
        return true;
    }
    int number = 0;
    const char* const last = text->data() + text->size();
    const auto read = std::from_chars(text->data(), last, number);
    // The number must fill the whole text and fit an int, so "5x" is refused.
    if (line[0] != 'i' || read.ec != std::errc{} || read.ptr != last) return false;
    values[*key] = number;
    return true;
}

// Reads all valid lines, even in a damaged file. `isIntact` becomes false when any other line is found.
Values ParseValues(std::string_view bytes, bool& isIntact) {
    Values values;
    while (!bytes.empty()) {
        const auto end = bytes.find('\n');
        // A last line without a line break counts as damaged, since it may be cut off: "i key=12"
        // could have been 123. ParseLine runs even after an earlier bad line, because &= does not
        // skip its right side.
        isIntact &= end != bytes.npos && ParseLine(bytes.substr(0, end), values);
        bytes.remove_prefix(end == bytes.npos ? bytes.size() : end + 1);
    }
    return values;
}

PreferenceState& ThePreferenceState() {
    static PreferenceState& state = *new PreferenceState;
    return state;
}

// Call LoadFromDisk and LoadedValues only with the mutex locked.
void LoadFromDisk(PreferenceState& state) {
    state.path = Files::DataFolder() + "/preferences.txt";
    state.values.clear();
    state.changed = state.failed = false;
    std::string bytes;
    const FileState file = Files::TheDisk().Read(state.path, bytes);
    if (file == FileState::Missing) return;
    bool isIntact = file == FileState::Read;
    state.values = ParseValues(bytes, isIntact);
    if (isIntact) return;
    const std::string backup = state.path + ".bad";
    Log::Warning("Some preferences cannot be read and are lost; their file is kept as " + backup);
    // Bytes that were read are copied, and the original stays until the next Flush replaces it. If
    // reading or copying failed, the file itself is moved aside.
    if (file != FileState::Read || !Files::Replace(backup, bytes)) Files::TheDisk().Rename(state.path, backup);
    // Makes the next Flush write the valid lines back under the usual name.
    state.changed = true;
}

Values& LoadedValues(PreferenceState& state) {
    if (state.path.empty()) LoadFromDisk(state);
    return state.values;
}

void SetValue(const std::string& key, Value value) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    // A new entry starts as the number 0. Without `fresh`, setting a new key to 0 would look like
    // no change and never be saved.
    const auto [entry, fresh] = LoadedValues(state).try_emplace(key);
    if (!fresh && entry->second == value) return;
    entry->second = std::move(value);
    state.changed = true;
}

template <class Kind>
Kind GetValue(const std::string& key, const Kind& defaultValue) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    const Values& values = LoadedValues(state);
    const auto entry = values.find(key);
    // Null as well when the key holds the other kind, so GetInt on a text returns the default.
    const Kind* const value = entry == values.end() ? nullptr : std::get_if<Kind>(&entry->second);
    return value ? *value : defaultValue;
}
}  // namespace

int Preferences::GetInt(const std::string& key, int defaultValue) { return GetValue<int>(key, defaultValue); }
std::string Preferences::GetText(const std::string& key, const std::string& defaultValue) {
    return GetValue<std::string>(key, defaultValue);
}
void Preferences::SetInt(const std::string& key, int value) { SetValue(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { SetValue(key, value); }

bool Preferences::Has(const std::string& key) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    return LoadedValues(state).contains(key);
}

void Preferences::Delete(const std::string& key) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    // Deleting a missing key causes no write, and |= keeps an earlier change marked.
    state.changed |= LoadedValues(state).erase(key) > 0;
}

void Preferences::Flush() {
    PreferenceState& state = ThePreferenceState();
    std::string path, bytes;
    {
        const std::lock_guard lock(state.mutex);
        // Cleared before writing, so a change made during the write sets it again and is saved by
        // a later Flush.
        if (!std::exchange(state.changed, false)) return;
        path = state.path;
        bytes = FormatValues(state.values);
    }
    // Queued after the lock is released, because the work locks the same mutex. It holds copies of
    // the path and the bytes, so a Reload in between does not affect what is written.
    DiskQueue::Do([&state, path, bytes] {
        const bool saved = Files::Replace(path, bytes);
        const std::lock_guard lock(state.mutex);
        if (!saved && !state.failed) Log::Warning("The preferences cannot be written to " + path);
        state.failed = !saved;
        state.changed |= !saved;
    });
}

void Preferences::Reload() {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    LoadFromDisk(state);
}
