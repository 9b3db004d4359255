// More queries for the screens, besides those of facade/UIDataManager.h: seasons, tournaments, the rounds of the last
// career step, the message feed. Call them on the main thread while no career step runs; each call reads the career
// anew.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "career/flow/VOScheduleData.h"
#include "core/ListInt.h"
#include "data/conf/ConfEnumTypes.h"

class BattleResult;
struct MessageBase;
struct VOUserRecordSeasonData;
struct VOWorldRankData;

namespace UIDataManager {
// The competition's last season with this stage; with stage 0, its last season of any stage. Null when there is none.
std::shared_ptr<MatchBase> GetMatch(ConfMatchEnum matchId, int stage);
std::string GetMatchStageName(ConfMatchEnum matchId, int stage);  // "--" without a season
std::string GetDraftName(ConfMatchEnum matchId);                  // name of the draft from this tier to the next

VOScheduleData GetNextScheduleData();  // the golfer's next tournament within seven days, or empty
// The round of the last career step in which the player's golfer played. Without one, returns null or, if `isMyBattle`
// is false, the step's first round.
std::shared_ptr<BattleResult> GetLatestBattleActionResult(bool isMyBattle);
std::shared_ptr<VOScheduleData> GetNowVOScheduleDataWithBattleData(bool isMyBattle);

std::vector<MessageBase*> GetMainMessageList(int minCount);     // newest first, padded with null to `minCount` entries
std::string GetWorldMessage();                                  // random world news, or a welcome if there is none
std::shared_ptr<VOUserRecordSeasonData> GetVOUserRecordData();  // all years in all competitions, the latest first
std::shared_ptr<VOWorldRankData> GetWorldRankData();
// The golfer's world rank today; 0: none.
int GetWorldRank();

// A random number between the two values; the same seed always gives the same number. 0 if `minAndMax` has fewer than
// two values. Only tests use these at present.
float RandomFloat(float min, float max, int seed);
float RandomFloat(const ListInt& minAndMax, int seed);
float RandomFloat(const ListInt& minAndMax);

// ── test data; nothing uses it at present ──
const VOBattleData* TestBattleData();         // a round, created at the first call
inline std::shared_ptr<MatchBase> testMacth;  // null until somebody sets it
VOScheduleData GetTestScheduleData();         // first tournament of testMacth; empty without one
}  // namespace UIDataManager
