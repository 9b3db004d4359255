// A pop-up of the walk that follows a career step: closed, it lets the next one come.
#pragma once

#include <functional>

class ICheckNextPop {
public:
    virtual ~ICheckNextPop() = default;
    virtual void CheckNextPop() { Continue()(); }

    // What goes on with the walk; the program fills it in. Without one nothing happens.
    static std::function<void()>& Continue() {
        static std::function<void()> next = [] {};
        return next;
    }
};
