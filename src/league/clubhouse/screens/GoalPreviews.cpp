// Preview data for achievements, quests, the league pass and statistics.
#include "league/clubhouse/screens/ClubhouseScreens.h"

#include <proto/proto_user.pb.h>

#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/clubhouse/screens/LGAchvUI.h"
#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"
#include "league/clubhouse/screens/LGBattlePassUI.h"
#include "league/clubhouse/screens/LGQuestUI.h"
#include "league/clubhouse/screens/LGRankUI.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Gives the trigger of every achievement the same count, whatever that achievement needs, so one
// number decides how many of them are finished. Points and the last claimed box are set separately
// and need not match the count.
void FillAchievements(std::int64_t count, int points, int lastClaimedBox) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_achvpoint()->set_point(points);
    data.mutable_achvpoint()->set_reward(lastClaimedBox);
    proto::UpdateListData lists;
    for (const ConfPvpAchv& achievement : ConfTable<ConfPvpAchv>().GetList()) {
        auto& counter = *lists.add_achvstats();
        counter.set_id(achievement.TriggerId);
        counter.set_trigid(achievement.TriggerId);
        counter.set_trigvalue(count);
        // Only achievements whose Id ends in 1 get a record as claimed. They get it even with a
        // count of 0, but UpdateAward in LGAchvUI.cpp tests first whether an award is finished, so
        // an unfinished one still shows as open.
        if (achievement.Id % 10 != 1) continue;
        auto& claimed = *lists.add_achv();
        claimed.set_id(achievement.Id);
        claimed.set_aid(achievement.Id);
    }
    LG::Data().DoRefreshUpdateData(data);
    LG::Data().DoRefreshUpdateListData(lists);
}

// Creates one quest for each count. Ids are positions that start at 1, because quest_size()
// already includes the new quest: in {1, 1, 5, 1, 0} the quest with id 3 has count 5.
void FillQuests(std::initializer_list<int> counts) {
    LG::Data().ClearAllCacheData();
    proto::UpdateListData lists;
    for (const int count : counts) {
        auto& quest = *lists.add_quest();
        quest.set_id(lists.quest_size());
        quest.set_qid(lists.quest_size());
        quest.set_count(count);
        // The comparison gives 1 for the first quest and 0 for the others.
        quest.set_time(lists.quest_size() == 1);
    }
    LG::Data().DoRefreshUpdateListData(lists);
}

// Without premium, the claimed level counts for the free track only.
void FillBattlePass(int points, int claimedLevel, bool premium, int remainingDays) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_user()->set_diamond(1'234'567'890);
    auto& pass = *data.mutable_battlepass();
    pass.set_round(1);
    pass.set_point(points);
    pass.set_normalreward(claimedLevel);
    pass.set_premiumreward(premium ? claimedLevel : 0);
    pass.set_premiumunlock(premium);
    // Server time is in milliseconds, and a day has 86'400'000. The product needs 64 bits, since
    // 25 days would already overflow an int. With -1 the round ended a day ago.
    pass.set_endtime(LG::Time().ServerTimeEx() + remainingDays * std::int64_t{86'400'000});
    LG::Data().DoRefreshUpdateData(data);
}

// Builds a server reply and hands it to the rank manager. The list has at most 200 rows; a larger
// rankCount is sent as the player's own rank instead, and 0 gives an empty reply.
void FillLeaderboard(int rankCount) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_role()->set_uid(3);
    LG::Data().DoRefreshUpdateData(data);
    proto::GetStatRankResp reply;
    reply.set_type(proto::DRIVING_DISTANCE);
    const auto fillRow = [](proto::RankData& row, int rank) {
        row.set_rank(rank);
        // Falls from 309.75 for rank 1 to 260.25 for rank 100 and stays there. Without the limit,
        // a rank of 1'234'567'890 would get a huge negative distance.
        row.set_record(310.25 - 0.5 * std::min(rank, 100));
        row.mutable_role()->set_uid(rank);
        // Odd ranks get a very wide name and even ranks a short one, to show both in the same
        // column.
        row.mutable_role()->set_name(rank % 2 ? "WWWWWWWWWWWWWWWW" : "Theo Marsh");
        row.mutable_role()->set_country(static_cast<int>(ConfCountryEnum::GB));
    };
    for (int rank = 1; rank <= std::min(rankCount, 200); ++rank) fillRow(*reply.add_ranks(), rank);
    if (rankCount > 200) fillRow(*reply.mutable_myrank(), rankCount);
    LG::Rank().GetNewRankInfo(reply);
}
}  // namespace

void RegisterGoalScreenPreviews() {
    const auto addPreview = [](const char* name, std::function<void()> fill) {
        // The data is filled in each time the preview is opened, not at registration, so the
        // remaining time of a pass counts from that moment.
        ScreenPreviews::Add(name, [fill = std::move(fill)]() -> ScreenPropertiesPtr { return fill(), nullptr; });
    };
    addPreview("LGAchvUI", [] { FillAchievements(30, 75, 2); });
    addPreview("LGAchvUI:new", [] { FillAchievements(0, 0, 0); });
    addPreview("LGAchvUI:full", [] { FillAchievements(1'234'567'890, 1'234'567'890, 99); });
    addPreview("LGQuestUI", [] { FillQuests({1, 1, 5, 1, 0}); });
    addPreview("LGBattlePassUI", [] { FillBattlePass(5350, 3, false, 12); });
    addPreview("LGBattlePassUI:last", [] { FillBattlePass(33'500, 31, true, 1); });
    addPreview("LGBattlePassUI:over", [] { FillBattlePass(2000, 2, true, -1); });
    addPreview("LGBattlePassBuyLevelUI", [] { FillBattlePass(5350, 3, false, 12); });
    addPreview("LGRankUI", [] { FillLeaderboard(1'234'567'890); });
    addPreview("LGRankUI:empty", [] { FillLeaderboard(0); });
}
