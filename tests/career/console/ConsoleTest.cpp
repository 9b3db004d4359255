/*
 * Runs scripts through the Console and checks what it prints, when it stops and what it leaves on
 * disk. RunCommands feeds it a text and collects its output. For the saves, the records in memory
 * and the ones decoded from the files are brought into the same printed form and compared as
 * strings. Both sides read the global golfer, so a Career or Golfer must exist before any command
 * runs.
 */
#include "career/console/Console.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "../sim/Career.h"
#include "career/progression/LuckyWheelManager.h"
#include "career/sim/DraftManager.h"
#include "core/GameConst.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfStory.h"
#include "data/save/RecordUtil.h"
#include "data/save/SaveFormat.h"
#include "data/save/SavePrint.h"
#include "facade/Belongings.h"
#include "facade/Goals.h"
#include "facade/News.h"
#include "facade/SideCompetitions.h"
#include "facade/Training.h"
#include "services/ActivityManager.h"

namespace {
// `succeeded` is what Console::Run returns, and `output` holds the printed lines, each ended by a
// newline.
struct RunResult {
    bool succeeded;
    std::string output;
};

// Each call creates a Console of its own, while the game's state stays as earlier calls left it.
// The name "file" is what error messages put before the line number, as in "file:2:".
RunResult RunCommands(const std::string& commands) {
    RunResult result{};
    Console console([&](const std::string& line) { result.output += line + "\n"; });
    std::istringstream stream(commands);
    result.succeeded = console.Run(stream, "file");
    return result;
}

// The file names are fixed labels that give both sides of a comparison the same headings, whatever
// the golfer's id is. Comparing text rather than bytes lets a failure show the field that differs.
std::string PrintRecords(const GameData& account, const RoleMiniData& summary, const RoleData& role) {
    return FormatSavedFile("GameData.dat", Encode(account)).text +
           FormatSavedFile("UserMinData1.dat", Encode(summary)).text +
           FormatSavedFile("UserData1.dat", Encode(role)).text;
}
std::string PrintRecords() {
    return PrintRecords(FastLink::GameData(), FastLink::RoleMiniData(), FastLink::RoleData());
}
// Reads the files from disk again instead of using the objects in memory, so a change that was
// never saved shows up as a difference. A file that doesn't exist is decoded from an empty string.
std::string PrintSavedRecords() {
    const std::string folder = RecordUtil::MakeDirPath("") + "/", file = std::to_string(FastLink::RoleId()) + ".dat";
    GameData account;
    RoleMiniData summary;
    RoleData role;
    Decode(Files::Read(folder + "GameData.dat").value_or(""), account);
    Decode(Files::Read(folder + "UserMinData" + file).value_or(""), summary);
    Decode(Files::Read(folder + "UserData" + file).value_or(""), role);
    return PrintRecords(account, summary, role);
}

void Add(ConfResourceEnum resource, int count) {
    const ItemData item(ConfItemTypeEnum::RESOUCE, static_cast<int>(resource), count);
    GameLogic::Item().AddOneItem(item, ItemChangeReason::DevelopTest, false, true);
}
// Experience is stored multiplied by EXP_TIMES, so the amount is scaled before it is added.
// NextExp then spends it on one ability.
void AllotExp(int exp) {
    GameLogic::Role().AddFreeExp(exp * GameConst::EXP_TIMES);
    GameLogic::Role().NextExp(ConfAbilityEnum::Flop_Shot);
}
}  // namespace

TEST(Console, PrintsOutputTipsAndChangedCounts) {
    Golfer golfer;
    // Comments and empty lines leave no trace in the output. The payment asks for two tickets when
    // only one was granted, so it must be refused.
    const RunResult result = RunCommands(
        "# a comment\n\ngrant 1:2:50|3:300001:1   # and another\nexpect diamonds 0 -> 50\npay 3:300001:2\nexpect "
        "refused\n"
        "expect no ->\n");
    EXPECT_TRUE(result.succeeded);
    // Compares the output up to the first `expect` exactly, which covers the echoed command
    // without its comment, the granted items and the changed counts.
    EXPECT_EQ(result.output.substr(0, result.output.find("> expect")),
              "> grant 1:2:50|3:300001:1\n  1:2:50 diamonds\n  3:300001:1 ticket\n  diamonds 0 -> 50\n"
              "  goods.300001 0 -> 1\n");
    EXPECT_THAT(result.output, testing::HasSubstr("  tip: "));
    // The tip must have gone to the console's output, and none may be left waiting in the golfer's
    // list.
    EXPECT_TRUE(golfer.tips.empty());
}

