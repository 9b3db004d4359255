// What happens on which day of a golfer's year, from the first season at 18 to the farewell at 50.
//
// The order within a year matters:
// - The highest tier drafts first, and all sign-ups come before all drafts. Otherwise a golfer who is promoted in
//   August would be in the next draft immediately.
// - Awards come before the next season starts, because its start deletes the old season.
// - Tournaments begin at least a day after their season has started.
// - In the two upper tiers, the regular season ends after the last major, whose points are only added to the tier's
//   standings when the tier plays again.
// - A tier has at most one event of a kind on a day, because only the first would be shown.
#include <fmt/format.h>

#include "World.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"

namespace {
using enum ConfEventEnum;
using enum ConfMatchEnum;

struct Entry {
    ConfMatchEnum match;
    int number;  // within the match
    ConfEventEnum kind;
    int stage, month, day;
    const char* extraParam;
    const char* name;
};
const Entry kEntries[] = {
    {CGL, 1, SeasonStart, 1, 9, 8, "", "The college season begins"},
    {CGL, 2, SeasonStart, 2, 6, 12, "", "The college playoffs begin"},
    {CGL, 3, SeasonBest, 1, 7, 30, "", "College golfer of the year"},
    {CGL, 4, DraftSignUp, 1, 8, 3, "20|0", "Qualifying for the Copper Pin Tour"},
    {CGL, 5, Draft, 1, 8, 28, "21|80|10", "Copper Pin qualifying"},
    {Tier_B, 1, SeasonStart, 1, 9, 8, "", "The Copper Pin season begins"},
    {Tier_B, 2, SeasonStart, 2, 7, 6, "", "The Copper Pin playoffs begin"},
    {Tier_B, 3, SeasonBest, 1, 8, 5, "", "Copper Pin golfer of the year"},
    {Tier_B, 4, WorstPlayer, 1, 8, 7, "", "The Copper Pin wooden spoon"},
    {Tier_B, 5, DraftSignUp, 1, 8, 10, "0|24", "Qualifying for the Silver Pin Tour"},
    {Tier_B, 6, Draft, 1, 8, 27, "99|80|10", "Silver Pin qualifying"},
    {Tier_A, 1, SeasonStart, 1, 9, 8, "", "The Silver Pin season begins"},
    {Tier_A, 2, SeasonStart, 2, 7, 29, "", "The Silver Pin playoffs begin"},
    {Tier_A, 3, SeasonBest, 1, 8, 20, "", "Silver Pin golfer of the year"},
    {Tier_A, 4, WorstPlayer, 1, 8, 21, "", "The Silver Pin wooden spoon"},
    {Tier_A, 5, DraftSignUp, 1, 8, 22, "0|12", "Qualifying for the Golden Pin Tour"},
    {Tier_A, 6, Draft, 1, 8, 26, "99|80|10", "Golden Pin qualifying"},
    {Tier_S, 1, SeasonStart, 1, 9, 8, "", "The Golden Pin season begins"},
    {Tier_S, 2, SeasonStart, 2, 7, 29, "", "The Golden Pin playoffs begin"},
    {Tier_S, 3, SeasonBest, 1, 8, 20, "", "Golden Pin golfer of the year"},
    {Tier_S, 4, WorstPlayer, 1, 8, 21, "", "The Golden Pin wooden spoon"},
    {Tier_S, 5, HOF, 1, 8, 25, "", "The hall of fame opens its door"},
};

// Tournaments outside the tiers. Golfers are invited, and later a season starts that has only this tournament.
struct Invitation {
    ConfMatchEnum match;
    int inviteMonth, inviteDay, startMonth, startDay;
};
const Invitation kInvitations[] = {
    {P_CUP, 9, 12, 9, 20}, {Hero_Challenge, 11, 24, 12, 1}, {The_Players, 3, 1, 3, 8},   {The_Masters, 3, 31, 4, 5},
    {BGA, 5, 4, 5, 10},    {Open_Champions, 6, 6, 6, 14},   {Open_Classic, 7, 7, 7, 12},
};

// Messages for days on which no tier plays, some with a reward.
struct Greeting {
    int id, month, day;
    const char* text;
    const char* rewards;
};
const Greeting kGreetings[] = {
    {900001, 11, 14, "Greenkeepers’ Day. The mowers stay in the shed and the grass gets ideas.", ""},
    {900002, 12, 25, "Merry Christmas. Somebody wrapped a bucket of range balls, one by one.", "1:2:5"},
    {900003, 1, 1, "Happy New Year. Your handicap has made resolutions too.", "1:3:20"},
    {900004, 3, 22, "The first robin of spring has been seen on the putting green. It left no marks.", ""},
    {900005, 6, 24, "Longest evening of the year. The club bar has run out of excuses to close.", ""},
};

constexpr int kGiftSales[][3] = {{900011, 10, 15}, {900012, 2, 20}};  // id, month, day
constexpr int kRetirementEventId = 900021;
constexpr int kLastSeasonEventId = 900031;
constexpr int kRetirementAge = 50;  // the calendar repeats the event in the next five years, in case a golfer missed it

int RowId(ConfMatchEnum match, int number) { return static_cast<int>(match) * 100 + number; }

void AddTimelineEntry(World& world, int id, int month, int day, int age = 0) {
    auto& row = world.Add<ConfTimeline>(id);
    row.EventContentId = id;
    row.Age = age;
    row.Month = month;
    row.Day = day;
    row.Loop = age == 0;
}

ConfEventContent& AddEventContent(World& world, int id, ConfEventEnum kind, const std::string& name,
                                  ConfMatchEnum match = {}, int stage = 0) {
    auto& row = world.Add<ConfEventContent>(id);
    row.EventId = kind;
    row.Name = TextKey(name);
    row.MatchId = match;
    row.Stage = stage;
    return row;
}
}  // namespace

