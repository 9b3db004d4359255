/*
 * Checks how values become text: plainly for files and logs, with a number format, with the
 * separators of the chosen language, and through placeholders in a longer text. Wrong formats are
 * reported through the return value and not by an exception, so each table holds valid and invalid
 * cases side by side or in a list of its own.
 */
#include "core/Format.h"

#include <gtest/gtest.h>

#include <limits>

#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"

namespace {
// Has no registered names, so its values print as numbers. Ground prints names, but falls back to
// the number for a value without one.
enum class Plain { A = 3 };
NAMED_ENUM(Ground, HARD = 1, SOFT = 2);

std::string Text(const FormatValue& value) {
    std::string text;
    value.AppendTo(text);
    return text;
}

// Floating-point numbers get the shortest text that reads back as the same value of their own
// type. That is why 0.1f prints as 0.1, but shows its rounding error once it is cast to double.
TEST(Format, ConvertsValuesToPlainText) {
    const struct {
        FormatValue value;
        const char* text;
    } rows[] = {{-1250, "-1250"},
                {std::numeric_limits<std::int64_t>::min(), "-9223372036854775808"},
                {std::numeric_limits<std::uint64_t>::max(), "18446744073709551615"},
                {0.1f, "0.1"},
                {0.1, "0.1"},
                {static_cast<double>(0.1f), "0.10000000149011612"},
                {100000.0f, "100000"},
                {-0.0, "0"},
                {1e20, "1e+20"},
                {true, "True"},
                {false, "False"},
                {"text", "text"},
                {'x', "x"},
                {Plain::A, "3"},
                {Ground::SOFT, "SOFT"},
                {static_cast<Ground>(9), "9"}};
    for (const auto& row : rows) EXPECT_EQ(Text(row.value), row.text);
}

TEST(Format, AppliesNumberFormatsAndRejectsInvalidOnes) {
    const struct {
        FormatValue value;
        const char *format, *text;
    } rows[] = {{1234567, "N0", "1,234,567"},
                {-1250, "n0", "-1,250"},
                {999, "N2", "999.00"},
                {1234.5, "N0", "1,234"},
                {1235.5, "N0", "1,236"},
                {0.125, "F2", "0.12"},  // exactly halfway: rounded to the even digit
                {0.375, "F2", "0.38"},
                {1.005, "F2", "1.00"},  // stored as slightly less than 1.005
                {2.675f, "F2", "2.67"},
                {-0.4, "F0", "0"},  // no minus sign before a zero
                {-0.004, "N2", "0.00"},
                {-0.6, "F0", "-1"},
                {1e22, "F1", "10000000000000000000000.0"},
                {0.611, "P1", "61.1%"},
                {0.6115f, "P1", "61.2%"},
                {-0.0625, "P1", "-6.2%"},
                {12.125, "p0", "1,212%"},
                {1, "P0", "100%"},
                {5, "00", "05"},
                {-5, "00", "-05"},
                {123, "00", "123"},
                {7, "000", "007"},
                {2.25, "0.0", "2.2"},
                {2.5, "0.##", "2.5"},
                {2.0, "0.##", "2"},
                {2.005, "0.0#", "2.0"},
                {0, "#", ""},
                {0.5, "#.#", ".5"},
                {12345.67, "####0.#", "12345.7"},
                {0.04, "####0.#", "0"},
                {1234567, "#,0", "1,234,567"},
                {12, "0,000", "0,012"},
                {0.5, "0%", "50%"},
                {std::numeric_limits<int>::min(), "#,0", "-2,147,483,648"},
                {std::numeric_limits<double>::max(), "0.#", nullptr},
                {"text", "N0", "text"},
                {true, "00", "True"}};
    for (const auto& row : rows) {
        std::string text;
        EXPECT_TRUE(row.value.AppendTo(text, row.format)) << row.format;
        // Null marks a value for which only success is checked and not the long row of digits.
        if (row.text) {
            EXPECT_EQ(text, row.text) << row.format;
        }
    }
    for (const char* format :
         {"", "N4", "F5", "P2", "D2", "X", "0x", "0,", ",0", "0.0.0", "0.0,0", "%", "0%0", "yyyy", "."}) {
        std::string text;
        EXPECT_FALSE(FormatValue(5).AppendTo(text, format)) << format;
        // A rejected format must leave nothing behind in the output.
        EXPECT_EQ(text, "");
    }
}

// "1,500" would be one and a half in five languages.
TEST(Format, NumberSeparatorsFollowTheLanguage) {
    const struct {
        const char *languages, *money, *average, *rate;
    } rows[] = {{"en,zh-TW,kr,jp,th", "1,234,567", "1,234.5", "61.1%"},
                {"de,fr,es", "1\u202F234\u202F567", "1\u202F234,5", "61,1\u00A0%"},
                {"it,pt", "1\u202F234\u202F567", "1\u202F234,5", "61,1%"}};
    for (const auto& row : rows) {
        for (const std::string& language : Split(row.languages, ",")) {
            i18nManager::SetLanguageType(language);
            EXPECT_EQ(Utility::ChangeThousandsSeparator(1234567), row.money) << language;
            EXPECT_EQ(Utility::SafeFormat("{0:N1}", 1234.5), row.average) << language;
            EXPECT_EQ(Utility::ToPercent(0.611), row.rate) << language;
            EXPECT_EQ(Text(1234.5), "1234.5") << "texts for files and logs are the same in all languages";
        }
    }
    // The language is shared by the whole program, so it is set back for the tests that follow.
    i18nManager::SetLanguageType("en");
}

// Doubled braces stand for one literal brace, so {{{0}}} is an opening brace, the value 3 and a
// closing brace.
TEST(Format, ReplacesPlaceholdersAndRejectsInvalidOnes) {
    const struct {
        const char *format, *text;  // null: a wrong format
    } rows[] = {{"{0}d {1:00}:{0}", "3d 04:3"},
                {"{{{0}}}", "{3}"},
                {"no place", "no place"},
                {"{2}", nullptr},
                {"{", nullptr},
                {"}", nullptr},
                {"{}", nullptr},
                {"{0", nullptr},
                {"{0:x}", nullptr},
                {"{a}", nullptr},
                {"{0,5}", nullptr},
                {"{99999999999}", nullptr}};
    // Only two values are given, so {2} is out of range. The index with eleven digits doesn't fit
    // into an int and must be rejected, not wrapped round to a valid one.
    const FormatValue args[] = {3, 4};
    for (const auto& row : rows) {
        std::string text;
        EXPECT_EQ(AppendFormatted(text, row.format, args), row.text != nullptr) << row.format;
        if (row.text) {
            EXPECT_EQ(text, row.text);
        }
    }
}
}  // namespace
