// Random presses in the real program. PRESSES=500000 ./test finger runs longer, and restarts the program on the same
// saves after every 25,000 presses.
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <regex>

#include "whole_game/Program.h"

namespace {
// These log lines are expected, because the random steps include clock jumps and failing videos.
const std::regex kExpected(
    "error: GOLF: (AdManager , LoadRewardedAd , Rewarded ad failed|Receive email reward fail)\n");

TEST(RandomFinger, PressesCauseNoErrors) {
    const char* const wanted = std::getenv("PRESSES");
    constexpr int kPressesPerStart = 25000;
    const Program program;
    for (int left = wanted ? std::atoi(wanted) : 1500, start = 1; left > 0; left -= kPressesPerStart, ++start) {
        const ProgramResult ended =
            program.Drive("seed " + std::to_string(start) + "\nwait LoadingUI.enterButton 20\n" +
                          (start == 1 ? "tell \"role Ann BALANCED GB 300074\"\n" : "") +
                          // Random presses would never get through the guided match.
                          "answer league played\n"
                          "expect log \"InitVantorServices\"\nfinger " +
                          std::to_string(std::min(left, kPressesPerStart)) + " " + std::to_string(start) + "\n");
        ASSERT_EQ(ended.code, 0) << "start " << start << "\n" << ended.text;
        ASSERT_THAT(std::regex_replace(ended.text, kExpected, ""),
                    testing::Not(testing::ContainsRegex("(error|warning): ")))
            << "start " << start;
    }
}
}  // namespace
