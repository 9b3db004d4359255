/*
 * Shows an amount at once or counts to it from the amount now on display.
 */
#include "league/screens/CountingText.h"

#include "core/Utility.h"

namespace {
constexpr float kCountTime = 1.5f;
}  // namespace

void CountingText::Set(Text& text, std::int64_t value) {
    counting_.Kill();
    shown_ = value;
    text.text = Utility::ChangeThousandsSeparator(value);
}

void CountingText::Count(Text& text, std::int64_t value) {
    // Stops the old count even if the new value equals the amount it has just reached.
    counting_.Kill();
    if (shown_ == value) return;
    counting_ = Tweens::To(
        &text, [this] { return shown_; },
        [this, &text](std::int64_t now) {
            shown_ = now;
            text.text = Utility::ChangeThousandsSeparator(now);
        },
        value, kCountTime);
}
