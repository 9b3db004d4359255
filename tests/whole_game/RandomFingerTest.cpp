// Random presses in the real program. PRESSES=500000 ./test finger runs longer, and restarts the program on the same
// saves after every 25,000 presses.
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <regex>

#include "whole_game/Program.h"

namespace {
// These log lines are expected, because the random steps include clock jumps and failing videos.
const std::regex kExpectedErrors(
    "error: GOLF: (AdManager , LoadRewardedAd , Rewarded ad failed|Receive email reward fail)\n");

TEST(RandomFinger, PressesCauseNoErrors) {
    const char* const requestedPresses = std::getenv("PRESSES");
    constexpr int kPressesPerStart = 25000;
    const Program program;
    for (int remainingPresses = requestedPresses ? std::atoi(requestedPresses) : 1500, start = 1; remainingPresses > 0;
         remainingPresses -= kPressesPerStart, ++start) {
        const ProgramResult result = program.Drive(
            "seed " + std::to_string(start) + "\nwait LoadingUI.enterButton 20\n" +
            (start == 1 ? "tell \"role Ann BALANCED GB 300074\"\n" : "") +
            // Random presses would never get through the guided match.
            "answer league played\n"
            "expect log \"InitVantorServices\"\nfinger " +
            std::to_string(std::min(remainingPresses, kPressesPerStart)) + " " + std::to_string(start) + "\n");
        ASSERT_EQ(result.exitCode, 0) << "start " << start << "\n" << result.output;
        ASSERT_THAT(std::regex_replace(result.output, kExpectedErrors, ""),
                    testing::Not(testing::ContainsRegex("(error|warning): ")))
            << "start " << start;
    }
}
}  // namespace