TEST(Console, ReportsLineAndReasonOfAnInvalidCommand) {
    Golfer golfer;
    struct Case {
        const char* command;
        const char* expected;
    };
    // The `show` in front makes each command the second line, hence "file:2:" in the expected
    // text. It also gives `expect rain` an earlier answer to search.
    for (const Case& c :
         std::vector<Case>{{"fly home", "file:2: there is no command 'fly'; the commands are role login"},
                           {"box 1", "file:2: an argument is missing; usage: box ID COUNT"},
                           {"box 1 many", "'many' is not a whole number"},
                           {"club Spoon", "'Spoon' is not one of Driver Long_Iron"},
                           {"claim luck 1", "'luck' is not one of achievement box"},
                           {"grant 1:2:5|1:1:-5", "an amount cannot be negative"},
                           {"tournament 1001 3 1", "match 1001 has no stage 3"},
                           {"clock 5m", "'5m' is not a time"},
                           {"clock +2147483647d", "more than 100 years"},
                           {"expect rain", "the last answer does not contain this"}}) {
        SCOPED_TRACE(c.command);
        const RunResult result = RunCommands("show\n" + std::string(c.command) + "\nshow\n");
        EXPECT_FALSE(result.succeeded);
        EXPECT_THAT(result.output, testing::HasSubstr(c.expected));
        EXPECT_FALSE(result.output.ends_with("> show\n"));
    }
}

// An error in the game is printed and the script goes on, unlike an invalid command, which makes
// Run fail. Without role data the ticket can't be granted, but diamonds belong to the account, so
// the second command still works.
TEST(Console, ContinuesAfterAnErrorInTheGame) {
    Golfer golfer;
    DataManager::Instance().roleData.reset();
    DataManager::Instance().roleMiniData.reset();
    const RunResult result = RunCommands("grant 3:300001:1\ngrant 1:2:5\n");
    EXPECT_TRUE(result.succeeded);
    EXPECT_THAT(result.output, testing::HasSubstr("  error: "));
    EXPECT_EQ(golfer.Account().Diamond(), 5);
}

// Players may quit at any moment, so the changes of a command must be on disk when it ends.
TEST(Console, EachCommandSavesItsChanges) {
    // The path is relative, so the test has to run from the root of the project; the iterator
    // throws if the folder doesn't exist.
    for (const auto& file : std::filesystem::recursive_directory_iterator("tests/career")) {
        if (file.path().extension() != ".career" || file.path().stem() == "whole") continue;
        Career career;
        std::ifstream commands(file.path());
        for (std::string command; std::getline(commands, command);) {
            // An `expect` looks at an earlier answer, but here each line runs in a Console of its
            // own.
            if (command.starts_with("expect")) continue;
            RunCommands(command);
            // The golfer's record is written here before the comparison, so after these two
            // commands a difference can be expected only in the other two records.
            if (command.starts_with("login") || command == "restart") SaveData(career.Role());  // a new day's tasks
            EXPECT_EQ(PrintSavedRecords(), PrintRecords()) << file.path() << ": " << command;
        }
    }
}

