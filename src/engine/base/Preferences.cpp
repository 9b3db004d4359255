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
    bool changed = false, failed = false;
};

constexpr const char* kHexDigits = "0123456789ABCDEF";

std::string Escape(const std::string& text) {
    std::string result;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if (byte < 32 || c == '%' || c == '=') {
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
        if (i + 2 >= text.size() || std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr != &text[i + 1] + 2) {
            return std::nullopt;
        }
        result += static_cast<char>(byte);
        i += 2;
    }
    return result;
}

std::string Write(const Values& values) {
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

bool ReadLine(std::string_view line, Values& values) {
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
    if (line[0] != 'i' || read.ec != std::errc{} || read.ptr != last) return false;
    values[*key] = number;
    return true;
}

// Reads all valid lines, even in a damaged file. `isWhole` becomes false when any other line is found.
Values Read(std::string_view bytes, bool& isWhole) {
    Values values;
    while (!bytes.empty()) {
        const auto end = bytes.find('\n');
        isWhole &= end != bytes.npos && ReadLine(bytes.substr(0, end), values);
        bytes.remove_prefix(end == bytes.npos ? bytes.size() : end + 1);
    }
    return values;
}

PreferenceState& ThePreferenceState() {
    static PreferenceState& state = *new PreferenceState;
    return state;
}

// Call Load and Loaded only with the mutex locked.
void Load(PreferenceState& state) {
    state.path = Files::DataFolder() + "/preferences.txt";
    state.values.clear();
    state.changed = state.failed = false;
    std::string bytes;
    const FileState file = Files::TheDisk().Read(state.path, bytes);
    if (file == FileState::Missing) return;
    bool isWhole = file == FileState::Read;
    state.values = Read(bytes, isWhole);
    if (isWhole) return;
    const std::string aside = state.path + ".bad";
    Log::Warning("Some preferences cannot be read and are lost; their file is kept as " + aside);
    if (file != FileState::Read || !Files::Replace(aside, bytes)) Files::TheDisk().Rename(state.path, aside);
    state.changed = true;
}

Values& Loaded(PreferenceState& state) {
    if (state.path.empty()) Load(state);
    return state.values;
}

void Set(const std::string& key, Value value) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    const auto [entry, fresh] = Loaded(state).try_emplace(key);
    if (!fresh && entry->second == value) return;
    entry->second = std::move(value);
    state.changed = true;
}

template <class Kind>
Kind Get(const std::string& key, const Kind& otherwise) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    const Values& values = Loaded(state);
    const auto entry = values.find(key);
    const Kind* const value = entry == values.end() ? nullptr : std::get_if<Kind>(&entry->second);
    return value ? *value : otherwise;
}
}  // namespace

int Preferences::GetInt(const std::string& key, int otherwise) { return Get<int>(key, otherwise); }
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) {
    return Get<std::string>(key, otherwise);
}
void Preferences::SetInt(const std::string& key, int value) { Set(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }

bool Preferences::Has(const std::string& key) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    return Loaded(state).contains(key);
}

void Preferences::Delete(const std::string& key) {
    PreferenceState& state = ThePreferenceState();
    const std::lock_guard lock(state.mutex);
    state.changed |= Loaded(state).erase(key) > 0;
}

void Preferences::Flush() {
    PreferenceState& state = ThePreferenceState();
    std::string path, bytes;
    {
        const std::lock_guard lock(state.mutex);
        if (!std::exchange(state.changed, false)) return;
        path = state.path;
        bytes = Write(state.values);
    }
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
    Load(state);
}
