/*
 * Renders each kind of day result as one line of text for logs and debugging, and builds the
 * result of a played round. The ToString methods share one pattern: they reduce their fields to
 * numbers and short strings, then hand them to Text, which fills numbered placeholders. Golfers
 * appear as ids only. The BattleResult constructor is the one place here that decides something:
 * whether the career pauses after the round.
 */
#include "career/sim/DayResultKinds.h"

#include "career/sim/Rounds.h"
#include "core/Format.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"

namespace {
std::string Text(std::string_view format, std::initializer_list<FormatValue> args) {
    std::string text;
    AppendFormatted(text, format, {args.begin(), args.size()});
    return text;
}

// The comma goes in front of each id but the first, because the text is empty only then: 3, 7, 12
// becomes "3,7,12". An empty list gives an empty string.
std::string JoinIds(const std::vector<int>& ids) {
    std::string text;
    for (const int id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}
}  // namespace

std::string TextEventResult::ToString() const { return Text("TextEventResult EventId:{0}", {EventId}); }

std::string SeasonStartResult::ToString() const {
    return Text("SeasonStartResult EventId:{0}, MatchId:{1}, Stage:{2}", {EventId, MatchId, Stage});
}

std::string HonorResult::ToString() const { return Text("HonorResult EventId:{0}, HonorId:{1}", {EventId, HonorId}); }

std::string SeasonEndResult::ToString() const {
    return Text("SeasonEndResult EventId:{0}, MatchId:{1}, Stage:{2}", {EventId, MatchId, Stage});
}

std::string SeasonSingleResult::ToString() const {
    std::vector<int> ids;
    for (const PlayerData& candidate : Candidates) ids.push_back(candidate.playerId);
    return Text("SeasonSingleResult EventId:{0}, MatchId:{1}, Player:{2}, Candidates:{3}",
                {EventId, MatchId, Player.playerId, JoinIds(ids)});
}

std::string HofResult::ToString() const {
    std::vector<int> previous;
    // The years are flattened into a single list, so a golfer who is listed under two years is
    // printed twice and the text doesn't show which year an id belongs to.
    for (const auto& [year, ids] : PreviousPlayers) previous.insert(previous.end(), ids.begin(), ids.end());
    return Text("HofResult EventId:{0}, CurrentPlayers:{1}, PreviousPlayers:{2}",
                {EventId, JoinIds(CurrentPlayers), JoinIds(previous)});
}

std::string DraftSignUpResult::ToString() const {
    return Text("DraftSignUpResult EventId:{0}, MatchId:{1}", {EventId, MatchId});
}

std::string DraftResult::ToString() const {
    return Text("DraftResult EventId:{0}, MatchId:{1}, SelectCount:{2}", {EventId, MatchId, SelectCount});
}

std::string RetireResult::ToString() const { return Text("RetireResult EventId:{0}", {EventId}); }

std::string MatchInviteResult::ToString() const {
    return Text("MatchInviteResult EventId:{0}, MatchId:{1}, Eligibilities:{2}",
                {EventId, MatchId, JoinIds(Eligibilities)});
}

std::string UserChooseResult::ToString() const {
    return Text("UserChooseResult EventId:{0}, GameEventUserId:{1}", {EventId, GameEventUserId});
}

std::string GiftSaleStrategyResult::ToString() const { return Text("GiftSaleStrategyResult EventId:{0}", {EventId}); }

// `round` must not be null, because the body dereferences it. The body has to read the member
// `battleData`, since the parameter is empty after the move.
BattleResult::BattleResult(std::shared_ptr<MatchSchedule> scheduleData, std::shared_ptr<::BattleData> round,
                           int injureType, const ::BattleExp& exp)
    : EventResult(ConfEventEnum::Battle),
      ScheduleData(std::move(scheduleData)),
      battleData(std::move(round)),
      InjureType(injureType),
      battleExp(exp) {
    // Either reason is enough: the round asks for a pause itself, or the player's golfer took part
    // in it.
    Pause = battleData->pause || HasPlayer(*battleData);
}

std::string BattleResult::ToString() const {
    // Both shared pointers are dereferenced, so a result without a schedule can be built but not
    // printed.
    return Text("BattleResult EventId:{0}, ScheduleData:{1}, BattleData:{2}, InjureType:{3}, BattleExp:{4}",
                {EventId, ScheduleData->scheduleId, battleData->round, InjureType, battleExp.Exp});
}

std::string TargetPublishResult::ToString() const {
    return Text("TargetPublishResult EventId:{0}, TargetId:{1}", {EventId, targetData.targetId});
}

std::string TargetAchieveResult::ToString() const {
    return Text("TargetAchieveResult EventId:{0}, TargetId:{1}", {EventId, targetData.targetId});
}

std::string EventInfoResult::ToString() const {
    return Text("EventInfoResult EventId:{0}, Name:{1}, Pic:{2}", {EventId, Name, Pic});
}
