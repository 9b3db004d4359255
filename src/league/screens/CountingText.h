// An amount that counts to its next value while the player looks.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"

class CountingText {
public:
    void Set(Text& text, std::int64_t value);  // at once
    void Count(Text& text, std::int64_t value);

private:
    std::int64_t shown_ = 0;
    Tween counting_;
};
