// More of what the screens ask of the career (see career/facade/UIDataManager.h): seasons, events, the round of the
// day, duels, the feed. Every answer is made at the moment of the call, on the main thread, while no career step runs.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "career/flow/VOScheduleData.h"

class BattleResult;
struct VOUserRecordSeasonData;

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

const VOBattleData* TestBattleData();  // a round for the developer screens, made once
}  // namespace UIDataManager
