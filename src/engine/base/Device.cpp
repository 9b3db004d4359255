#include "engine/base/Device.h"

#include <sys/utsname.h>

#include <cstdlib>
#include <random>

#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

namespace {
std::string LanguageName(const std::string& locale) {
    static const struct {
        const char *start, *name;
    } names[] = {{"zh_TW", "ChineseTraditional"},
                 {"zh_HK", "ChineseTraditional"},
                 {"zh", "ChineseSimplified"},
                 {"fr", "French"},
                 {"de", "German"},
                 {"it", "Italian"},
                 {"ja", "Japanese"},
                 {"ko", "Korean"},
                 {"th", "Thai"},
                 {"pt", "Portuguese"},
                 {"es", "Spanish"}};
    for (const auto& row : names) {
        if (locale.starts_with(row.start)) return row.name;
    }
    return "English";
}

DeviceInfo Look() {
    DeviceInfo info;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const text = std::getenv(name);
        if (!text || !*text) continue;
        const std::string locale = text;
        info.language = LanguageName(locale);
        if (locale.size() >= 5 && locale[2] == '_') info.country = locale.substr(3, 2);
        break;
    }
    utsname machine{};
    if (uname(&machine) == 0) {
        info.model = machine.machine;
        info.system = std::string(machine.sysname) + " " + machine.release;
    }
    return info;
}

struct State {
    DeviceInfo info = Look();
    Device::Ports ports;
    int targetFrameRate = 60;
    std::string clipboard;
};

State& TheState() {
    static State& state = *new State;
    return state;
}
}  // namespace

DeviceInfo& Device::Info() { return TheState().info; }
Device::Ports& Device::ThePorts() { return TheState().ports; }

std::string Device::UniqueId() {
    constexpr const char* kKey = "DeviceUniqueId";
    std::string id = Preferences::GetText(kKey);
    if (id.empty()) {
        std::random_device random;
        while (id.size() < 32) id += "0123456789abcdef"[random() & 15];
        Preferences::SetText(kKey, id);
    }
    return id;
}

void Device::SetTargetFrameRate(int rate) { TheState().targetFrameRate = rate; }
int Device::TargetFrameRate() { return TheState().targetFrameRate; }

void Device::SetNeverSleep(bool on) {
    if (ThePorts().neverSleep) ThePorts().neverSleep(on);
}

void Device::SetVerticalSync(bool on) {
    if (ThePorts().verticalSync) ThePorts().verticalSync(on);
}

std::string Device::Clipboard() { return ThePorts().clipboard ? ThePorts().clipboard() : TheState().clipboard; }

void Device::SetClipboard(const std::string& text) {
    TheState().clipboard = text;
    if (ThePorts().setClipboard) ThePorts().setClipboard(text);
}

void Device::OpenAddress(const std::string& address) {
    if (ThePorts().openAddress) {
        ThePorts().openAddress(address);
    } else {
        Log::Information("open address " + address);
    }
}
