// Switches that change how the game behaves. Developer screens and buttons set them; any thread may read them.
#pragma once

#include <atomic>

#include "core/Singleton.h"

struct DevelopBool {
    std::atomic<bool> value;
    bool CheckBool() const;  // false while `allValueEnable` is off
};

class DevelopInt {
public:
    explicit DevelopInt(int value) : defaultValue(value), value(value) {}
    int Value() const;  // the default while `allValueEnable` is off
    void SetValue(int number) { value = number; }

    const int defaultValue;
    std::atomic<int> value;
};

class DevelopManager : public Singleton<DevelopManager> {
public:
    DevelopBool allValueEnable{true};  // off: all others have no effect
    DevelopBool canSkipAllotExp{false};
    DevelopInt gameSpeed{1};
    DevelopBool dontSaveGameData{false};
    DevelopBool clickDebugNext{false};
    DevelopBool notUseEnergy{false};
    DevelopBool noDebugLog{false};

private:
    friend class Singleton<DevelopManager>;
    DevelopManager() = default;  // must not log: the logger reads this class
};

inline bool DevelopBool::CheckBool() const { return value && DevelopManager::Instance().allValueEnable.value; }
inline int DevelopInt::Value() const {
    return DevelopManager::Instance().allValueEnable.value ? value.load() : defaultValue;
}

// Set by the developer screens.
struct DebugConst {
    static inline bool SAVE_DATA = true;  // nothing uses it
    static inline bool SKIP_SEASON_CD_CHECK = false;
    // Above 0: the wind of season rounds, in hundredths of m/s. The league's pages show it, too, but play without it.
    static inline float WINDY_SPEED = -1;
    static inline float WINDY_INFORMATION_PROP = 0;  // percent, added to the chance that a moment of a round is news
};
