/*
 * Keeps the world ranking from points stored per golfer and week in WorldPointData. AddWorldPoint
 * writes into the current week, RecentScore turns the stored weeks into a score with age taken
 * into account, and GetWorldPointRanks sorts the golfers by their averages. SyncMyWordPointRank
 * copies the player's place into the save and logs honours, so it has to follow whatever changes
 * points or the week.
 */
#include "career/sim/WorldPointManager.h"

#include <algorithm>
#include <cmath>

#include "career/sim/Entrants.h"
#include "core/Numbers.h"
#include "core/RandUtil.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/Goals.h"

namespace {
constexpr int kWeeksPerYear = ConfConst::WORLD_POING_WEEK;
// Also the limit for the OWGR_TOP50 honour, so a change to the length of the list would change
// that too.
constexpr int kMaxListedRank = 50;

struct Score {
    int points = 0;
    int weeks = 0;

    bool IsRanked() const { return points >= 1 && weeks >= ConfConst::WORLD_MATCH_NEED; }
    // Call this only if IsRanked() is true; otherwise weeks may be 0.
    double Average() const { return static_cast<double>(points) / weeks; }
};

// Old weeks are never removed, and the weeks are in order. So the loop starts with the newest.
Score RecentScore(const OrderedMap<int, int>& points, int currentWeek) {
    Score score;
    for (std::size_t i = points.size(); i-- > 0;) {
        const auto& [week, value] = points.At(i);
        // Take a year of 52 weeks and current week 200. Points of week 148 have 52 weeks left and
        // count in full, those of week 122 have 26 left and count half, and those of week 95 end
        // the loop.
        const int remainingWeeks =
            week - (currentWeek - 2 * kWeeksPerYear);  // weeks until these points no longer count
        if (remainingWeeks < 0) break;
        // Multiplies before dividing, since the integer division rounds down. A week whose points
        // have shrunk to 0 still counts in weeks and lowers the average.
        score.points += remainingWeeks >= kWeeksPerYear ? value : remainingWeeks * value / kWeeksPerYear;
        ++score.weeks;
    }
    return score;
}
}  // namespace

namespace GameLogic {
void WorldPointManager::AddWorldPoint(int playerId, int point) {
    WorldPointData& data = FastLink::RoleData().worldPointData;
    // Creates missing entries. Several wins in one week add up in one entry and so count as a
    // single week in the average.
    data.pointDic[playerId][data.week] += point;
}

void WorldPointManager::AddWorldPoint(const std::vector<PlayerData*>& players) {
    OrderedSet<int> ids;
    for (const PlayerData* player : players) ids.Add(player->playerId);
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        // Golfers of the tournament are skipped, so they cannot get random points on top of those
        // they won.
        if (npc.WorldPoint <= 0 || ids.contains(npc.Id)) continue;
        if (Utility::GetRandomInt(0, 100) >= ConfConst::NPC_WORLD_POINT_PERCENT) continue;
        const int ratio =
            Utility::GetRandomInt(ConfConst::NPC_WORLD_POINT_MIN_RATIO, ConfConst::NPC_WORLD_POINT_MAX_RATIO);
        // Rounds up, so that a small share is not lost: 0.3 times 5 gives 2 points.
        AddWorldPoint(npc.Id, CeilToInt(npc.WorldPoint * static_cast<float>(ratio)));
    }
    for (const PlayerData* player : players) {
        const int point = GetMatchData(player->stats, MatchDataId::WORLD_POINT);
        if (point > 0) AddWorldPoint(player->playerId, point);
    }
    SyncMyWordPointRank();
}

std::vector<std::shared_ptr<PlayerData>> WorldPointManager::GetWorldPointRanks(int& myPoint, int& myRank) {
    return GetWorldPointRanks(myPoint, myRank, kMaxListedRank);
}

// The limit shortens only the returned list; the player's points and rank are worked out over all
// golfers. Both stay 0 if the player is not ranked. myPoint is the sum of points, not the average.
std::vector<std::shared_ptr<PlayerData>> WorldPointManager::GetWorldPointRanks(int& myPoint, int& myRank, int limit) {
    myPoint = myRank = 0;
    const WorldPointData& data = FastLink::RoleData().worldPointData;
    const int me = FastLink::RoleId();
    struct RankedGolfer {
        int playerId;
        Score score;
        double average;
    };
    std::vector<RankedGolfer> ranked;
    for (const auto& [playerId, points] : data.pointDic) {
        const Score score = RecentScore(points, data.week);
        if (!score.IsRanked()) continue;
        ranked.push_back({playerId, score, score.Average()});
        if (playerId == me) myPoint = score.points;
    }
    std::stable_sort(ranked.begin(), ranked.end(), [](auto& a, auto& b) { return a.average > b.average; });

    std::vector<std::shared_ptr<PlayerData>> list;
    int rank = 0;
    for (std::size_t i = 0; i < ranked.size(); ++i) {
        // Equal averages share a place and the next one is skipped: 5, 4, 4, 3 gives ranks 1, 2,
        // 2, 4.
        if (i == 0 || ranked[i].average != ranked[i - 1].average) rank = static_cast<int>(i) + 1;
        if (ranked[i].playerId == me) myRank = rank;
        // Not a break, because the player's golfer may still follow further down.
        if (static_cast<int>(i) >= limit) continue;
        auto player = std::make_shared<PlayerData>(MakePlayer(ranked[i].playerId, 0, 0));
        player->rank = rank;
        AddMatchData(player->stats, MatchDataId::WORLD_POINT, ranked[i].score.points);
        AddMatchData(player->stats, MatchDataId::MATCH_COUNT, ranked[i].score.weeks);
        list.push_back(std::move(player));
    }
    return list;
}

double WorldPointManager::GetPlayerAvgPoint(int playerId) {
    const WorldPointData& data = FastLink::RoleData().worldPointData;
    const OrderedMap<int, int>* points = data.pointDic.Find(playerId);
    if (!points) return 0;
    const Score score = RecentScore(*points, data.week);
    return score.IsRanked() ? score.Average() : 0;
}

void WorldPointManager::SyncMyWordPointRank() {
    int point = 0, rank = 0;
    // A limit of 0 gives the rank without building a list.
    GetWorldPointRanks(point, rank, 0);
    FastLink::RoleMiniData().worldRank = FastLink::RoleMiniData().listedWorldRank = rank;
    if (rank == 1) Honor().LogHonor(ConfHonorEnum::OWGR_TOP1, true);
    if (rank >= 1 && rank <= kMaxListedRank) Honor().LogHonor(ConfHonorEnum::OWGR_TOP50, true);
}

void WorldPointManager::AddWorldPointWeek() {
    int point = 0;
    int& rank = FastLink::RoleMiniData().listedWorldRank;
    // A negative rank stands for one not worked out yet. As rank is a reference, the call fills in
    // the saved value directly.
    if (rank < 0) GetWorldPointRanks(point, rank, 0);
    // The week at the top is credited for the week now ending, so this comes before the week moves
    // on.
    if (rank == 1) Achv().DoAchvUpdate(ConfAchvTriggerEnum::OWGR_WEEK_TOP1, 1, true);
    ++FastLink::RoleData().worldPointData.week;
    SyncMyWordPointRank();  // otherwise honours and invitations would contradict the rank on the pages
}
}  // namespace GameLogic
