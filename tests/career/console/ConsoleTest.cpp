#include "career/console/Console.h"

#include <gmock/gmock.h>

#include <sstream>

#include "career/Golfer.h"

namespace {
struct Answer {
    bool good;
    std::string lines;
};

Answer Play(const std::string& orders) {
    Answer answer{};
    Console console([&](const std::string& line) { answer.lines += line + "\n"; });
    std::istringstream stream(orders);
    answer.good = console.Run(stream, "file");
    return answer;
}
}  // namespace

TEST(Console, PrintsOutputTipsAndChangedCounts) {
    Golfer golfer;
    const Answer answer = Play(
        "# a comment\n\ngrant 1:2:50|3:300001:1   # and another\nexpect diamonds 0 -> 50\npay 3:300001:2\nexpect "
        "refused\n"
        "expect no ->\n");
    EXPECT_TRUE(answer.good);
    EXPECT_EQ(answer.lines.substr(0, answer.lines.find("> expect")),
              "> grant 1:2:50|3:300001:1\n  1:2:50 diamonds\n  3:300001:1 ticket\n  diamonds 0 -> 50\n"
              "  goods.300001 0 -> 1\n");
    EXPECT_THAT(answer.lines, testing::HasSubstr("  tip: "));
    EXPECT_TRUE(golfer.tips.empty());
}

TEST(Console, ReportsLineAndReasonOfAnInvalidCommand) {
    Golfer golfer;
    struct Case {
        const char* order;
        const char* told;
    };
    for (const Case& c :
         std::vector<Case>{{"fly home", "file:2: there is no command 'fly'; the commands are role login"},
                           {"box 1", "file:2: an argument is missing; usage: box ID COUNT"},
                           {"box 1 many", "'many' is not a whole number"},
                           {"club Spoon", "'Spoon' is not one of Driver Long_Iron"},
                           {"claim luck 1", "'luck' is not one of achievement box"},
                           {"grant 1:2:5|1:1:-5", "an amount cannot be negative"},
                           {"event 1001 3 1", "match 1001 has no stage 3"},
                           {"clock 5m", "'5m' is not a time"},
                           {"clock +2147483647d", "more than 100 years"},
                           {"expect rain", "the last answer does not contain this"}}) {
        SCOPED_TRACE(c.order);
        const Answer answer = Play("show\n" + std::string(c.order) + "\nshow\n");
        EXPECT_FALSE(answer.good);
        EXPECT_THAT(answer.lines, testing::HasSubstr(c.told));
        EXPECT_FALSE(answer.lines.ends_with("> show\n"));
    }
}

TEST(Console, ContinuesAfterAnErrorInTheGame) {
    Golfer golfer;
    DataManager::Instance().roleData.reset();
    DataManager::Instance().roleMiniData.reset();
    const Answer answer = Play("grant 3:300001:1\ngrant 1:2:5\n");
    EXPECT_TRUE(answer.good);
    EXPECT_THAT(answer.lines, testing::HasSubstr("  error: "));
    EXPECT_EQ(golfer.Account().Diamond(), 5);
}
