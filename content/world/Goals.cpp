// Long-running goals: achievement boxes, battle pass, individual tours, honours, the coach's targets for late careers.
//
// The worth of all rewards is measured in diamonds: 5,000 money, 2 energy or a talent point are worth one, a fragment
// four, a ticket five, a special ball eight.
#include <fmt/format.h>

#include <algorithm>

#include "Generate.h"
#include "World.h"
#include "core/Date.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"

namespace {
constexpr int kClubBoxes = 5;  // the first achievement boxes; the others contain diamonds

constexpr int kPassRounds = 3, kPassLevels = 30, kPointsPerPassLevel = 300, kReturnPointsPerPassLevel = 10;
constexpr int kFreeRewardDiamonds = 15, kPremiumRewardDiamonds = 40;

constexpr int kFirstTourScheduleId = 501;
constexpr int kRivalScoresByLevel[][2] = {{1, 30}, {20, 50}, {40, 70}, {60, 90}, {75, 100}};  // lowest and highest
constexpr int kFirstPrizeDiamondsByLevel[] = {30, 37, 45, 52, 60};
struct RankBand {
    int rank, percent;  // percent: of the first place's prize
    const char* name;
};
// The names are figures, which need no translation.
const RankBand kRankBands[] = {{1, 100, "1"},    {2, 80, "2"},      {3, 65, "3"},     {5, 50, "4–5"},
                               {10, 40, "6–10"}, {20, 25, "11–20"}, {30, 17, "21–30"}};
constexpr int kEasterPrizeGroupOffset = 10;  // at Easter, level N has the prizes of group 10 + N
constexpr int kEasterPrizeDays = 7;          // days before and after Easter Sunday that have these prizes
// Month and day of Easter Sunday, from 2027 on. The table has times as 32-bit seconds, which end in January 2038.
constexpr int kFirstEasterYear = 2027;
constexpr int kEasters[][2] = {{3, 28}, {4, 16}, {4, 1},  {4, 21}, {4, 13}, {3, 28},
                               {4, 17}, {4, 9},  {3, 25}, {4, 13}, {4, 5}};

constexpr int kBirdieTargets[][3] = {{5, 4, 3}, {5, 4, 3}, {6, 5, 4}, {6, 5, 4}, {8, 6, 5}};  // highest first, by group
constexpr int kBirdieTalentPoints[] = {10, 6, 3};
constexpr int kBirdieStatistic = 12;

// More of the coach's targets for the 9th to the 22nd season in the highest tier, copied from rows of conf_target.csv.
// Each season has two or three, one of which is drawn. From the 17th on, one of them suits golfers in decline. The same
// conditions come back after three years at the earliest.
constexpr int kFirstLateTargetId = 100482;
constexpr struct {
    int season, originalId;
} kLateCareerTargets[] = {{9, 100416},  {9, 100444},  {12, 100409}, {13, 100475}, {13, 100411}, {14, 100416},
                          {14, 100421}, {15, 100406}, {15, 100444}, {15, 100412}, {16, 100475}, {16, 100411},
                          {17, 100421}, {17, 100443}, {18, 100416}, {18, 100444}, {18, 100424}, {19, 100410},
                          {19, 100475}, {19, 100423}, {20, 100405}, {20, 100421}, {21, 100416}, {21, 100444},
                          {21, 100408}, {22, 100478}, {22, 100475}, {22, 100420}};

// Version 1.0.0 had other targets there. Golfers may still have to meet one of them, so their rows stay.
constexpr int kFirstFormerTargetId = 100447, kNoSeason = -1;
constexpr int kFormerTargets[] = {100422, 100411, 100444, 100443, 100424, 100421, 100420, 100423, 100446, 100411,
                                  100422, 100444, 100443, 100421, 100424, 100411, 100420, 100444, 100423, 100443,
                                  100422, 100411, 100444, 100421, 100445, 100420, 100446, 100443};

const ConfHonorEnum kHonoursGivenOnce[] = {
    ConfHonorEnum::CGL_PLAYER, ConfHonorEnum::MATCH_B_PLAYER, ConfHonorEnum::MATCH_A_PLAYER,
    ConfHonorEnum::MATCH_S_PLAYER,
    // The game awards both OWGR_ honours after every tournament, as long as the rank holds.
    ConfHonorEnum::OWGR_TOP50, ConfHonorEnum::OWGR_TOP1, ConfHonorEnum::HOF_PLAYER, ConfHonorEnum::GRAND_SLAM_FOUR};
const ConfHonorEnum kTeamHonours[] = {ConfHonorEnum::CGL_NO1, ConfHonorEnum::CHAMPION_CGL_TEAM,
                                      ConfHonorEnum::C_CUP_PLAYER};

template <class List>
bool Contains(const List& list, int id) {
    return std::any_of(std::begin(list), std::end(list), [&](auto item) { return static_cast<int>(item) == id; });
}

// A reward that is worth about this many diamonds. Its kind depends on `variant`.
std::string MakeRewardWorth(int diamonds, int variant) {
    switch (variant % 6) {
        case 0: return fmt::format("1:1:{}", diamonds * 5000);
        case 1: return fmt::format("5:{}:{}", 500001 + variant / 6 % 5, std::max(diamonds / 4, 1));
        case 2: return fmt::format("1:201:{}", diamonds);
        case 3: return fmt::format("1:3:{}", diamonds * 2);
        case 4: return fmt::format("7:{}:{}", 7002 + variant / 6 % 4, std::max((diamonds + 4) / 8, 1));
        default: return fmt::format("3:300001:{}", std::max(diamonds / 5, 1));
    }
}

// Each of the first boxes has enough fragments to bring one club to the step that the celebrity cup demands, so that
// keen players can enter it at about thirty.
void MakeAchievementBoxes(World& world) {
    int fragments = 0;
    for (const auto& row : world.Rows<ConfGolfShaftStar>()) {
        if (row.Star > 1 && row.Star <= ConfConst::CELEBRITY_JION_SHAFT_LEVEL) fragments += row.StuffCost;
    }
    int points = 0;
    for (const auto& row : world.Rows<ConfAchv>()) points += row.Points;
    // Boxes at 50, 100, 200 and then every 200 points, up to what all achievements give.
    int box = 0;
    for (int neededPoints = 50; neededPoints <= points; neededPoints += neededPoints < 100   ? 50
                                                                        : neededPoints < 200 ? 100
                                                                                             : 200) {
        auto& row = world.Add<ConfAchvPointReward>(++box);
        row.NeedPoint = neededPoints;
        row.Reward =
            box <= kClubBoxes ? fmt::format("5:{}:{}", 500000 + box, fragments) : fmt::format("1:2:{}", 30 + 5 * box);
    }
}

void MakeBattlePass(World& world) {
    for (int round = 1; round <= kPassRounds; ++round) {
        for (int level = 1; level <= kPassLevels; ++level) {
            auto& row = world.Add<ConfBattlePassReward>(round * 100 + level);
            row.Round = round;
            row.Level = level;
            row.Point = kPointsPerPassLevel * level;
            row.ReturnPoint = kReturnPointsPerPassLevel * level;
            row.AdsClaim = level % 5 == 0;
            const int variant = level + 2 * round;
            row.Reward1 = MakeRewardWorth(kFreeRewardDiamonds, variant);
            // Every fifth level has two premium rewards.
            row.Reward2 = level % 5 ? MakeRewardWorth(kPremiumRewardDiamonds, variant + 3)
                                    : fmt::format("1:2:{}|{}", kPremiumRewardDiamonds / 2,
                                                  MakeRewardWorth(kPremiumRewardDiamonds / 2, variant + 3));
        }
    }
}

void CopyTarget(World& world, int originalId, int id, int season) {
    ConfTarget row = world.GetOrReport<ConfTarget>(originalId);
    const auto setOriginalKey = [&](TextKey& text, const char* column) {
        if (!text.Key().starts_with("cs_")) {
            text = TextKey(TextKeyOf("conf_target", std::to_string(originalId), column));
        }
    };
    setOriginalKey(row.TargetTexts, "TargetTexts");
    setOriginalKey(row.Dialogue, "Dialogue");
    setOriginalKey(row.OnSuccess, "OnSuccess");
    setOriginalKey(row.OnFail, "OnFail");
    row.Id = id;
    row.MatchSeason = season;
    world.Rows<ConfTarget>().push_back(row);
}

void MakeLateCareerTargets(World& world) {
    int id = kFirstFormerTargetId;
    for (const int originalId : kFormerTargets) CopyTarget(world, originalId, id++, kNoSeason);
    id = kFirstLateTargetId;
    for (const auto& [season, originalId] : kLateCareerTargets) CopyTarget(world, originalId, id++, season);
}

int TourPrizeMoney(int diamonds) { return diamonds / 2 * 5000; }  // half of a tour's prize is money

void MakeTours(World& world) {
    const int levels = static_cast<int>(std::size(kRivalScoresByLevel));
    for (int group = 1; group <= 5; ++group) {
        for (int level = 1; level <= levels; ++level) {
            auto& row = world.Add<ConfIndividualTourRule>(group * 100 + level);
            row.Group = group;
            row.Level = level;
            row.ScheduleId = kFirstTourScheduleId + (group - 1) * levels + level - 1;
            row.MinNpcScore = kRivalScoresByLevel[level - 1][0];
            row.MaxNpcScore = kRivalScoresByLevel[level - 1][1];
            row.RankRewardGroup = row.StatsRewardGroup = level;
            row.TicketId = 300001;
            row.TicketCount = 1;
            // The purse is only shown on the tour's card. It is the money in the first place's prize.
            world.GetOrReport<ConfSchedule>(row.ScheduleId).Purse =
                TourPrizeMoney(kFirstPrizeDiamondsByLevel[level - 1]);
        }
    }
    for (const int prizeGroupOffset : {0, kEasterPrizeGroupOffset}) {
        for (int level = 1; level <= levels; ++level) {
            int order = 0;
            for (const RankBand& band : kRankBands) {
                const int diamonds = kFirstPrizeDiamondsByLevel[level - 1] * band.percent / 100;
                std::string reward = fmt::format("1:1:{}|1:201:{}", TourPrizeMoney(diamonds), diamonds - diamonds / 2);
                if (prizeGroupOffset) reward += fmt::format("|7:8001:{}", band.rank <= 3 ? 2 : 1);
                world.Rows<ConfIndividualTourRankReward>().push_back(
                    {{}, prizeGroupOffset + level, ++order, band.rank, band.name, reward});
            }
        }
    }
    for (int group = 1; group <= 5; ++group) {
        for (int i = 0; i < 3; ++i) {
            const int birdies = kBirdieTargets[group - 1][i];
            world.Rows<ConfIndividualTourStatsReward>().push_back(
                {{},
                 group,
                 i + 1,
                 kBirdieStatistic,
                 birdies,
                 TextKey(fmt::format("{} birdies or more", birdies)),
                 fmt::format("1:201:{}", kBirdieTalentPoints[i] + group - 1)});
        }
    }
    int year = kFirstEasterYear, id = static_cast<int>(ConfIndividualFestivalRewardGroupEnum::EASTER);
    for (const auto& [month, day] : kEasters) {
        const Date sunday(year++, month, day);
        const auto unixTimeOnDay = [&](int days) {
            return static_cast<int>((sunday.AddDays(days) - Date(DateTime(DateTime::kUnixEpochTicks))).WholeSeconds());
        };
        for (int level = 1; level <= levels; ++level) {
            auto& easter = world.Add<ConfIndividualFestivalRewardGroup>(id++);
            easter.StartTime = unixTimeOnDay(-kEasterPrizeDays);
            easter.EndTime = unixTimeOnDay(kEasterPrizeDays + 1) - 1;
            easter.GroupType = 1;
            easter.OldRewardGroup = level;
            easter.RewardGroup = kEasterPrizeGroupOffset + level;
        }
    }
}
}  // namespace

void MakeGoals(World& world) {
    for (auto& row : world.Rows<ConfAchv>()) row.CompareType = ">=";
    for (auto& row : world.Rows<ConfHonor>()) {
        row.GainIcon = fmt::format("honor_{}", row.Id);
        row.Type = Contains(kTeamHonours, row.Id) ? 2 : 1;
        row.Repeat = !Contains(kHonoursGivenOnce, row.Id);
        row.Order = row.Id;
    }
    MakeAchievementBoxes(world);
    MakeBattlePass(world);
    MakeTours(world);
    MakeLateCareerTargets(world);
}
