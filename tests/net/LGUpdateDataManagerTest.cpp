/*
 * Checks what the game keeps of the server's state: the player's records and the server's time.
 * One test passes a change to the data manager and follows the events, the stored records and the
 * resource counts that come of it. The other moves a simulated clock and compares the server time
 * derived from it. Both managers are single instances that outlive a test, so the tests clear or
 * restore what they set.
 */
#include "net/LGUpdateDataManager.h"

#include <gmock/gmock.h>

#include "LogCapture.h"
#include "core/ActionManager.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPvpEnums.h"
#include "engine/base/Clock.h"
#include "net/LGTimeManager.h"

using testing::ElementsAre;

TEST(LGUpdateDataManagerTest, EachChangedRecordRaisesItsEvent) {
    auto& data = LGUpdateDataManager::Instance();
    data.ClearAllCacheData();
    EXPECT_TRUE(data.HasBattleGuide());
    // With no role known yet, an empty role counts as the player's own. It no longer does once the
    // uid is 5.
    EXPECT_TRUE(data.IsMe(proto::Role()));

    ScopedListeners listeners;
    std::vector<std::string> events;
    listeners.Add(ActionManager::UpdateData::RefreshUser, [&] { events.push_back("user"); });
    listeners.Add(ActionManager::UpdateData::RefreshRole, [&] { events.push_back("role"); });
    listeners.Add(ActionManager::UpdateData::RefreshGoods, [&] { events.push_back("goods"); });
    listeners.Add(ActionManager::UpdateData::RefreshConquestCourse, [&] { events.push_back("conquest"); });

    proto::NotifyDataChange change;
    change.mutable_updatedata()->mutable_role()->set_cup(7);
    change.mutable_updatedata()->mutable_role()->set_win(1);
    change.mutable_updatedata()->mutable_role()->set_uid(5);
    change.mutable_updatedata()->mutable_user()->set_gold(1234);
    change.mutable_updatelistdata()->add_conquestcoursemap()->set_id(1);
    change.mutable_updatelistdata()->add_goods()->set_id(3);
    // Adds and deletes the same id in one change. Additions are handled first, so the list ends up
    // empty and goods are reported twice.
    change.mutable_deletelistdata()->add_goods(3);
    data.OnNotifyDataChange(proto::FAIL, change);  // the code makes no difference
    // Three changed fields of the role give one event, and the order is not the one in which the
    // change was filled.
    EXPECT_THAT(events, ElementsAre("user", "role", "goods", "conquest", "goods"));
    EXPECT_EQ(data.UpdateListData().goods_size(), 0);
    EXPECT_FALSE(data.HasBattleGuide());
    EXPECT_FALSE(data.IsMe(proto::Role()));

    using enum ConfPvpResourceEnum;
    LogCapture log;
    EXPECT_EQ(data.GetResouceCount(GOLD), 1234);
    EXPECT_EQ(data.GetResouceCount(CUP), 7);
    // A resource without a count gives 0 and leaves one line in the log.
    EXPECT_EQ(data.GetResouceCount(static_cast<ConfPvpResourceEnum>(6)), 0);
    EXPECT_EQ(log.TakeLines().size(), 1u);
    events.clear();
    data.ClearAllCacheData();
    EXPECT_THAT(events, ElementsAre());
    EXPECT_EQ(data.GetResouceCount(GOLD), 0);
}

TEST(LGTimeManagerTest, FollowsTheServersClock) {
    Clock::Simulate();
    LogCapture log;
    auto& time = LGTimeManager::Instance();
    const std::int64_t now = TimeUtils::NowEx();
    EXPECT_EQ(time.ServerTimeEx(), now);
    time.SetServerTime(now + 5000);
    time.SetServerTime(0);  // not a valid time
    time.SetServerTime(-1);
    // The server was 5000 ms ahead and one second passes, which makes 6000. The 0 and -1 before
    // must not have moved it.
    Clock::Advance(1);
    EXPECT_EQ(time.ServerTimeEx(), now + 6000);
    // Brings the difference back to zero before the real clock returns, so later tests don't
    // inherit it.
    time.SetServerTime(TimeUtils::NowEx());
    Clock::Reset();
}
