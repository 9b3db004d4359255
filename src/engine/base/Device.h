// What the program knows about the machine that it runs on, and the few things that it asks of it.
#pragma once

#include <functional>
#include <string>
#include <vector>

enum class Reach { None = 0, Mobile = 1, Local = 2 };

struct DeviceInfo {
    std::string version = "1.0.0";  // of the game
    std::string model, system;
    std::string name, processor;  // of the machine
    int memoryMegabytes = 0;
    // The graphics card: name, vendor and API. Set by the window layer.
    std::string graphics, graphicsVendor, graphicsInterface;
    int graphicsMegabytes = 0;         // 0: unknown
    std::string language = "English";  // of the system, by its English name: "German", "ChineseTraditional", "Unknown"
    std::vector<std::string> furtherLanguages;  // what else the player reads, best first
    std::string country = "US";
    std::string platform = "Android";  // the web backend is told "Android" or "iOS", nothing else
    double refreshRate = 60;
    Reach reach = Reach::Local;
};

namespace Device {
DeviceInfo& Info();      // tests and command-line options change its fields
std::string UniqueId();  // made once, then kept in the preferences
void SetTargetFrameRate(int rate);
int TargetFrameRate();
void SetNeverSleep(bool on);
void SetVerticalSync(bool on);
std::string Clipboard();
void SetClipboard(const std::string& text);
void OpenAddress(const std::string& address);  // in the browser or the system's store; never through a shell

// Set by the window layer. Headless, the clipboard is kept in memory and addresses are only logged.
struct Ports {
    std::function<void(bool)> neverSleep, verticalSync;
    std::function<std::string()> clipboard;
    std::function<void(const std::string&)> setClipboard, openAddress;
};
Ports& ThePorts();
}  // namespace Device
