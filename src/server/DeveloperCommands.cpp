// Developer commands, for players who got the permission by the server command "allow". Each command changes the same
// data as real play, so that prizes, pushes and leaderboards follow by themselves.
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/Text.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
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
// Ids are looked up in the table of their own type, so the same id can be valid for a ball and
// unknown for a club. A found row converts to true, and a type without a case here gives false.
bool IsKnownItem(int type, int id) {
    switch (static_cast<ConfPvpItemTypeEnum>(type)) {
        case ConfPvpItemTypeEnum::RESOURCE: return ConfTable<ConfPvpResource>().GetByID(id);
        case ConfPvpItemTypeEnum::GOODS: return ConfTable<ConfPvpGoods>().GetByID(id);
        case ConfPvpItemTypeEnum::SHAFT: return ConfTable<ConfPvpClub>().GetByID(id);
        case ConfPvpItemTypeEnum::BALL: return ConfTable<ConfPvpBall>().GetByID(id);
    }
    return false;
}

// A negative count takes items away, but never a club.
bool AddItem(LeagueServer&, Transaction& transaction, const std::string& items) {
    // Checks the complete list before anything is granted. Entries are separated by "|" and have
    // the form type:id:count, so in a list of three entries a mistake in the last one also stops
    // the first two.
    for (const std::string& item : Split(items, "|")) {
        const auto words = Split(item, ":");
        int type = 0, id = 0, count = 0;
        // Testing for three words first protects the reads by index that follow. Each number must
        // parse, the count must not be 0, and the item must exist in its table.
        const bool isValid = words.size() == 3 && TryParse(words[0], type) && TryParse(words[1], id) &&
                             TryParse(words[2], count) && count != 0 && IsKnownItem(type, id);
        if (!isValid || (count < 0 && type == static_cast<int>(ConfPvpItemTypeEnum::SHAFT))) return false;
    }
    transaction.Grant(items);
    return true;
}

// ── the player ──

// Also sets the cups to those at which the level opens. With more cups the next match would raise a lowered level
// again.
bool SetLevel(LeagueServer&, Transaction& transaction, const std::string& text) {
    int number = 0;
    // The level stays null both for text that is no number and for a number without a level, and
    // in both cases the role remains unchanged.
    const auto* const level = TryParse(text, number) ? Duels::FindLevel(number) : nullptr;
    if (!level) return false;
    Role& role = *transaction.Change().mutable_updatedata()->mutable_role();
    role.set_level(level->Level);
    role.set_cup(level->TotalTrophy);
    return true;
}

// Gives cups through AddCups, starting from the row of the player's present level, instead of
// writing the role as SetLevel does. The lookup uses at least level 1, which covers a role whose
// level is still 0.
bool AddLevelCup(LeagueServer&, Transaction& transaction, const std::string& text) {
    int cups = 0;
    const auto* const level = Duels::FindLevel(std::max(transaction.Sender()->records.role().level(), 1));
    if (!TryParse(text, cups) || !level) return false;
    AddCups(transaction, transaction.Sender(), *level, cups);
    return true;
}

// "10001:50" raises counter 10001 to 50. Instead of 50, the text can contain the whole condition of an achievement.
bool AddAchvStats(LeagueServer&, Transaction& transaction, const std::string& text) {
    // For "10001:50" the colon is at 5, so the trigger is read from "10001" and the threshold from
    // the text at 6. Without a colon, the position becomes the length of the text and the
    // threshold text is empty. Both limits matter, because substr throws for a start beyond the
    // end.
    const auto colon = std::min(text.find(':'), text.size());
    int trigger = 0;
    const bool isKnown = TryParse(text.substr(0, colon), trigger) && ConfTable<ConfPvpAchvTrigger>().GetByID(trigger);
    const auto target = GoalRules::ParseThreshold(std::string_view(text).substr(std::min(colon + 1, text.size())));
    // Both parts are checked before the counters are read, so bad text leaves them unchanged.
    if (!isKnown || !target) return false;
    const auto& counters = transaction.Sender()->lists.achvstats();
    const auto counter = std::ranges::find(counters, trigger, &AchvStats::trigid);
    // The target is a total, while AddGoalProgress gets an amount to add. From 20 to 50 that is
    // 30, and a counter that does not exist yet starts at 0. If the counter is already at 50 or
    // above, nothing is added, but the command still reports success.
    const std::int64_t increase = *target - (counter == counters.end() ? 0 : counter->trigvalue());
    if (increase > 0) AddGoalProgress(transaction, transaction.Sender(), trigger, increase);
    return true;
}

