/*
 * Detects facts about the machine and passes requests for the screen, the clipboard and the
 * browser on to callbacks. Everything lives in one DeviceState, created by the first call that
 * needs it: DetectDevice then reads the environment, uname and /proc once, and later calls see the
 * stored result. Callbacks are looked up again at each request, so they can be set or changed at
 * any time; without one, a request falls back to memory, the log or nothing. The fields are read
 * and written without a lock.
 */
#include "engine/base/Device.h"

#include <sys/utsname.h>

#include <cctype>
#include <cstdlib>
#include <fstream>
#include <random>
#include <sstream>
#include <string_view>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

namespace {
// The first matching row wins, so a longer start must stand before a shorter one: "zh_TW.UTF-8"
// ends at the first row, while "zh_CN" passes the rows for TW and HK and ends at "zh". A text that
// fits no row, also an empty one, gives "Unknown".
std::string LanguageName(const std::string& locale) {
    static constexpr std::pair<std::string_view, const char*> names[] = {{"zh_TW", "ChineseTraditional"},
                                                                         {"zh_HK", "ChineseTraditional"},
                                                                         {"zh", "ChineseSimplified"},
                                                                         {"af", "Afrikaans"},
                                                                         {"ar", "Arabic"},
                                                                         {"eu", "Basque"},
                                                                         {"be", "Belarusian"},
                                                                         {"bg", "Bulgarian"},
                                                                         {"ca", "Catalan"},
                                                                         {"cs", "Czech"},
                                                                         {"da", "Danish"},
                                                                         {"nl", "Dutch"},
                                                                         {"en", "English"},
                                                                         {"et", "Estonian"},
                                                                         {"fo", "Faroese"},
                                                                         {"fi", "Finnish"},
                                                                         {"fr", "French"},
                                                                         {"de", "German"},
                                                                         {"el", "Greek"},
                                                                         {"he", "Hebrew"},
                                                                         {"hu", "Hungarian"},
                                                                         {"is", "Icelandic"},
                                                                         {"id", "Indonesian"},
                                                                         {"it", "Italian"},
                                                                         {"ja", "Japanese"},
                                                                         {"ko", "Korean"},
                                                                         {"lv", "Latvian"},
                                                                         {"lt", "Lithuanian"},
                                                                         {"nb", "Norwegian"},
                                                                         {"nn", "Norwegian"},
                                                                         {"no", "Norwegian"},
                                                                         {"pl", "Polish"},
                                                                         {"pt", "Portuguese"},
                                                                         {"ro", "Romanian"},
                                                                         {"ru", "Russian"},
                                                                         {"sr", "SerboCroatian"},
                                                                         {"hr", "SerboCroatian"},
                                                                         {"bs", "SerboCroatian"},
                                                                         {"sk", "Slovak"},
                                                                         {"sl", "Slovenian"},
                                                                         {"es", "Spanish"},
                                                                         {"sv", "Swedish"},
                                                                         {"th", "Thai"},
                                                                         {"tr", "Turkish"},
                                                                         {"uk", "Ukrainian"},
                                                                         {"vi", "Vietnamese"},
                                                                         {"hi", "Hindi"},
                                                                         {"C", "English"},
                                                                         {"POSIX", "English"}};
    for (const auto& [start, name] : names) {
        // After the start, the text must end or go on with something other than a letter: "fi_FI"
        // is Finnish, but "fil_PH" isn't, because an "l" follows "fi".
        if (locale.starts_with(start) && (locale.size() == start.size() || !std::isalpha(locale[start.size()])))
            return name;
    }
    return "Unknown";
}

// The value in a line like "model name : ...".
std::string ReadNamedValue(const char* file, std::string_view name) {
    // A file that can't be opened yields no lines, so the result is empty, as it is for a name
    // that no line has.
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        const auto colon = line.find(':');
        // The first matching line decides; /proc/cpuinfo can repeat a name for every logical
        // processor.
        if (!line.starts_with(name) || colon == line.npos) continue;
        const auto value = line.find_first_not_of(" 	", colon + 1);
        return value == line.npos ? "" : line.substr(value);
    }
    return {};
}

