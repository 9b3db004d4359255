// More of what the screens ask of the career (see facade/UIDataManager.h): seasons, tournaments, the rounds of the last
// step, the feed. Call these on the main thread while no career step runs; each call reads the career anew.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "career/flow/VOScheduleData.h"
#include "core/ListInt.h"

class BattleResult;
struct VOUserRecordSeasonData;
struct VOWorldRankData;

namespace UIDataManager {
// The competition's last season with this stage; with stage 0, its last season of any stage. Null when there is none.
std::shared_ptr<MatchBase> GetMatch(ConfMatchEnum matchId, int stage);
std::string GetMatchStageName(ConfMatchEnum matchId, int stage);  // "--" without a season
std::string GetPromotionName(ConfMatchEnum matchId);              // name of the draft that leads up from this tier

VOScheduleData GetNextScheduleData();  // the golfer's next tournament within seven days, or empty
// The last step's round in which the player's golfer played. When there is none: null, or with `isMyBattle` false the
// step's first round, if any.
std::shared_ptr<BattleResult> GetLatestBattleActionResult(bool isMyBattle);
std::shared_ptr<VOScheduleData> GetNowVOScheduleDataWithBattleData(bool isMyBattle);

std::vector<MessageBase*> GetMainMessageList(int minCount);     // newest first, filled up with null
std::string GetWorldMessage();                                  // random world news, or a welcome if there is none
std::shared_ptr<VOUserRecordSeasonData> GetVOUserRecordData();  // all years in all competitions, the latest first
std::shared_ptr<VOWorldRankData> GetWorldRankData();
// The golfer's world rank today; 0: none. RoleMiniData::worldRank is the rank after the last tournament, which honours
// and invitations use.
int GetWorldRank();

// A random number between the two values; with a seed, always the same one. A list with fewer than two values gives 0.
// Only tests use these at present.
float RandomFloat(float min, float max, int seed);
float RandomFloat(const ListInt& minAndMax, int seed);
float RandomFloat(const ListInt& minAndMax);

// ── test data; nothing uses it at present ──
const VOBattleData* TestBattleData();         // a round, made once
inline std::shared_ptr<MatchBase> testMacth;  // null until somebody sets it
VOScheduleData GetTestScheduleData();         // its first tournament; empty without one
}  // namespace UIDataManager