// Begins the day again: the next login grants a daily reward once more, and all quests can be completed again.
bool ClearDaily(LeagueServer&, Transaction& transaction, const std::string&) {
    // This touches only the expiry time of the daily data. The quests are reset by their own call
    // after it.
    transaction.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime(0);
    Quests::ResetDailyQuests(transaction, transaction.Sender());
    return true;
}

// Takes no text and works on the sender's own courses, with the same hole rewards as
// PassAllConquestHoles gives anywhere else.
bool FinishAllConquestCourse(LeagueServer& server, Transaction& transaction, const std::string&) {
    PassAllConquestHoles(server, transaction, transaction.Sender());
    return true;
}

// ── seasons, for everybody ──

// Moves a contest's clock forward, so that it reaches `moment` now.
void AdvanceContestClock(LeagueServer& server, Transaction& transaction, GameKind kind, Leaderboard leaderboard,
                         std::int64_t moment) {
    // This is how far the contest clock still has to go. It is added to the earlier shift, so
    // repeated commands build up: 5 days already stored and 2 more make 7.
    const std::int64_t time = moment - server.Now();
    const int season = server.TheSeasons().CurrentSeason(kind).number;
    // Computer golfers of the current and the following season have to join earlier by the same
    // time, or they would lag behind the moved clock. The season number must therefore be read
    // before the shift is saved.
    for (const int shiftedSeason : {season, season + 1})
        server.TheRanks().LetComputerGolfersJoinEarlier(transaction, leaderboard, shiftedSeason, time);
    // The rest of the stored shift is kept, including a season and course set by SetCourse.
    stored::SeasonShift shift = server.TheSeasons().SeasonShiftOf(kind);
    shift.set_shift(shift.shift() + time);
    server.TheSeasons().SetSeasonShift(transaction, kind, shift);
}

// The target is the start of the next weekly season that has not begun. In the preview of season 7
// the comparison adds 0 and season 7 starts; later in that season it adds 1 and season 8 starts.
bool NextWeeklyMatch(LeagueServer& server, Transaction& transaction, const std::string&) {
    const Season season = server.TheSeasons().CurrentSeason(GameKind::Weekly);
    const int nextNumber = season.number + (season.phase != Season::Preview);
    AdvanceContestClock(server, transaction, GameKind::Weekly, Leaderboard::Weekly,
                        server.TheSeasons().StartOf(GameKind::Weekly, nextNumber));
    return true;
}

// Here the target is simply the end of the running season, with no special case for a phase.
bool NextGreenMatch(LeagueServer& server, Transaction& transaction, const std::string&) {
    AdvanceContestClock(server, transaction, GameKind::Green, Leaderboard::Green,
                        server.TheSeasons().CurrentSeason(GameKind::Green).end);
    return true;
}

// Clears a player's result when the contest moves to another course.
template <class Record>
void ClearResult(Transaction& transaction, const std::shared_ptr<Player>& player, int season,
                 google::protobuf::RepeatedPtrField<Record>* (UpdateListData::*list)()) {
    // Edits the player's entry for this season. Writing the season into it makes sure that the
    // entry can be found by the same condition later.
    Record& record =
        transaction.Edit(player, list, [=](const auto& candidate) { return candidate.season() == season; });
    record.set_season(season);
    record.set_strokes(0);
    record.set_duration(0);
    // Only weekly records have these two fields set. The test is made at compile time, so the
    // template also fits a record type without them.
    if constexpr (std::is_same_v<Record, RoleMatchWeekly>) {
        record.set_score(0);
        record.set_rewardtime(LeagueServer::Now());  // there is nothing to claim any more
    }
}

