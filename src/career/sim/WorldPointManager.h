// The world ranking: points week by week over two years, the older year fading, ranked by the average of the weeks.
#pragma once

#include "core/Singleton.h"
#include "facade/GameLogic.h"

namespace GameLogic {
class WorldPointManager : public Singleton<WorldPointManager>, public IWorldPointManager {
public:
    double GetPlayerAvgPoint(int playerId) override;
    std::vector<std::shared_ptr<PlayerData>> GetWorldPointRanks(int& myPoint, int& myRank) override;
    // An event's golfers get what they won there, the rest of the world what it wins elsewhere.
    void AddWorldPoint(const std::vector<PlayerData*>& players) override;

    void AddWorldPoint(int playerId, int point);
    std::vector<std::shared_ptr<PlayerData>> GetWorldPointRanks(int& myPoint, int& myRank, int limit);
    void SyncMyWordPointRank();
    void AddWorldPointWeek();  // every Monday

private:
    friend class Singleton<WorldPointManager>;
    WorldPointManager() = default;
};
}  // namespace GameLogic
