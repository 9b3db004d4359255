// Switches that change how the game behaves while it is tested; the developer screens set them. Read on any thread.
#pragma once

#include <atomic>

#include "core/Singleton.h"

struct DevelopBool {
    std::atomic<bool> value;
    bool CheckBool() const;  // off while all switches are
};

class DevelopInt {
public:
    explicit DevelopInt(int value) : defaultValue(value), value(value) {}
    int Value() const;  // the default while all switches are off
    void SetValue(int number) { value = number; }

    const int defaultValue;
    std::atomic<int> value;
};

class DevelopManager : public Singleton<DevelopManager> {
public:
    DevelopBool allValueEnable{true};  // the gate of all others
    DevelopBool canSkipAllotExp{false};
    DevelopInt gameSpeed{1};
    DevelopBool dontSaveGameData{false};
    DevelopBool clickDebugNext{false};
    DevelopBool notUseEnergy{false};
    DevelopBool noDebugLog{false};

private:
    friend class Singleton<DevelopManager>;
    DevelopManager() = default;  // must not log: the logger asks this class
};

inline bool DevelopBool::CheckBool() const { return value && DevelopManager::Instance().allValueEnable.value; }
inline int DevelopInt::Value() const {
    return DevelopManager::Instance().allValueEnable.value ? value.load() : defaultValue;
}

// Set by the developer screens.
struct DebugConst {
    static inline bool SAVE_DATA = true;  // nothing reads it
    static inline bool SKIP_SEASON_CD_CHECK = false;
    static inline float WINDY_SPEED = -1;  // above 0: every round's wind, times 100
    static inline float WINDY_INFORMATION_PROP = 0;
};