// Changes the course of the season that is running now, and clears the results reached on the old
// one. Course is given explicitly by the two callers below, while Record is deduced from the
// member function they pass.
template <class Course, class Record>
bool SetCourse(LeagueServer& server, Transaction& transaction, const std::string& text, GameKind kind,
               Leaderboard leaderboard, google::protobuf::RepeatedPtrField<Record>* (UpdateListData::*list)()) {
    int course = 0;
    // Only a course id from the contest's own table is accepted, and the test comes before the
    // first change.
    if (!TryParse(text, course) || !std::ranges::count(ConfTable<Course>().GetList(), course, &Course::CourseId))
        return false;
    const int season = server.TheSeasons().CurrentSeason(kind).number;
    // This loop must come before Clear, since the leaderboard is the source of the player ids. An
    // id that FindPlayer does not know is passed over, and its row disappears with the others in
    // Clear.
    for (const std::int64_t uid : server.TheRanks().PlayersOn(leaderboard, season)) {
        if (const auto player = server.FindPlayer(uid)) ClearResult(transaction, player, season, list);
    }
    server.TheRanks().Clear(transaction, leaderboard, season);
    // Starts from the stored shift so that the contest clock keeps its time. The course is saved
    // together with the season number it was chosen for.
    stored::SeasonShift shift = server.TheSeasons().SeasonShiftOf(kind);
    shift.set_season(season);
    shift.set_courseid(course);
    server.TheSeasons().SetSeasonShift(transaction, kind, shift);
    return true;
}

// Both course commands only choose the table, contest, leaderboard and result list. The checks and
// the clearing are in SetCourse.
bool SetWeeklyCourse(LeagueServer& server, Transaction& transaction, const std::string& text) {
    return SetCourse<ConfPvpCourseMap>(server, transaction, text, GameKind::Weekly, Leaderboard::Weekly,
                                       &UpdateListData::mutable_rolematchweekly);
}
bool SetGreenCourse(LeagueServer& server, Transaction& transaction, const std::string& text) {
    return SetCourse<ConfPvpGreenCourseMap>(server, transaction, text, GameKind::Green, Leaderboard::Green,
                                            &UpdateListData::mutable_rolematchgreen);
}

// Sets only the number of matches back to 0, so strokes, score and reward time of the season
// remain. If the sender has no record for this season, the command succeeds without editing
// anything.
bool ClearWeeklyMatchCount(LeagueServer& server, Transaction& transaction, const std::string&) {
    const int season = server.TheSeasons().CurrentSeason(GameKind::Weekly).number;
    const auto& records = transaction.Sender()->lists.rolematchweekly();
    if (!std::ranges::count(records, season, &RoleMatchWeekly::season)) return true;
    transaction
        .Edit(transaction.Sender(), &UpdateListData::mutable_rolematchweekly,
              [=](const auto& candidate) { return candidate.season() == season; })
        .set_matchcount(0);
    return true;
}

// `run` returns false and changes nothing if the text is invalid.
struct Command {
    // Only a view is stored, which is enough because the names in kCommands are string literals.
    std::string_view name;
    bool (*run)(LeagueServer& server, Transaction& transaction, const std::string& text);
};
// The client's command name is compared with these names exactly. Every function has the same
// signature, so commands that need no server or text leave those parameters unnamed.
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

// Registers two requests: one asks whether the developer tools may be opened, the other runs a
// command. The permission is tested again for each command, so running one does not depend on the
// first request.
void AddDeveloperCommands(LeagueServer& server) {
    server.On<OpenDevelopReq>([](const Transaction& transaction, auto&&...) {
        return transaction.Sender()->notes.isdeveloper() ? SUCCESS : FAIL;
    });
    server.On<DevelopCommandReq>([&server](Transaction& transaction, const DevelopCommandReq& request, auto&) {
        const auto* const command = std::ranges::find(kCommands, request.command(), &Command::name);
        // Evaluation stops at the first false part. The function is therefore called only for a
        // player with permission and an entry that was found, and its own result decides between
        // SUCCESS and FAIL.
        const bool isDone = transaction.Sender()->notes.isdeveloper() && command != std::end(kCommands) &&
                            command->run(server, transaction, request.paramstrs());
        return isDone ? SUCCESS : FAIL;
    });
}
