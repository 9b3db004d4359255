/*
 * Pins the exact results of the helpers for text, numbers, lists, colors, digests and encoded
 * amounts, mostly as rows of input and expected output. Tests that hold a LogCapture check the log
 * as well: TakeLines hands over the lines since the previous take, so a call that logs must stand
 * before the take that lists its line. Bad input is answered in two ways, which the tests keep
 * apart: a fallback value, often with a log line, or std::invalid_argument.
 */
#include "core/Utility.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "LogCapture.h"
#include "core/CodecUtils.h"
#include "core/Numbers.h"
#include "core/Text.h"
#include "core/tovra/TovraUtil.h"

using namespace Utility;
using Strings = std::vector<std::string>;

namespace {
TEST(Utility, FormatsTextsAndWarnsOfInvalidFormats) {
    LogCapture log;
    EXPECT_EQ(SafeFormat("{0}-{1:00}", "a", 5), "a-05");
    // Only the right-to-left argument is wrapped, in U+2068 and U+2069, which isolate its
    // direction from the rest; the Latin "a" above stays bare.
    EXPECT_EQ(SafeFormat("{0}: {1}", "משה", 3), "\u2068משה\u2069: 3")
        << "without the marks around the name, the number would be left of it";
    // Without arguments the text is returned as it is, so doubled braces are not reduced to single
    // ones.
    EXPECT_EQ(SafeFormat("{{as it stands}}"), "{{as it stands}}");
    // A format of nothing but white space, here with the wide space U+3000, gives an empty text
    // and no warning.
    EXPECT_EQ(SafeFormat(" \t\u3000", 1), "");
    EXPECT_EQ(log.TakeLines(), Strings());
    // {1} has no argument here. The three functions differ only in their answer: SafeFormatNoWarn
    // gives an empty text silently, FormatStr gives back the format, and SafeFormat gives an empty
    // text and logs.
    EXPECT_EQ(SafeFormatNoWarn("{0}{1}", 1), "");
    EXPECT_EQ(FormatStr("{0}{1}", 1), "{0}{1}");
    EXPECT_EQ(log.TakeLines(), Strings());
    EXPECT_EQ(SafeFormat("{0}{1}", 1), "");
    EXPECT_EQ(log.TakeLines(), Strings{"Utility , SafeFormat , Format error , format = {0}{1} args.count = 1"});

    const std::pair<std::string, std::string> rows[] = {{ToTH(0, false), "--"},
                                                        {ToTH(2, false), "2nd"},
                                                        {ToTH(21, false), "21th"},
                                                        {ToTH(1, true), "1ST"},
                                                        {ToPercent(0.611), "61.1%"},
                                                        {ToFloatStr1(12345.67), "12345.7"},
                                                        {ChangeThousandsSeparator(-1234567), "-1,234,567"},
                                                        {ToFirstUpper("über"), "Über"},
                                                        {ToFirstLower("ÉCLAT"), "éCLAT"},
                                                        {ToFirstUpper(" "), ""},
                                                        {Zerofill(-1), "00"},
                                                        {Zerofill(7), "07"},
                                                        {Zerofill(10), "10"}};
    for (const auto& [text, expected] : rows) EXPECT_EQ(text, expected);
}

TEST(Utility, FormatsRemainingTimes) {
    // The time t is in seconds. From 86400 on, the first three formats split off days, and the
    // brief one then drops the clock but keeps the space after "1d". TimeToHMS counts on in hours
    // (24h) and gives an empty text for negative times.
    const struct {
        int t;
        const char *left, *place, *brief, *hms, *dots;
    } rows[] = {{-5, "00:-05", "00:00:-05", "00:-05", "", ""},
                {0, "00:00", "00:00:00", "00:00", "00s", "00"},
                {59, "00:59", "00:00:59", "00:59", "59s", "59"},
                {61, "01:01", "00:01:01", "01:01", "01m 01s", "01:01"},
                {3599, "59:59", "00:59:59", "59:59", "59m 59s", "59:59"},
                {3600, "1:00:00", "01:00:00", "1:00:00", "1h 00m 00s", "1:00:00"},
                {3661, "1:01:01", "01:01:01", "1:01:01", "1h 01m 01s", "1:01:01"},
                {86400, "1d 00:00:00", "1d 00:00:00", "1d ", "24h 00m 00s", "24:00:00"}};
    for (const auto& row : rows) {
        EXPECT_EQ(FormatLeftTime(row.t), row.left);
        EXPECT_EQ(FormatLeftTimePlace(row.t), row.place);
        EXPECT_EQ(ShortFormatLeftTime(row.t), row.brief);
        EXPECT_EQ(TimeToHMS(row.t, false), row.hms);
        EXPECT_EQ(TimeToHMS(row.t, true), row.dots);
    }
    EXPECT_EQ(FormatLeftTimeByMilliseconds(0), "00:00");
    EXPECT_EQ(FormatLeftTimeByMilliseconds(1000), "00:01");
    // Started seconds count in full: 1001 ms is shown as 2 seconds.
    EXPECT_EQ(FormatLeftTimeByMilliseconds(1001), "00:02");
    // The seconds are capped at the largest int, 2147483647 = 24855 * 86400 + 11647, and 11647
    // seconds are 03:14:07.
    EXPECT_EQ(FormatLeftTimeByMilliseconds(std::numeric_limits<std::int64_t>::max()), "24855d 03:14:07");
    // Hours are not split into days: 90061 = 25 * 3600 + 1 * 60 + 1. Negative times become zeros.
    EXPECT_EQ(FormatLeftTimeWithList(90061), (std::array<std::string, 3>{"25", "01", "01"}));
    EXPECT_EQ(FormatLeftTimeWithList(-1), (std::array<std::string, 3>{"00", "00", "00"}));
}

TEST(Utility, ParsesNumbersAndReportsInvalidTexts) {
    LogCapture log;
    EXPECT_EQ(ToInt(" -12 "), -12);
    EXPECT_EQ(ToInt("+7"), 7);
    EXPECT_EQ(ToFloat("1,234.5"), 1234.5f);
    EXPECT_EQ(ToFloat("-1e3"), -1000.f);
    // A blank entry is skipped without a log line, whereas the "x" further down is skipped and
    // logged.
    EXPECT_EQ(getIntListFormString("3, ,4"), (std::vector<int>{3, 4}));
    EXPECT_EQ(getIntListFormString(""), std::vector<int>());
    EXPECT_EQ(log.TakeLines(), Strings());
    // One more than the largest int does not wrap around; it counts as unreadable and gives 0.
    EXPECT_EQ(ToInt("2147483648"), 0);
    EXPECT_EQ(ToFloat("1e99"), 0.f);
    // "nan" is refused although common parsers accept it, so no NaN gets into later calculations
    // from here.
    EXPECT_EQ(ToFloat("nan"), 0.f);
    EXPECT_EQ(getIntListFormString("3,x,4"), (std::vector<int>{3, 4}));
    EXPECT_EQ(log.TakeLines(), (Strings{"GOLF: Utility , ToInt , isSuccess == false , str = 2147483648",
                                        "GOLF: Utility , ToFloat , isSuccess == false , str = 1e99",
                                        "GOLF: Utility , ToFloat , isSuccess == false , str = nan",
                                        "GOLF: getIntListFormString , int.TryParse error , strArr[i] = x"}));

    // Values of a repeated key are added up: key 1 gets 5 + 2 = 7. PaserDictionaryValues below
    // keeps the last value instead, so key 1 gets 2.
    EXPECT_EQ(GetKeyValuePairs("1:5|2:3|1:2", "|", ":"), (OrderedMap<int, int>{{1, 7}, {2, 3}}));
    EXPECT_EQ(SplitToItems("1:2:3;4:5:6", ";", ":"), (std::vector<std::array<int, 3>>{{1, 2, 3}, {4, 5, 6}}));
    // Each group is cut to the requested two values, which drops the 9, and the empty group
    // between the bars is skipped.
    EXPECT_EQ(PaserGroupValues("1:2:9||4:5", 2), (std::vector<std::vector<int>>{{1, 2}, {4, 5}}));
    EXPECT_EQ(PaserGroupValues("", 2), std::vector<std::vector<int>>());
    EXPECT_EQ(PaserDictionaryValues("1:5||1:2"), (OrderedMap<int, int>{{1, 2}}));
    // The separator is matched as a whole; split at single dashes, the text would contain an empty
    // entry or a negative number.
    EXPECT_EQ(SplitToInt("1--2", "--"), (std::vector<int>{1, 2}));
    EXPECT_EQ(log.TakeLines(), Strings());

    // Reading ends at the first malformed entry: 1:5 is kept, while 3:3 is lost although it is
    // well formed. SplitToItems does the same with an incomplete triple.
    EXPECT_EQ(GetKeyValuePairs("1:5|2|3:3", "|", ":"), (OrderedMap<int, int>{{1, 5}}));
    EXPECT_EQ(SplitToItems("1:2:3|4:5", "|", ":"), (std::vector<std::array<int, 3>>{{1, 2, 3}}));
    EXPECT_EQ(log.TakeLines(), (Strings{"GOLF: Utility , GetKeyValuePairs , parse error , value = 1:5|2|3:3",
                                        "GOLF: Utility , SplitToItems , parse error , value = 1:2:3|4:5"}));
    // These three throw instead of logging, so callers get no partial result. SplitToInt refuses
    // even an empty entry, which getIntListFormString skips.
    EXPECT_THROW(SplitToInt("1||2", "|"), std::invalid_argument);
    EXPECT_THROW(PaserGroupValues("1:2|3", 2), std::invalid_argument);
    EXPECT_THROW(PaserDictionaryValues("1:2|3"), std::invalid_argument);
}

TEST(Utility, NumbersAreKeptInRange) {
    LogCapture log;
    EXPECT_EQ(KeepInRange(12, 5, 10), 10);
    EXPECT_EQ(log.TakeLines(), Strings());
    // With swapped limits the lower one is applied first: 7 is below 10 and gives 10, while 12 is
    // not below 10 but above 5 and gives 5. Each such call logs one line.
    EXPECT_EQ(KeepInRange(7, 10, 5), 10);
    EXPECT_EQ(KeepInRange(12, 10, 5), 5);
    EXPECT_EQ(log.TakeLines().size(), 2u);
    EXPECT_EQ(Lerp(2, 4, 0.25), 2.5);
    // The fraction is limited to 1, so the result does not run past the end value.
    EXPECT_EQ(Lerp(2, 4, 7), 4);
}

TEST(Utility, MovedElementPushesOthersAside) {
    LogCapture log;
    std::vector<int> list = {0, 1, 2, 3, 4};
    // The target is the index in the finished list: taking out the 1 leaves 0, 2, 3, 4, and
    // putting it back at index 3 gives 0, 2, 3, 1, 4.
    EXPECT_TRUE(MoveElement(list, 1, 3));
    EXPECT_EQ(list, (std::vector<int>{0, 2, 3, 1, 4}));
    EXPECT_TRUE(MoveElement(list, 4, 0));
    EXPECT_EQ(list, (std::vector<int>{4, 0, 2, 3, 1}));
    // Index 5 equals the size and is already out of range; there is no moving to "one past the
    // end".
    EXPECT_FALSE(MoveElement(list, 0, 5));
    EXPECT_EQ(log.TakeLines(), Strings{"GOLF: Utility , MoveElement , list.Count = 5 , fromIndex = 0 , toIndex = 5"});
}

TEST(Utility, ColorsAreReadAndWrittenAsHexDigits) {
    LogCapture log;
    // Six digits mean an opaque color, so FF is added as alpha; eight digits bring their own.
    EXPECT_EQ(ColorToHex(HexToColor("#1C2A24")), "1C2A24FF");
    EXPECT_EQ(ColorToHex(HexToColor("0x1c2a2480")), "1C2A2480");
    // Channels are limited to 0..1 before scaling, and 0.5 * 255 = 127.5 is rounded up to 128, hex
    // 80.
    EXPECT_EQ(ColorToHex({-1, 2, 0.5f, 1}), "00FF80FF");
    EXPECT_EQ(log.TakeLines(), Strings());
    // Wrong lengths and foreign letters give the default color and one log line per text.
    for (const char* text : {"", "#1C2A2", "#1C2A2G", "#1C2A24F", "red"}) EXPECT_EQ(HexToColor(text), Color()) << text;
    EXPECT_EQ(log.TakeLines().size(), 5u);
}

TEST(Utility, RoundedNumbersFitIntoAnInt) {
    constexpr int kMaxInt = std::numeric_limits<int>::max(), kMinInt = std::numeric_limits<int>::min();
    // Halves go to the even neighbor: 2.5 gives 2 and -3.5 gives -4. Values beyond the int range
    // stop at its ends, and NaN gives 0, since a plain cast of either would be undefined behavior.
    const struct {
        double value;
        int nearest, below, above;
    } rounded[] = {{2.5, 2, 2, 3},
                   {-3.5, -4, -4, -3},
                   {-0.2, 0, -1, 0},
                   {7, 7, 7, 7},
                   {1e18, kMaxInt, kMaxInt, kMaxInt},
                   {-1e18, kMinInt, kMinInt, kMinInt},
                   {std::nan(""), 0, 0, 0}};
    for (const auto& row : rounded) {
        EXPECT_EQ(RoundToInt(row.value), row.nearest) << row.value;
        EXPECT_EQ(FloorToInt(row.value), row.below) << row.value;
        EXPECT_EQ(CeilToInt(row.value), row.above) << row.value;
    }
    // 0.125 is exact in binary, so this is a true tie and the even digit 2 wins.
    EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
    EXPECT_EQ(TruncateToInt(-3.9), -3);
    EXPECT_EQ(TruncateToInt(1e12), kMaxInt);
}

TEST(Codecs, HexAndDigestsMatchKnownResults) {
    EXPECT_EQ(CodecUtils::Hex("\x0a\xff"), "0aff");
    // Digits of either case are read, and a last digit without a partner is ignored.
    EXPECT_EQ(CodecUtils::UnHex("0aFf1"), "\x0a\xff");
    EXPECT_THROW(CodecUtils::UnHex("0x"), std::invalid_argument);
    // The digest functions return raw bytes, hence the Hex around them. Both expected values are
    // published test vectors.
    EXPECT_EQ(CodecUtils::Hex(CodecUtils::Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(CodecUtils::Hex(CodecUtils::HmacSha256("Jefe", "what do ya want for nothing?")),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(Codecs, EncodedAmountsNeverChangeAndDamageIsDetected) {
    // Fixed texts are needed besides the round trip: an encoding changed in both directions alike
    // would still round-trip, but could no longer read amounts encoded before.
    const std::pair<int, const char*> rows[] = {{0, "fmhapemekpfj"},
                                                {1, "iajecgadihie"},
                                                {80, "iodnjflpchef"},
                                                {100, "kjboknjkppno"},
                                                {-1, "pldipeokcinb"},
                                                {2147483647, "jgacbjnakinb"},
                                                {std::numeric_limits<int>::min(), "phdlnpipcpfj"}};
    for (const auto& [number, text] : rows) {
        EXPECT_EQ(DecodeUtil::EncodeToStr(number), text);
        EXPECT_EQ(DecodeUtil::DecodeToInt(text), number);
        EXPECT_EQ(DecodeUtil::DecryptInt(DecodeUtil::EncryptInt(number)), number);
    }
    const std::string encoded = "iodnjflpchef";
    int refusedCount = 0;
    // Replaces every letter in turn by each of the 25 others, so no single wrong letter may decode
    // to some other amount.
    for (std::size_t index = 0; index < encoded.size(); ++index) {
        for (char letter = 'a'; letter <= 'z'; ++letter) {
            std::string damaged = encoded;
            damaged[index] = letter;
            if (damaged == encoded) continue;
            EXPECT_THROW(DecodeUtil::DecodeToInt(damaged), std::invalid_argument) << damaged;
            ++refusedCount;
        }
    }
    // Proves that the loops really tried all 300 damaged texts.
    EXPECT_EQ(refusedCount, 12 * 25);
    for (const char* damaged : {"", "80", "iodnjflpche", "iodnjflpcheff", "IODNJFLPCHEF"}) {
        EXPECT_THROW(DecodeUtil::DecodeToInt(damaged), std::invalid_argument) << damaged;
    }
}

TEST(Text, UnicodeTextSurvivesConversions) {
    // ß stays as it is, because its usual capital form would be two letters.
    EXPECT_EQ(ToUpper("straße é я"), "STRAßE É Я");
    // Counts characters, not bytes: these four take 12 bytes in UTF-8.
    EXPECT_EQ(CharacterCount("ไทย日"), 4u);
    EXPECT_TRUE(Tovra::StringUtils::HasChinese("ab国"));
    EXPECT_FALSE(Tovra::StringUtils::HasChinese("ひらがな é"));
    for (const char* text : {"plain", "日本 ไทย é", "😀😀", ""}) {
        EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
        for (const char* key : {"k", "鍵é", "😀"}) {
            // Applying the same key twice restores the text, also when text or key hold characters
            // that take two UTF-16 units.
            EXPECT_EQ(Tovra::Utils::XorEncrypt(Tovra::Utils::XorEncrypt(text, key), key), text) << text << " " << key;
        }
    }
    // Surrogates that form pairs by chance, or have no partner, survive the round trip, too.
    for (std::u16string units : {u"\xD83D", u"\xDE00\xD83D", u"\xD83D\xDE00", u"a\xDFFF"}) {
        EXPECT_EQ(ToUtf16(FromUtf16(units)), units);
    }
    EXPECT_THROW(Tovra::Utils::XorEncrypt("text", ""), std::invalid_argument);
    // Each part is worth 100 times the next: 1 * 10000 + 2 * 100 + 3. With two parts, 2.10 gives 2
    // * 100 + 10.
    EXPECT_EQ(Tovra::Utils::VersionToInt("1.2.3"), 10203);
    EXPECT_EQ(Tovra::Utils::VersionToInt("2.10"), 210);
    EXPECT_EQ(Tovra::Utils::ListToString(std::vector<int>{1, 2}), "1,2");
}
}  // namespace
