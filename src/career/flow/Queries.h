// More of what the screens ask of the career (see facade/UIDataManager.h): seasons, events, the round of the
// day, duels, the feed. Every answer is made at the moment of the call, on the main thread, while no career step runs.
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
// The last season of a competition that has this stage; stage 0: the last one at all. Null when there is none.
std::shared_ptr<MatchBase> GetMatch(ConfMatchEnum matchId, int stage);
std::string GetMatchStageName(ConfMatchEnum matchId, int stage);  // "--" without a season
std::string GetPromotionName(ConfMatchEnum matchId);              // of the draft that leads up from this tier

VOScheduleData GetNextScheduleData();  // empty when no event is near
// The last step's round in which the user played; with `isMyBattle` false else its first round. Null when there is
// none.
std::shared_ptr<BattleResult> GetLatestBattleActionResult(bool isMyBattle);
std::shared_ptr<VOScheduleData> GetNowVOScheduleDataWithBattleData(bool isMyBattle);

std::vector<MessageBase*> GetMainMessageList(int minCount);     // newest first, filled up with null
std::string GetWorldMessage();                                  // one of them, drawn anew
std::shared_ptr<VOUserRecordSeasonData> GetVOUserRecordData();  // every season played, the latest first
std::shared_ptr<VOWorldRankData> GetWorldRankData();
// The golfer's place in that list, 0 for none. The stored one is as old as the last event: honours and invitations go
// by it.
int GetWorldRank();

// A number between the two values, 0 with fewer; the same one for the same seed.
float RandomFloat(float min, float max, int seed);
float RandomFloat(const ListInt& minAndMax, int seed);
float RandomFloat(const ListInt& minAndMax);

// ── for the developer screens ──
const VOBattleData* TestBattleData();         // a round, made once
inline std::shared_ptr<MatchBase> testMacth;  // a season that they set
VOScheduleData GetTestScheduleData();         // its first event; empty without one
}  // namespace UIDataManager