DeviceInfo DetectDevice() {
    DeviceInfo info;
    // LC_ALL overrules LC_MESSAGES, which overrules LANG. The first one that isn't empty decides
    // alone; if none is set, language and country keep the defaults of DeviceInfo.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const text = std::getenv(name);
        if (!text || !*text) continue;
        const std::string locale = text;
        // LANGUAGE may list the player's languages, best first. The locale C switches it off.
        const char* const languages = std::getenv("LANGUAGE");
        // With LANGUAGE "de:fr:en", the language becomes German and the further ones French and
        // English. Without LANGUAGE, the list is the locale alone and there are no further
        // languages.
        std::istringstream list(languages && *languages && locale[0] != 'C' ? languages : locale);
        std::string entry;
        std::getline(list, entry, ':');
        info.language = LanguageName(entry);
        while (std::getline(list, entry, ':')) info.furtherLanguages.push_back(LanguageName(entry));
        // The country comes from the locale, not from LANGUAGE: "de_AT.UTF-8" gives "AT". Texts
        // without an underscore in third place, such as "C.UTF-8", keep the default.
        if (locale.size() >= 5 && locale[2] == '_') info.country = locale.substr(3, 2);
        break;
    }
    utsname machine{};
    if (uname(&machine) == 0) {
        info.model = machine.machine;
        info.system = std::string(machine.sysname) + " " + machine.release;
        info.name = machine.nodename;
    }
    info.processor = ReadNamedValue("/proc/cpuinfo", "model name");
    // The value looks like "16384000 kB". atoi stops at the blank, and 16384000 / 1024 gives 16000
    // megabytes. An unreadable file gives an empty text and so 0.
    info.memoryMegabytes = std::atoi(ReadNamedValue("/proc/meminfo", "MemTotal").c_str()) / 1024;
    return info;
}

struct DeviceState {
    // This initializer is what runs the detection, as soon as the state is created.
    DeviceInfo info = DetectDevice();
    Device::DeviceCallbacks callbacks;
    int targetFrameRate = 60;
    // The last text given to SetClipboard, which Clipboard returns when it has no callback.
    std::string clipboard;
};

DeviceState& TheDeviceState() {
    // Never deleted, so that code which runs while the program ends can still use it.
    static DeviceState& state = *new DeviceState;
    return state;
}
}  // namespace

// A reference to the stored fields, not a copy: a change made through it is seen by all later
// callers.
DeviceInfo& Device::Info() { return TheDeviceState().info; }
Device::DeviceCallbacks& Device::TheDeviceCallbacks() { return TheDeviceState().callbacks; }

std::string Device::UniqueId() {
    constexpr const char* kKey = "DeviceUniqueId";
    std::string id = Preferences::GetText(kKey);
    // An empty text means that no id was saved yet. If the preferences are lost, the next call
    // creates a different id.
    if (id.empty()) {
        // Each round turns the lowest four bits of a random number into one hexadecimal digit, so
        // 32 digits hold 128 bits.
        std::random_device random;
        while (id.size() < 32) id += "0123456789abcdef"[random() & 15];
        Preferences::SetText(kKey, id);
    }
    return id;
}

// Only stores the number. Nothing here slows the frames down; whoever paces them has to ask
// TargetFrameRate.
void Device::SetTargetFrameRate(int rate) { TheDeviceState().targetFrameRate = rate; }
int Device::TargetFrameRate() { return TheDeviceState().targetFrameRate; }

void Device::SetNeverSleep(bool on) {
    // Without a callback the wish is dropped and not remembered: a callback set later doesn't hear
    // of it.
    if (TheDeviceCallbacks().neverSleep) TheDeviceCallbacks().neverSleep(on);
}

void Device::SetVerticalSync(bool on) {
    if (TheDeviceCallbacks().verticalSync) TheDeviceCallbacks().verticalSync(on);
}

std::string Device::Clipboard() {
    return TheDeviceCallbacks().clipboard ? TheDeviceCallbacks().clipboard() : TheDeviceState().clipboard;
}

void Device::SetClipboard(const std::string& text) {
    // The copy is kept even when a callback takes the text, because the two clipboard callbacks
    // are independent: with only setClipboard set, Clipboard still answers from here.
    TheDeviceState().clipboard = text;
    if (TheDeviceCallbacks().setClipboard) TheDeviceCallbacks().setClipboard(text);
}

void Device::OpenUrl(const std::string& url) {
    if (TheDeviceCallbacks().openUrl) {
        TheDeviceCallbacks().openUrl(url);
    } else {
        Log::Information("open address " + url);
    }
}
