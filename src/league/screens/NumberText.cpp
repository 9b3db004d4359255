/*
 * Writes amounts into a text; both functions stop a running count first, so that it can't
 * overwrite the new number.
 */
#include "league/screens/NumberText.h"

#include <charconv>

#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "ui/common/AnimationExtensions.h"

void ShowNumber(Text* text, std::int64_t value) {
    Tweens::Kill(text);
    text->text = Utility::ChangeThousandsSeparator(value);
}

void CountTo(Text* text, std::int64_t value) {
    // Drops separators before parsing: "12,500" gives 12500.
    std::string digits = text->text;
    std::erase_if(digits, [](char c) { return c != '-' && (c < '0' || c > '9'); });
    // Stays 0 if the text has no number, so the count then starts from 0.
    std::int64_t shownValue = 0;
    if (std::from_chars(digits.data(), digits.data() + digits.size(), shownValue).ec != std::errc())
        GolfDebug::LogWarning("CountTo , no number , text.text = ", text->text.Get());
    Tweens::Kill(text);
    if (shownValue != value) AnimationExtensions::DOChangeNumberN0(text, value, 1.5f, shownValue).SetEase(Ease::Linear);
}
