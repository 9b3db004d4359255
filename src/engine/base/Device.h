// What the program may know of the machine it runs on, and the few things it may ask of it.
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
    // What draws: its name, its maker and the interface to it; the window layer fills them in.
    std::string graphics, graphicsVendor, graphicsInterface;
    int graphicsMegabytes = 0;         // 0: nobody says
    std::string language = "English";  // the system's, by its English name: "German", "ChineseTraditional", "Unknown"
    std::vector<std::string> furtherLanguages;  // what else the player reads, best first
    std::string country = "US";
    std::string platform = "Android";
    double refreshRate = 60;
    Reach reach = Reach::Local;
};

namespace Device {
DeviceInfo& Info();      // tests and command-line words set its fields
std::string UniqueId();  // made once, then kept in the preferences
void SetTargetFrameRate(int rate);
int TargetFrameRate();
void SetNeverSleep(bool on);
void SetVerticalSync(bool on);
std::string Clipboard();
void SetClipboard(const std::string& text);
void OpenAddress(const std::string& address);  // one argument to the system's opener, never through a shell

// Filled by the window layer; headless, the clipboard is a plain text and addresses are only logged.
struct Ports {
    std::function<void(bool)> neverSleep, verticalSync;
    std::function<std::string()> clipboard;
    std::function<void(const std::string&)> setClipboard, openAddress;
};
Ports& ThePorts();
}  // namespace Device
