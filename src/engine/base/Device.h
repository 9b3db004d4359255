// Information about the machine on which the program runs, and access to its clipboard, screen and browser.
#pragma once

#include <functional>
#include <string>
#include <vector>

enum class NetworkReachability { None = 0, Mobile = 1, Local = 2 };

struct DeviceInfo {
    std::string version = "1.0.2";  // the game's version
    std::string model, system;
    std::string name, processor;  // the machine's name and processor
    int memoryMegabytes = 0;
    // The graphics card: name, vendor and API. Set by the window layer.
    std::string graphics, graphicsVendor, graphicsInterface;
    int graphicsMegabytes = 0;         // 0: unknown
    std::string language = "English";  // the system's language in English: "German", "ChineseTraditional", "Unknown"
    std::vector<std::string> furtherLanguages;  // other languages that the player reads, best first
    std::string country = "US";
    std::string platform = "Android";  // the web backend gets "Android" or, for any other value, "iOS"
    double refreshRate = 60;
    NetworkReachability reachability = NetworkReachability::Local;
};

namespace Device {
DeviceInfo& Info();      // tests and command-line options change its fields
std::string UniqueId();  // created once and saved in the preferences
void SetTargetFrameRate(int rate);
int TargetFrameRate();
void SetNeverSleep(bool on);
void SetVerticalSync(bool on);
std::string Clipboard();
void SetClipboard(const std::string& text);
void OpenUrl(const std::string& url);  // opens the browser or the system's store; never uses a shell

// Set by the window layer. Headless, the clipboard is kept in memory and addresses are only logged.
struct DeviceCallbacks {
    std::function<void(bool)> neverSleep, verticalSync;
    std::function<std::string()> clipboard;
    std::function<void(const std::string&)> setClipboard, openUrl;
};
DeviceCallbacks& TheDeviceCallbacks();
}  // namespace Device
