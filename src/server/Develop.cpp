// The developers' commands, for players to whom the order "allow" has opened them. Each changes the same data as real
// play, so that prizes, pushes and boards follow by themselves.
#include <algorithm>

#include "core/Text.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/GoalRules.h"
#include "league/economy/Duels.h"
#include "server/Conquest.h"
#include "server/DuelPlay.h"
#include "server/Goals.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"

using namespace proto;

namespace {
// Each type of item has its own table, and the pointer found there turns into true or false. A
// type outside these four cases falls through to false.
bool IsItem(int type, int id) {
    switch (static_cast<ConfPvpItemTypeEnum>(type)) {
        case ConfPvpItemTypeEnum::RESOURCE: return ConfTable<ConfPvpResource>().GetByID(id);
        case ConfPvpItemTypeEnum::GOODS: return ConfTable<ConfPvpGoods>().GetByID(id);
        case ConfPvpItemTypeEnum::SHAFT: return ConfTable<ConfPvpClub>().GetByID(id);
        case ConfPvpItemTypeEnum::BALL: return ConfTable<ConfPvpBall>().GetByID(id);
    }
    return false;
}

// A negative count takes items away, but never a club.
bool AddItem(LeagueServer&, Turn& turn, const std::string& items) {
    // The text holds entries of the form type:id:count, separated by "|". The loop only checks
    // them, and the grant follows once they have all passed, so one bad entry means that nothing
    // is granted.
    for (const std::string& item : Split(items, "|")) {
        const auto words = Split(item, ":");
        int type = 0, id = 0, count = 0;
        // The size is tested first, because the words are read by index afterwards. A count of 0
        // is refused as well.
        const bool isSound = words.size() == 3 && TryParse(words[0], type) && TryParse(words[1], id) &&
                             TryParse(words[2], count) && count != 0 && IsItem(type, id);
        if (!isSound || (count < 0 && type == static_cast<int>(ConfPvpItemTypeEnum::SHAFT))) return false;
    }
    turn.Grant(items);
    return true;
}

// ── the player ──

// Sets the cups at which the level opens, too. With more cups the next match would raise a lowered level again.
bool SetLevel(LeagueServer&, Turn& turn, const std::string& text) {
    int number = 0;
    // Text that is not a number and a number without a level both end as null, so the role is
    // touched only for a level that exists.
    const auto* const level = TryParse(text, number) ? Duels::FindLevel(number) : nullptr;
    if (!level) return false;
    Role& role = *turn.Change().mutable_updatedata()->mutable_role();
    role.set_level(level->Level);
    role.set_cup(level->TotalTrophy);
    return true;
}

// Adds cups through AddCups instead of writing the role directly, and passes it the row of the
// player's current level. A stored level of 0 is looked up as level 1.
bool AddLevelCup(LeagueServer&, Turn& turn, const std::string& text) {
    int cups = 0;
    const auto* const level = Duels::FindLevel(std::max(turn.Me()->records.role().level(), 1));
    if (!TryParse(text, cups) || !level) return false;
    AddCups(turn, turn.Me(), *level, cups);
    return true;
}

// "10001:50" raises counter 10001 to 50. The part after the colon may be the condition of an achievement.
bool AddAchvStats(LeagueServer&, Turn& turn, const std::string& text) {
    // Without a colon, find returns npos, which is cut to the length of the text. The whole text
    // is then the trigger and the part after it is empty. The second limit, for the position after
    // the colon, keeps substr within the text as well.
    const auto colon = std::min(text.find(':'), text.size());
    int trigger = 0;
    const bool isKnown = TryParse(text.substr(0, colon), trigger) && ConfTable<ConfPvpAchvTrigger>().GetByID(trigger);
    const auto wanted = GoalRules::Threshold(std::string_view(text).substr(std::min(colon + 1, text.size())));
    if (!isKnown || !wanted) return false;
    const auto& counters = turn.Me()->lists.achvstats();
    const auto counter = std::ranges::find(counters, trigger, &AchvStats::trigid);
    // Only the difference is counted, and a missing counter stands at 0. With a target of 50, a
    // counter at 20 gets 30 more. A counter at 70 stays, because this command never lowers one,
    // and the command still succeeds.
    const std::int64_t more = *wanted - (counter == counters.end() ? 0 : counter->trigvalue());
    if (more > 0) Count(turn, turn.Me(), trigger, more);
    return true;
}

// Begins the day again: the next login grants a daily reward once more, and all quests can be completed again.
bool ClearDaily(LeagueServer&, Turn& turn, const std::string&) {
    // Only the expiry time of the daily record is changed here; the quests are begun anew
    // separately below.
    turn.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime(0);
    Quests::BeginAnew(turn, turn.Me());
    return true;
}

// Affects only the player who sent the command. The text is ignored.
bool FinishAllConquestCourse(LeagueServer& server, Turn& turn, const std::string&) {
    PassEveryHole(server, turn, turn.Me());
    return true;
}

// ── seasons, for everybody ──

// Sets the clock of a contest forward, so that it reaches this moment now.
void MoveTo(LeagueServer& server, Turn& turn, GameKind kind, Board board, std::int64_t moment) {
    // The distance from now to the wanted moment is added to the shift already stored. If the
    // clock is 2 days ahead and the moment is 3 days away, the new shift is 5 days.
    const std::int64_t time = moment - server.Now();
    const int season = server.TheSeasons().Now(kind).number;
    // The number was read before the clock moves, so this covers both the season that is being
    // left and the one that may begin.
    for (const int one : {season, season + 1}) server.TheRanks().Hasten(turn, board, one, time);
    // Editing the stored shift, instead of building a new one, keeps a course that SetCourse has
    // chosen.
    kept::SeasonShift shift = server.TheSeasons().ShiftOf(kind);
    shift.set_shift(shift.shift() + time);
    server.TheSeasons().Shift(turn, kind, shift);
}

// Jumps to the start of a weekly season. During the preview of season 12 that is season 12 itself,
// and in any other phase it is season 13, because the comparison adds 1.
bool NextWeeklyMatch(LeagueServer& server, Turn& turn, const std::string&) {
    const Season now = server.TheSeasons().Now(GameKind::Weekly);
    const int next = now.number + (now.phase != Season::Preview);
    MoveTo(server, turn, GameKind::Weekly, Board::Weekly, server.TheSeasons().StartOf(GameKind::Weekly, next));
    return true;
}

// Moves to the end of the current season, whatever its phase is.
bool NextGreenMatch(LeagueServer& server, Turn& turn, const std::string&) {
    MoveTo(server, turn, GameKind::Green, Board::Green, server.TheSeasons().Now(GameKind::Green).end);
    return true;
}

// Clears a player's result, because it was reached on another course.
template <class Record>
void Forget(Turn& turn, const std::shared_ptr<Player>& player, int season,
            google::protobuf::RepeatedPtrField<Record>* (UpdateListData::*list)()) {
    // The record is found by its season, and the season is written again so that the entry has it
    // in any case.
    Record& record = turn.Edit(player, list, [=](const auto& one) { return one.season() == season; });
    record.set_season(season);
    record.set_strokes(0);
    record.set_duration(0);
    // This part is compiled only for weekly records, so the other record type does not need a
    // score or a reward time.
    if constexpr (std::is_same_v<Record, RoleMatchWeekly>) {
        record.set_score(0);
        record.set_rewardtime(LeagueServer::Now());  // nothing to claim
    }
}

// Replaces the course of the current season for everybody. The caller names the table type, and
// the record type follows from the list it passes. The course id must occur in that table,
// otherwise nothing changes.
template <class Course, class Record>
bool SetCourse(LeagueServer& server, Turn& turn, const std::string& text, GameKind kind, Board board,
               google::protobuf::RepeatedPtrField<Record>* (UpdateListData::*list)()) {
    int course = 0;
    if (!TryParse(text, course) || !std::ranges::count(ConfTable<Course>().GetList(), course, &Course::CourseId))
        return false;
    const int season = server.TheSeasons().Now(kind).number;
    // The board tells whose results must be cleared, so it has to be read before it is emptied
    // below. Entries for which no player is found are skipped.
    for (const std::int64_t uid : server.TheRanks().PlayersOn(board, season)) {
        if (const auto player = server.Find(uid)) Forget(turn, player, season, list);
    }
    server.TheRanks().Clear(turn, board, season);
    kept::SeasonShift shift = server.TheSeasons().ShiftOf(kind);
    // The season is stored with the course, which ties the choice to that season. The time shift
    // in the same object stays as it was.
    shift.set_season(season);
    shift.set_courseid(course);
    server.TheSeasons().Shift(turn, kind, shift);
    return true;
}

// The weekly contest and the green contest differ only in their course table, kind, board and
// record list; SetCourse does the work for both.
bool SetWeeklyCourse(LeagueServer& server, Turn& turn, const std::string& text) {
    return SetCourse<ConfPvpCourseMap>(server, turn, text, GameKind::Weekly, Board::Weekly,
                                       &UpdateListData::mutable_rolematchweekly);
}
bool SetGreenCourse(LeagueServer& server, Turn& turn, const std::string& text) {
    return SetCourse<ConfPvpGreenCourseMap>(server, turn, text, GameKind::Green, Board::Green,
                                            &UpdateListData::mutable_rolematchgreen);
}

// Resets the count of the sender in the current weekly season and leaves the result itself alone.
// Without a record for that season there is nothing to reset, which counts as success.
bool ClearWeeklyMatchCount(LeagueServer& server, Turn& turn, const std::string&) {
    const int season = server.TheSeasons().Now(GameKind::Weekly).number;
    const auto& records = turn.Me()->lists.rolematchweekly();
    if (!std::ranges::count(records, season, &RoleMatchWeekly::season)) return true;
    turn.Edit(turn.Me(), &UpdateListData::mutable_rolematchweekly,
              [=](const auto& one) { return one.season() == season; })
        .set_matchcount(0);
    return true;
}

// `run` returns false and changes nothing if the text makes no sense.
struct Command {
    // The view refers to a string literal in kCommands, which lives as long as the program.
    std::string_view name;
    bool (*run)(LeagueServer& server, Turn& turn, const std::string& text);
};
// A command can be reached only through its entry here. Names are compared exactly, including
// upper and lower case.
constexpr Command kCommands[] = {
    {"addItem", &AddItem},
    {"setLevel", &SetLevel},
    {"addLevelCup", &AddLevelCup},
    {"addAchvStats", &AddAchvStats},
    {"clearDaily", &ClearDaily},
    {"setWeeklyCourse", &SetWeeklyCourse},
    {"nextWeeklyMatch", &NextWeeklyMatch},
    {"clearWeeklyMatchCount", &ClearWeeklyMatchCount},
    {"setGreenCourse", &SetGreenCourse},
    {"nextGreenMatch", &NextGreenMatch},
    {"finishAllConquestCourse", &FinishAllConquestCourse},
};
}  // namespace

void AddDevelop(LeagueServer& server) {
    // Changes nothing and only tells the client whether this player may use the commands.
    server.On<OpenDevelopReq>(
        [](const Turn& turn, auto&&...) { return turn.Me()->notes.isdeveloper() ? SUCCESS : FAIL; });
    server.On<DevelopCommandReq>([&server](Turn& turn, const DevelopCommandReq& request, auto&) {
        const auto* const command = std::ranges::find(kCommands, request.command(), &Command::name);
        // The order matters: the permission comes first, and the entry is used only after the test
        // that the search found one. A missing permission, an unknown name and invalid text all
        // give the same FAIL.
        const bool isDone = turn.Me()->notes.isdeveloper() && command != std::end(kCommands) &&
                            command->run(server, turn, request.paramstrs());
        return isDone ? SUCCESS : FAIL;
    });
}
