/*
 * Checks access to the game's managers, from several threads and with none registered, and the
 * sums behind the ability chart.
 */
#include <gtest/gtest.h>

#include <thread>

#include "LogCapture.h"
#include "career/SmallTables.h"
#include "career/progression/Progression.h"
#include "facade/Belongings.h"
#include "facade/Seasons.h"
#include "facade/Training.h"
#include "facade/UIDataManager.h"

TEST(Facade, AllThreadsGetTheSameManager) {
    RegisterProgressionManagers();
    GameLogic::IItemManager* managers[8] = {};
    std::vector<std::thread> threads;
    for (auto& manager : managers) threads.emplace_back([&manager] { manager = &GameLogic::Item(); });
    for (auto& thread : threads) thread.join();
    for (const auto* manager : managers) EXPECT_EQ(manager, &GameLogic::Item());
}

// GoogleTest runs suites whose names end in DeathTest first, so the threads above don't exist yet.
// The managers stay cleared afterwards, which is why that test registers them itself.
TEST(FacadeDeathTest, MissingManagerEndsTheProgram) {
    GameLogic::TheManagers() = {};
    EXPECT_DEATH(GameLogic::Round(), "Round was asked for");
}

TEST(Facade, RadarChartAddsUpWeightedAbilities) {
    SetTable<ConfAbility>(
        "Id,HexAttrs\n1,200001:50|200002:0|200003:0|200004:0|200005:0\n"
        "2,200001:50|200002:100|200003:0|200004:0|200005:20\n3,200003:100\n");
    LogCapture log;
    const AbilityLevels levels = {{static_cast<ConfAbilityEnum>(1), 74},
                                  {static_cast<ConfAbilityEnum>(2), 370},
                                  {static_cast<ConfAbilityEnum>(3), 900}};
    std::vector<float> values;
    for (const auto& [core, value] : UIDataManager::GetRadarDataDict(levels)) values.push_back(value);
    // The first value is 74 * 50% + 370 * 50% = 222, which is 0.6 of 370. The last is 370 * 20% =
    // 74, or 0.2. The third would exceed 1 with 900 and is capped, while the total below adds the
    // full 900.
    EXPECT_EQ(values, (std::vector<float>{0.6f, 1, 1, 0, 0.2f}));
    EXPECT_EQ(log.TakeLines().size(), 4u) << "one line for each weight that ability 3 lacks";
    EXPECT_EQ(UIDataManager::GetAbilityTotalLevel(levels), 1344);
}
