// The lists before and after a draft between two tiers.
#include "career/flow/DraftRankData.h"

#include <gmock/gmock.h>

#include "../Golfer.h"
#include "career/sim/DayResultKinds.h"
#include "data/conf/ConfCalendarEnums.h"

using testing::ElementsAre;

namespace {
// Builds draft results from lists of strokes and checks the rows shown before and after the draft.
// MakeDraft() numbers the golfers from 101 to match the fixture's ConfNpc rows, and RowTexts()
// reduces rows to rank, tag and dividing line. The order of the golfers comes from the list, not
// from their totals.
class DraftLists : public testing::Test {
protected:
    DraftLists() {
        SetTable<ConfMatch>("Id,Name,NextId\n1002,Copper,1003\n1003,Silver,0\n");
        SetTable<ConfNpc>("Id,Name,Age\n101,Ann,18\n102,Bob,20\n103,Cy,22\n104,Dee,23\n105,Eve,40\n106,Flo,30\n");
        golfer_.log.TakeLines();
    }
    // Golfers with these strokes, best first; the player's golfer is the last one.
    DraftResult MakeDraft(const std::vector<int>& strokes, int selectCount) {
        std::vector<PlayerData> ranks;
        for (const int total : strokes) {
            const int id = 101 + static_cast<int>(ranks.size());
            // ranks.size() is still the count before this golfer is added, so the comparison is
            // true for the last one, who gets the player's id instead of a table id.
            ranks.push_back({.playerId = ranks.size() + 1 == strokes.size() ? FastLink::RoleId() : id});
            ranks.back().stats.MatchData[MatchDataId::TOTAL] = total;
        }
        const auto tournament = std::make_shared<MatchSchedule>();
        tournament->endDate = Date(2031, 8, 27);
        return {ConfEventEnum::Draft, ConfMatchEnum::Tier_B, ranks, selectCount, tournament};
    }
    static std::vector<std::string> RowTexts(const RankRows& rows) {
        std::vector<std::string> texts;
        for (const auto& row : rows) {
            texts.push_back(row->IsTitle() ? "line"
                                           : row->RankT + std::to_string(row->Rank) + (row->IsTagged ? "+" : ""));
        }
        return texts;
    }
    Golfer golfer_;
};

// The line falls after selectCount golfers even within a tie: three of the four golfers up to 71
// strokes move up, and the fourth has rank 2 below the line. The 36 strokes stay last. If everyone
// moves up there is no line; if nobody does, it comes first.
TEST_F(DraftLists, TagGolfersWhoMoveUp) {
    struct Case {
        std::vector<int> strokes;
        int selectCount;
        std::vector<std::string> rows;
    };
    for (const auto& [strokes, selectCount, rows] :
         {Case{{70, 71, 71, 71, 72, 36}, 3, {"1+", "2+", "2+", "line", "2", "5", "6"}},  // 36 strokes: cut earlier
          Case{{60, 61, 62, 63, 63}, 5, {"1+", "2+", "3+", "T4+", "T4+"}}, Case{{60, 61}, 0, {"line", "1", "2"}},
          Case{{}, 0, {}}}) {
        EXPECT_EQ(RowTexts(VONormalDraftRankData(MakeDraft(strokes, selectCount)).PlayerTotalRanks), rows);
    }
    const VONormalDraftRankData data(MakeDraft({-3, 0, 12}, 1));
    EXPECT_EQ(data.Time, Date(2031, 8, 27));
    EXPECT_EQ(data.MatchName, "");
    EXPECT_THAT(data.PlayerTotalRanks.front()->Figures, ElementsAre("18", "-3"));
    // Row 1 is the line, so row 2 is the second golfer: Bob, aged 20, whose total of 0 is shown as
    // "E".
    EXPECT_THAT(data.PlayerTotalRanks[2]->Figures, ElementsAre("20", "E"));
    EXPECT_TRUE(data.PlayerTotalRanks.back()->IsMine);
}

// The player's golfer is last in the result but first in this list, which has no line. Without
// that golfer the other three are still shown.
TEST_F(DraftLists, StartWithThePlayersGolfer) {
    DraftResult draft = MakeDraft({70, 71, 72, 73}, 2);
    const VONormalDraftRankStartData data(draft);
    EXPECT_EQ(data.PlayerTotalRanks.size(), 4u);
    EXPECT_TRUE(data.PlayerTotalRanks.front()->IsMine);
    draft.PlayerRanks.pop_back();
    EXPECT_EQ(VONormalDraftRankStartData(draft).PlayerTotalRanks.size(), 3u);
}

TEST_F(DraftLists, KeepARowForUnknownGolfers) {
    DraftResult draft = MakeDraft({70, 71, 72}, 1);
    // No ConfNpc row has this id. The row stays, named "--", and one error is logged.
    draft.PlayerRanks[1].playerId = 999;
    golfer_.log.TakeLines();
    EXPECT_EQ(VONormalDraftRankData(draft).PlayerTotalRanks[2]->PlayerName, "--");
    EXPECT_EQ(golfer_.log.TakeLines(LogLevel::Error).size(), 1u);
}
}  // namespace
