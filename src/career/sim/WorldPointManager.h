// The world ranking. It goes by a golfer's average points in the weeks in which they won any, and leaves out golfers
// with fewer than ten such weeks. Points count for two years and lose value during the second.
#pragma once

#include "core/Singleton.h"
#include "facade/Seasons.h"

namespace GameLogic {
class WorldPointManager : public Singleton<WorldPointManager>, public IWorldPointManager {
public:
    double GetPlayerAvgPoint(int playerId) override;
    std::vector<std::shared_ptr<PlayerData>> GetWorldPointRanks(int& myPoint, int& myRank) override;
    // The golfers of a tournament get the points that they won there. Others may get random ones, as if won elsewhere.
    void AddWorldPoint(const std::vector<PlayerData*>& players) override;

    void AddWorldPoint(int playerId, int point);
    std::vector<std::shared_ptr<PlayerData>> GetWorldPointRanks(int& myPoint, int& myRank, int limit);
    void SyncMyWordPointRank();
    void AddWorldPointWeek();  // begins a new week; called every Monday

private:
    friend class Singleton<WorldPointManager>;
    WorldPointManager() = default;
};
}  // namespace GameLogic