void MakeCalendar(World& world) {
    for (const Entry& entry : kEntries) {
        const int id = RowId(entry.match, entry.number);
        AddTimelineEntry(world, id, entry.month, entry.day);
        AddEventContent(world, id, entry.kind, entry.name, entry.match, entry.stage).ExtraParam = entry.extraParam;
    }
    for (const Invitation& invitation : kInvitations) {
        const std::string name = world.GetOrReport<ConfMatch>(invitation.match).Name;
        AddTimelineEntry(world, RowId(invitation.match, 1), invitation.inviteMonth, invitation.inviteDay);
        AddEventContent(world, RowId(invitation.match, 1), MatchInvite, "Invitations: " + name, invitation.match, 1);
        AddTimelineEntry(world, RowId(invitation.match, 2), invitation.startMonth, invitation.startDay);
        AddEventContent(world, RowId(invitation.match, 2), SeasonStart, name, invitation.match, 1);
    }
    for (const Greeting& day : kGreetings) {
        AddTimelineEntry(world, day.id, day.month, day.day);
        AddEventContent(world, day.id, TextEvent, day.text).Rewards = day.rewards;
    }
    for (const auto& [id, month, day] : kGiftSales) {
        AddTimelineEntry(world, id, month, day);
        AddEventContent(world, id, GiftSale, "A good week for clubs").ExtraParam = "40|1|14|23";
    }
    AddEventContent(world, kRetirementEventId, Retire, "The last card is signed");
    for (int year = 0; year < 6; ++year)
        AddTimelineEntry(world, kRetirementEventId + year, 8, 31, kRetirementAge + year);
    for (auto& row : world.Rows<ConfTimeline>()) {
        if (row.Loop == 0) row.EventContentId = kRetirementEventId;
    }
    AddTimelineEntry(world, kLastSeasonEventId, 9, 8, kRetirementAge);
    AddEventContent(world, kLastSeasonEventId, TextEvent,
                    "Your last season: you retire at the end of August. Your knees have known for years.");

    // Kinds of events that end the career step. Without such a pause, several days pile up in one step, and only the
    // first of their results are shown. WorstPlayer (the wooden spoon) needs no pause, because it has no screen.
    constexpr ConfEventEnum kPausingEvents[] = {TextEvent,   SeasonStart, SeasonEnd, SeasonBest, HOF,
                                                DraftSignUp, Draft,       Retire,    MatchInvite};
    for (const EnumEntry& entry : EnumList<ConfEventEnum>()) {
        auto& row = world.Add<ConfEvent>(entry.value);
        for (const auto kind : kPausingEvents) row.Pause |= static_cast<int>(kind) == entry.value;
    }

    const char* kCollegeYears[] = {"First year", "Second year", "Third year", "Fourth year"};
    // The cooldown before the first Next at each age, in seconds. There is none at 18; otherwise the very first press
    // would be refused.
    struct Wait {
        int fromAge, seconds;
        const char* name;
    };
    const Wait waits[] = {{18, 0, "None"}, {19, 300, "5 minutes"}, {22, 600, "10 minutes"}, {26, 900, "15 minutes"}};
    const Wait* wait = waits;
    for (int age = ConfConst::USER_BEGIN_AGE; age <= 60; ++age) {
        auto& row = world.Add<ConfMatchCD>(age);
        if (wait + 1 != std::end(waits) && age == wait[1].fromAge) ++wait;
        row.SeasonName = TextKey(age < 22 ? kCollegeYears[age - 18] : fmt::format("Season at {}", age));
        row.CdName = TextKey(age == wait->fromAge ? wait->name : fmt::format("cs_match_c_d_{}_cd_name", wait->fromAge));
        row.CdTime = wait->seconds;
        // Diamonds can end the cooldown. Young professionals have few of them, so they watch a video instead.
        row.CanClear = wait->fromAge != 22;
    }
}
