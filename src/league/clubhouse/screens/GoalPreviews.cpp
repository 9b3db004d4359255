// Preview data for achievements, quests, the league pass and statistics.
#include "league/clubhouse/screens/ClubhouseScreens.h"

#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/clubhouse/screens/LGAchvUI.h"
#include "league/clubhouse/screens/LGBattlePassBuyLevelUI.h"
#include "league/clubhouse/screens/LGBattlePassUI.h"
#include "league/clubhouse/screens/LGQuestUI.h"
#include "league/clubhouse/screens/LGRankUI.h"
#include "ui/common/ScreenPreviews.h"

namespace {
void FillAwards(std::int64_t count, int points, int box) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_achvpoint()->set_point(points);
    data.mutable_achvpoint()->set_reward(box);
    proto::UpdateListData lists;
    for (const ConfPvpAchv& award : ConfTable<ConfPvpAchv>().GetList()) {
        auto& counter = *lists.add_achvstats();
        counter.set_id(award.TriggerId);
        counter.set_trigid(award.TriggerId);
        counter.set_trigvalue(count);
        if (award.Id % 10 != 1) continue;
        auto& claimed = *lists.add_achv();
        claimed.set_id(award.Id);
        claimed.set_aid(award.Id);
    }
    LG::Data().DoRefreshUpdateData(data);
    LG::Data().DoRefreshUpdateListData(lists);
}

void FillQuests(std::initializer_list<int> counts) {
    LG::Data().ClearAllCacheData();
    proto::UpdateListData lists;
    for (const int count : counts) {
        auto& quest = *lists.add_quest();
        quest.set_id(lists.quest_size());
        quest.set_qid(lists.quest_size());
        quest.set_count(count);
        quest.set_time(lists.quest_size() == 1);
    }
    LG::Data().DoRefreshUpdateListData(lists);
}

void FillPass(int points, int claimed, bool premium, int days) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_user()->set_diamond(1'234'567'890);
    auto& pass = *data.mutable_battlepass();
    pass.set_round(1);
    pass.set_point(points);
    pass.set_normalreward(claimed);
    pass.set_premiumreward(premium ? claimed : 0);
    pass.set_premiumunlock(premium);
    pass.set_endtime(LG::Time().ServerTimeEx() + days * std::int64_t{86'400'000});
    LG::Data().DoRefreshUpdateData(data);
}

void FillBoard(int places) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData data;
    data.mutable_role()->set_uid(3);
    LG::Data().DoRefreshUpdateData(data);
    proto::GetStatRankResp board;
    board.set_type(proto::DRIVING_DISTANCE);
    const auto fill = [](proto::RankData& row, int place) {
        row.set_rank(place);
        row.set_record(310.25 - 0.5 * std::min(place, 100));
        row.mutable_role()->set_uid(place);
        row.mutable_role()->set_name(place % 2 ? "WWWWWWWWWWWWWWWW" : "Theo Marsh");
        row.mutable_role()->set_country(static_cast<int>(ConfCountryEnum::GB));
    };
    for (int place = 1; place <= std::min(places, 200); ++place) fill(*board.add_ranks(), place);
    if (places > 200) fill(*board.mutable_myrank(), places);
    LG::Rank().GetNewRankInfo(board);
}
}  // namespace

void RegisterGoalScreenPreviews() {
    const auto add = [](const char* name, std::function<void()> fill) {
        ScreenPreviews::Add(name, [fill = std::move(fill)]() -> ScreenPropertiesPtr { return fill(), nullptr; });
    };
    add("LGAchvUI", [] { FillAwards(30, 75, 2); });
    add("LGAchvUI:full", [] { FillAwards(1'234'567'890, 1'234'567'890, 99); });
    add("LGQuestUI", [] { FillQuests({1, 1, 5, 1, 0}); });
    add("LGBattlePassUI", [] { FillPass(5350, 3, false, 12); });
    add("LGBattlePassUI:last", [] { FillPass(33'500, 31, true, 1); });
    add("LGBattlePassUI:over", [] { FillPass(2000, 2, true, -1); });
    add("LGBattlePassBuyLevelUI", [] { FillPass(5350, 3, false, 12); });
    add("LGRankUI", [] { FillBoard(1'234'567'890); });
    add("LGRankUI:empty", [] { FillBoard(0); });
}
