// The long-term rewards of the league: boxes for achievement points, the pass, prizes by rank.
#include <fmt/format.h>

#include "World.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"

namespace {
// Of the six clubs that golfers use most, two are wedges. So pieces for wedges come twice as often.
constexpr int kClubPieceIds[] = {303001, 303004, 303002, 303003, 303004, 303005};
std::string PieceReward(int count, int variant) {
    return fmt::format("2:{}:{}", kClubPieceIds[variant % std::size(kClubPieceIds)], count);
}

constexpr int kBoxCount = 15;
int PointsOfBox(int box) { return 5 * box * (box + 1); }

constexpr int kPassRounds = 3, kPassLevels = 30, kPointsPerPassLevel = 1000;

// The free rewards help to pay for matches, the premium rewards are mostly what clubs need.
std::string FreeReward(int variant) {
    switch (variant % 5) {
        case 0: return variant % 2 ? "1:2:10" : "4:300002:1";
        case 1: return "1:1:150";
        case 2: return PieceReward(4, variant / 5);
        case 3: return variant % 2 ? "2:300005:2" : "2:300006:1";
        default: return "1:1:100";
    }
}
std::string PremiumReward(int variant) {
    switch (variant % 5) {
        case 0: return "1:2:25|" + PieceReward(6, variant / 5 + 1);
        case 1: return PieceReward(10, variant / 5 + 2);
        case 2: return "1:1:600";
        case 3: return (variant % 2 ? "4:300002:2|" : "4:300003:2|") + PieceReward(6, variant / 5 + 4);
        default: return "2:300003:1|" + PieceReward(6, variant / 5 + 5);
    }
}

void MakeLeagueBattlePass(World& world) {
    for (int round = 1; round <= kPassRounds; ++round) {
        for (int level = 1; level <= kPassLevels; ++level) {
            auto& row = world.Add<ConfPvpBattlePassReward>(round * 100 + level);
            row.Round = round;
            row.Level = level;
            row.Point = kPointsPerPassLevel * level;
            const int variant = level + 7 * round;
            row.Reward1 = FreeReward(variant);
            row.Reward2 = PremiumReward(variant);
        }
        // The last reward is paid again for each further level, and its button claims the premium side only.
        auto& last = world.Rows<ConfPvpBattlePassReward>().back();
        last.Reward1 = "";
        last.Reward2 = "1:1:250|" + PieceReward(6, 1);
    }
}

struct RankReward {
    int rank;
    const char* name;  // figures, which need no translation
    int gold, diamonds, pieces;
};
const RankReward kRankRewards[] = {{1, "1", 400, 15, 10},   {2, "2", 320, 12, 8},     {3, "3", 260, 10, 7},
                                   {10, "4–10", 180, 6, 4}, {30, "11–30", 120, 4, 3}, {100, "31–100", 80, 2, 2}};

// The rewards of three seasons, which take turns. Only their pieces differ.
template <class Row>
void MakeRankRewards(World& world, int firstPiece) {
    for (const RankReward& reward : kRankRewards) {
        Row& row = world.Add<Row>(static_cast<int>(world.Rows<Row>().size()) + 1);
        row.Rank = reward.rank;
        row.Description = reward.name;
        for (int season = 0; season < 3; ++season) {
            row.RewardPool += fmt::format("{}1:1:{}|1:2:{}|{}", season ? ";" : "", reward.gold, reward.diamonds,
                                          PieceReward(reward.pieces, firstPiece + season));
        }
    }
}
}  // namespace

void MakeLeagueGoals(World& world) {
    for (auto& row : world.Rows<ConfPvpAchv>()) row.CompareType = ">=";
    for (int box = 1; box <= kBoxCount; ++box) {
        auto& row = world.Add<ConfPvpAchvPointReward>(box);
        row.NeedPoint = PointsOfBox(box);
        row.Reward = "1:2:10|" + PieceReward(6, box);
    }
    MakeLeagueBattlePass(world);
    MakeRankRewards<ConfPvPMatchWeeklyReward>(world, 0);
    MakeRankRewards<ConfPvPGreenReward>(world, 3);
}