// The actions share one career and run in the order of the table, and some need the ones before
// them: talent 203 must be unlocked before it is raised. An unsaved change can also fail later
// rows until something saves the record, so look at the first name that is reported.
TEST(Console, ActionsWithoutACommandSaveTheirChanges) {
    Career career;
    // Prepares what the actions use up: a sign-up to confirm, diamonds to spend and a special
    // training to shorten.
    GameLogic::DraftManager::Instance().DraftSignUp(ConfMatchEnum::CGL, "", 0, 0);
    Add(ConfResourceEnum::DIAMOND, 1000);
    GameLogic::Train().LearnSpecialSkill(301);
    // The actions are plain function pointers, so their lambdas can't capture anything and reach
    // the career through the global accessors.
    const std::pair<const char*, void (*)()> actions[] = {
        {"entering the draft", [] { GameLogic::Draft().ConfirmDraftSignUp(); }},
        {"improving the form", [] { GameLogic::Role().Recover2Status(90, false); }},
        {"unlocking a slot for a golfer", [] { GameLogic::Game().UnlockByVideo(); }},
        {"buying a ticket for diamonds",
         [] {
             GameLogic::Item().ExchangeItem({ConfItemTypeEnum::RESOUCE, static_cast<int>(ConfResourceEnum::DIAMOND), 1},
                                            {ConfItemTypeEnum::GOODS, 300001, 1}, ItemChangeReason::BuyShop);
         }},
        {"buying a daily offer", [] { GameLogic::Game().AddShopLimit(1, 1, true); }},
        {"removing the videos", [] { GameLogic::Game().SetAdFree(); }},
        {"buying the growth pack", [] { GameLogic::Game().SaveGrowthGiftPackBuyTime(); }},
        {"buying the battle pass", [] { GameLogic::BattlePass().UnlockBattlePassPremium(); }},
        {"buying the next battle pass", [] { GameLogic::BattlePass().UnlockBattlePassPremium(); }},
        {"earning points for the battle pass", [] { Add(ConfResourceEnum::BS_POINT, 300); }},
        {"buying a level of the battle pass", [] { GameLogic::BattlePass().UpgradeBattlePass(); }},
        {"looking at the lucky wheel", [] { LuckyWheelManager::Instance().TryRefreshAndGet(); }},
        {"choosing the clubs of an offer", [] { GameLogic::Role().SelectTriggerGiftItem(1101, {0, 1}); }},
        {"buying an offer", [] { GameLogic::Role().BuyTriggerGift(1101); }},
        {"allotting experience", [] { AllotExp(10); }},
        {"reaching a level", [] { AllotExp(5000); }},
        {"shortening a special training", [] { GameLogic::Train().SpeedUpSpecialTrainCD(); }},
        {"finishing a special training early",
         [] {
             for (int half = 0; half < 5; ++half) GameLogic::Train().SpeedUpSpecialTrainCD();
         }},
        {"claiming the gift for the mastery of clubs",
         [] {
             FastLink::RoleData().matchData.celebrityMatch.shaftMaster = ConfConst::CELEBRITY_SHAFT_MASTER_PROGRESS;
             // Saves the prepared progress, so that a difference found afterwards comes from
             // claiming the gift.
             SaveData(FastLink::RoleData());
             GameLogic::Celebrity().ClaimShaftMasterReward();
         }},
        {"unlocking a talent with a video",
         [] {
             FastLink::RoleData().UnlockTalent(202);  // a neighbour of talent 203
             GameLogic::TalentMgr().UnlockTalent(203);
         }},
        {"raising a talent for diamonds",
         [] {
             // Replaces the table with a single row: level 2 of talent 203 costs 1:2:1, which is
             // one diamond.
             SetTable<ConfTalentLevelUp>("Id,TalentId,Level,UpgradeNeed\n1,203,2,1:2:1\n");
             GameLogic::TalentMgr().UpgradeTalent(203);
         }},
        {"claiming diamonds for a Christmas task",
         [] {
             SetTable<ConfXmasTask>("Id,Reward\n1,1:2:5\n");
             ActivityManager::RefreshActivityList(
                 {{ActivityID::christmas, TimeUtils::UTCTimeStampByStartup() / 1000 + 60}});
             std::vector<ItemData> items;
             GameLogic::XmasMgr().FinishTask(ConfXmasTaskEnum::LOGIN);
             GameLogic::XmasMgr().ClaimTask(ConfXmasTaskEnum::LOGIN, items);
             // Takes the activity off the list again, so that it doesn't affect the actions that
             // follow.
             ActivityManager::RefreshActivityList({});
         }},
        {"answering a life event that grants nothing",
         [] {
             // The answer has a message but no reward, so a save made while granting items can't
             // hide a missing one here.
             SetTable<ConfGameEventUserChoose>("Id,GameEventId,Message\n1,1,cs_no\n");
             GameLogic::Message().AnswerMessage(1, 1);
         }},
        {"deleting another golfer", [] { GameLogic::Role().DeleteRole(1); }},
    };
    for (const auto& [name, act] : actions) {
        act();
        EXPECT_EQ(PrintSavedRecords(), PrintRecords()) << name;
    }
}
