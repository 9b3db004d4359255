#include "career/console/Console.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "../sim/Career.h"
#include "career/sim/DraftManager.h"
#include "data/save/RecordUtil.h"
#include "data/save/SaveFormat.h"
#include "data/save/SavePrint.h"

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

// Without the awards' counters, most of which are only saved with the next day that is played.
std::string PrintRecords(GameData account, const RoleData& role) {
    account.achievementData.dataDic = {};
    return PrintSave("GameData.dat", Encode(account)).text + PrintSave("UserData1.dat", Encode(role)).text;
}
std::string PrintSavedRecords() {
    const std::string folder = RecordUtil::MakeDirPath("") + "/";
    GameData account;
    RoleData role;
    Decode(Files::Read(folder + "GameData.dat").value_or(""), account);
    Decode(Files::Read(folder + "UserData" + std::to_string(FastLink::RoleId()) + ".dat").value_or(""), role);
    return PrintRecords(account, role);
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

// Players may quit at any moment, so the changes of a command must be on disk when it ends.
TEST(Console, EachCommandSavesItsChanges) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("tests/career")) {
        if (file.path().extension() != ".career" || file.path().stem() == "whole") continue;
        Career career;
        std::ifstream commands(file.path());
        for (std::string command; std::getline(commands, command);) {
            if (command.starts_with("expect")) continue;
            Play(command);
            if (command.starts_with("login") || command == "restart") SaveData(career.Role());  // a new day's tasks
            EXPECT_EQ(PrintSavedRecords(), PrintRecords(career.Account(), career.Role()))
                << file.path() << ": " << command;
        }
    }
}

TEST(Console, ActionsWithoutACommandSaveTheirChanges) {
    Career career;
    GameLogic::DraftManager::Instance().DraftSignUp(ConfMatchEnum::CGL, "", 0, 0);
    const std::pair<const char*, void (*)()> actions[] = {
        {"entering the draft", [] { GameLogic::Draft().ConfirmDraftSignUp(); }},
        {"improving the form", [] { GameLogic::Role().Recover2Status(90, false); }},
        {"unlocking a slot for a golfer", [] { GameLogic::Game().UnlockByVideo(); }},
        {"buying a daily offer", [] { GameLogic::Game().AddShopLimit(1, 1, true); }},
        {"removing the videos", [] { GameLogic::Game().SetAdFree(); }},
        {"buying the growth pack", [] { GameLogic::Game().SaveGrowthGiftPackBuyTime(); }},
    };
    for (const auto& [name, act] : actions) {
        act();
        EXPECT_EQ(PrintSavedRecords(), PrintRecords(career.Account(), career.Role())) << name;
    }
}
