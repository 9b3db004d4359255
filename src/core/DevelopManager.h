// Switches that change how the game behaves. Developer screens and buttons set them; any thread may read them.
#pragma once

#include <atomic>

#include "core/Singleton.h"

struct DevelopBool {
    std::atomic<bool> value;
    bool CheckBool() const;  // always false while `allValueEnable` is off
};

class DevelopInt {
public:
    explicit DevelopInt(int value) : defaultValue(value), value(value) {}
    int Value() const;  // always the default while `allValueEnable` is off
    void SetValue(int number) { value = number; }

    const int defaultValue;
    std::atomic<int> value;
};

class DevelopManager : public Singleton<DevelopManager> {
public:
    DevelopBool allValueEnable{true};  // off: the other switches have no effect
    DevelopBool canSkipAllotExp{false};
    DevelopInt gameSpeed{1};
    DevelopBool dontSaveGameData{false};
    DevelopBool clickDebugNext{false};
    DevelopBool notUseEnergy{false};
    DevelopBool noDebugLog{false};

private:
    friend class Singleton<DevelopManager>;
    DevelopManager() = default;  // must not log anything, because the logger reads this class
};

inline bool DevelopBool::CheckBool() const { return value && DevelopManager::Instance().allValueEnable.value; }
inline int DevelopInt::Value() const {
    return DevelopManager::Instance().allValueEnable.value ? value.load() : defaultValue;
}

// Set by the developer screens.
struct DebugConst {
    static inline bool SAVE_DATA = true;  // not used
    static inline bool SKIP_SEASON_CD_CHECK = false;
    // Above 0: the wind of season rounds, in hundredths of m/s. The league's pages show it, but its games ignore it.
    static inline float WINDY_SPEED = -1;
    // Percent. Added to the chance that the message about a round reports a certain moment of it, such as a birdie.
    static inline float WINDY_INFORMATION_PROP = 0;
};
