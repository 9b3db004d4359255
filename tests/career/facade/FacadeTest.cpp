// Includes the facade first: it must stand by itself.
#include "career/facade/GameLogic.h"

#include <gtest/gtest.h>

#include <thread>

#include "../../LogLines.h"
#include "career/progression/Progression.h"

TEST(Facade, GivesOneObjectToAllThreads) {
    InstallProgression();
    GameLogic::IItemManager* seen[8] = {};
    std::vector<std::thread> threads;
    // Each thread writes to its own element of `seen`, and the elements are read only after all
    // threads have been joined.
    for (auto& manager : seen) threads.emplace_back([&manager] { manager = &GameLogic::Item(); });
    for (auto& thread : threads) thread.join();
    for (const auto* manager : seen) EXPECT_EQ(manager, &GameLogic::Item());
}

TEST(Facade, NamesEachManagerThatIsNotThere) {
    LogLines log;
    GameLogic::TheManagers() = {};
    InstallProgression();
// Expands to one lookup per entry of CAREER_MANAGERS, so a manager added to that list is covered
// here, too.
#define LOOK(Name, Interface) GameLogic::Name();
    CAREER_MANAGERS(LOOK)
#undef LOOK
    for (const std::string& line : log.Take()) EXPECT_TRUE(line.starts_with("GameLogic::")) << line;
    // The call must give 0 and add no line to the log.
    EXPECT_EQ(GameLogic::Round().GetBattleErning(), 0);  // the simulation's, which this test does not link
    EXPECT_TRUE(log.Take().empty());
}
