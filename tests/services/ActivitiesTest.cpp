// Activities that the backend announces stay open until they end, by the start-up clock (see TimeUtils.h).
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "engine/base/Clock.h"
#include "services/ActivityManager.h"
#include "services/LocalServiceBehavior.h"

using Strings = std::vector<std::string>;

TEST(ActivitiesTest, StayOpenUntilTheirEnd) {
    const TempFolder folder;
    LogCapture log_;
    Clock::Reset();
    Clock::Simulate();
    // Noon is set before Startup, so the start-up clock begins there. The later check of the
    // seconds to midnight relies on it: once a minute has passed, 12 * 3600 - 60 = 43140 are left.
    Clock::SetUtcTicks(DateTime(2025, 12, 25, 12, 0, 0).ticks);
    TimeUtils::Startup();
    // The time stamp counts milliseconds, while the ends in an activity list are in seconds.
    const std::int64_t now = TimeUtils::UTCTimeStampByStartup() / 1000;
    EXPECT_FALSE(ActivityManager::IsActivityOpen(ActivityID::christmas));
    // Christmas stands second in the list and ends first, yet it gives the background, so neither
    // the list's order nor the later end decides.
    ActivityManager::RefreshActivityList({{ActivityID::halloween, now + 100}, {ActivityID::christmas, now + 50}});
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Christmas);
    EXPECT_NEAR(ActivityManager::GetActivityRemainSeconds(ActivityID::christmas), 49, 1);
    // Sixty seconds go past the end at 50 but not the one at 100, so Halloween alone stays open.
    Clock::Advance(60);
    EXPECT_FALSE(ActivityManager::IsActivityOpen(ActivityID::christmas));
    EXPECT_EQ(ActivityManager::GetActivityRemainSeconds(ActivityID::christmas), 0);
    // After an activity has ended, this call comes before the background is read again, which then
    // follows what is still open.
    ActivityManager::SaveLoadingBgByActivity();
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Halloween);
    EXPECT_NEAR(ActivityManager::GetSecondsToNextUTCZero(), 12 * 3600 - 60, 2);
    EXPECT_EQ(log_.TakeLines(), Strings());

    // One id is given twice: the entry whose end has passed must not close the other. The new list
    // replaces the old one, so Christmas has no data left.
    ActivityManager::RefreshActivityList({{ActivityID::weekend, now + 100}, {ActivityID::weekend, now - 100}});
    EXPECT_TRUE(ActivityManager::IsActivityOpen(ActivityID::weekend));
    EXPECT_EQ(ActivityManager::GetActivityData(ActivityID::christmas), nullptr);
    EXPECT_EQ(log_.TakeLines().size(), 2u);
    ActivityManager::RefreshActivityList({});
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Normal);
    Clock::Reset();
}

TEST(LocalServiceBehaviorTest, AcceptsOnlyKnownCommands) {
    LocalServiceBehavior behavior;
    for (const char* command : {"web slow 20", "web up", "store later", "store paid", "video twice", "country CH",
                                "mail a b 1:2:3", "banned", "activity christmas 5", "update 2 a b"}) {
        EXPECT_TRUE(behavior.ApplyCommand(Split(command, " "))) << command;
    }
    // The empty command is one empty word and not an empty list, because the failure message reads
    // words.front().
    for (const Strings& words :
         {Strings{""}, Strings{"video"}, Strings{"activity", "easter", "5"}, Strings{"update", "x"},
          Strings{"web", "slow", "soon"}, Strings{"store", "broken"}, Strings{"nonsense"}}) {
        EXPECT_FALSE(behavior.ApplyCommand(words)) << words.front();
    }
}
