/*
 * Turns the list of golfer slots into a string with one letter for each slot, so that one
 * comparison checks both order and number.
 */
#include "career/lobby/RoleSlots.h"

#include <gtest/gtest.h>

#include "career/Golfer.h"

namespace {
// "G" a golfer, "f" a free slot, "+" the slot to unlock.
std::string SlotKinds() {
    std::string kinds;
    for (const auto& slot : UIDataManager::GetSelectRoleOSAList()) {
        kinds += slot.isCreateSlot ? '+' : slot.roleId > 0 ? 'G' : 'f';
    }
    return kinds;
}

TEST(RoleSlots, ListsGolfersThenFreeSlotsThenOneToUnlock) {
    Golfer golfer;
    EXPECT_EQ(SlotKinds(), "G+");
    golfer.Account().unlocked = 2;
    EXPECT_EQ(SlotKinds(), "Gff+");
    golfer.AddGolfer();
    EXPECT_EQ(SlotKinds(), "GGf+");
    // The usable slots are unlocked + 1: here 26, two taken and 24 free. At this size no slot to
    // unlock follows.
    golfer.Account().unlocked = 25;
    EXPECT_EQ(SlotKinds(), "GG" + std::string(24, 'f'));
    DataManager::Instance().roleMinDict.clear();
    golfer.Account().unlocked = 0;
    EXPECT_EQ(SlotKinds(), "f+");
}
}  // namespace
