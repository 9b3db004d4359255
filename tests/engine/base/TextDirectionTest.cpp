#include "engine/base/TextDirection.h"

#include <gtest/gtest.h>

#include <string>

namespace {
// The line as it is seen, from left to right. {} marks what runs from right to left.
std::string InVisualOrder(std::string_view line) {
    std::string result;
    for (const DirectionRun& run : SplitByDirection(line)) {
        const std::string text(run.text);
        result += run.isRightToLeft ? "{" + text + "}" : text;
    }
    return result;
}

TEST(TextDirection, NumbersStayLeftToRightInRightToLeftText) {
    const struct {
        const char *line, *expected;
    } rows[] = {
        {"Ann 12 (+3)", "Ann 12 (+3)"},
        {"משה כהן", "{משה כהן}"},
        {"משה 7 כהן", "{ כהן}7{משה }"},
        {"علي ١٢ ٣٤", "٣٤{ }١٢{علي }"},
        {"Ali علي 12", "Ali 12{علي }"},
        {"משה 1,234", "1,234{משה }"},
        {"\u2068משה\u2069: 3 quiet events", "\u2068{משה}\u2069: 3 quiet events"},
        {"\u2068משה\u2069 3-2 \u2068דוד\u2069", "\u2068{משה}\u2069 3-2 \u2068{דוד}\u2069"},
        {"כהן\u2069 3-2", "{כהן}\u2069 3-2"},  // the name began on the line before
    };
    for (const auto& row : rows) EXPECT_EQ(InVisualOrder(row.line), row.expected);
}
}  // namespace
