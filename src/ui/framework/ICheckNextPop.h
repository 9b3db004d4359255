// For the result pages after a career step (career/flow/RoundController.h): results and prompts, which open one after
// another. When the player leaves such a page, it calls CheckNextPop, which opens the next one.
#pragma once

#include <functional>

class ICheckNextPop {
public:
    virtual ~ICheckNextPop() = default;
    virtual void CheckNextPop() { OpenNextScreenCallback()(); }

    // Opens the next screen. The program sets it at its start; until then it does nothing.
    static std::function<void()>& OpenNextScreenCallback() {
        static std::function<void()> callback = [] {};
        return callback;
    }
};
