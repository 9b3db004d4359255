// The tournaments of each competition, and what their places are worth.
#include <algorithm>
#include <array>

#include "World.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"

namespace {
using enum ConfMatchEnum;

// What all tournaments of a competition have in common.
struct Competition {
    ConfMatchEnum match;
    float difficulty;  // +0.1 is about +1.1 strokes a round for everybody
    int exp, energy, audience, purse;
    int pointGroup, moneyGroup, passPointGroup;  // ids of groups of rows in the tables of points and prizes; 0: none
    int minWind, maxWind;                        // hundredths of m/s
    int firstCourse, courseCount;
};
const Competition kCompetitions[] = {
    {Demo, 0, 0, 0, 500, 0, 0, 0, 0, 100, 500, 201, 1},
    {CGL, -0.15f, 150, 6, 300, 60000, 1, 1, 1, 100, 400, 101, 6},
    {Tier_B, -0.17f, 250, 8, 1000, 600000, 2, 1, 1, 100, 500, 201, 6},
    {Tier_A, -0.10f, 350, 9, 3000, 1500000, 3, 1, 1, 100, 600, 301, 7},
    {Tier_S, 0.03f, 450, 10, 8000, 3000000, 4, 1, 1, 100, 600, 401, 8},
    {Open_Champions, 0.04f, 500, 11, 15000, 5000000, 5, 1, 1, 200, 800, 501, 1},
    {Open_Classic, 0.04f, 500, 11, 15000, 5000000, 5, 1, 1, 400, 1100, 502, 1},
    {The_Masters, 0.04f, 500, 11, 15000, 5000000, 5, 1, 1, 200, 800, 503, 1},
    {BGA, 0.04f, 500, 11, 15000, 5000000, 5, 1, 1, 200, 800, 504, 1},
    {P_CUP, 0.04f, 500, 11, 10000, 2000000, 6, 1, 1, 200, 800, 505, 1},
    {Hero_Challenge, 0.04f, 500, 11, 10000, 2000000, 4, 1, 1, 200, 800, 506, 1},
    {The_Players, 0.04f, 500, 11, 15000, 5000000, 5, 1, 1, 200, 800, 507, 1},
    {Celebrity, 0, 0, 0, 500, 0, 0, 0, 0, 100, 400, 601, 3},
};

struct Tournament {
    int id;
    ConfMatchEnum match;
    int stage, month, day, days, fieldSize;
};
// In the playoffs of a professional tier, the field shrinks from tournament to tournament.
const Tournament kTournaments[] = {
    {1, Demo, 1, 8, 26, 3, 80},
    {11, CGL, 1, 9, 18, 3, 40},
    {12, CGL, 1, 10, 9, 3, 40},
    {13, CGL, 1, 10, 30, 3, 40},
    {14, CGL, 1, 11, 20, 3, 40},
    {15, CGL, 1, 1, 22, 3, 40},
    {16, CGL, 1, 2, 12, 3, 40},
    {17, CGL, 1, 3, 5, 3, 40},
    {18, CGL, 1, 3, 26, 3, 40},
    {19, CGL, 1, 4, 16, 3, 40},
    {20, CGL, 1, 5, 7, 3, 40},
    {21, CGL, 1, 5, 28, 3, 40},
    {31, CGL, 2, 6, 18, 4, 6},
    {32, CGL, 2, 7, 2, 1, 80},
    {33, CGL, 2, 7, 9, 1, 40},
    {34, CGL, 2, 7, 16, 1, 20},
    {35, CGL, 2, 7, 23, 1, 10},
    {51, P_CUP, 1, 9, 25, 3, 24},
    {101, Tier_B, 1, 9, 16, 4, 80},
    {102, Tier_B, 1, 10, 7, 4, 80},
    {103, Tier_B, 1, 10, 28, 4, 80},
    {104, Tier_B, 1, 11, 18, 4, 80},
    {105, Tier_B, 1, 1, 13, 4, 80},
    {106, Tier_B, 1, 2, 3, 4, 80},
    {107, Tier_B, 1, 2, 24, 4, 80},
    {108, Tier_B, 1, 3, 17, 4, 80},
    {109, Tier_B, 1, 4, 7, 4, 80},
    {110, Tier_B, 1, 4, 28, 4, 80},
    {111, Tier_B, 1, 5, 19, 4, 80},
    {112, Tier_B, 1, 6, 9, 4, 80},
    {121, Tier_B, 2, 7, 10, 4, 50},
    {122, Tier_B, 2, 7, 18, 4, 30},
    {123, Tier_B, 2, 7, 26, 4, 20},
    {221, Tier_A, 2, 8, 1, 4, 60},
    {222, Tier_A, 2, 8, 8, 4, 40},
    {223, Tier_A, 2, 8, 15, 4, 30},
    {321, Tier_S, 2, 8, 1, 4, 70},
    {322, Tier_S, 2, 8, 8, 4, 50},
    {323, Tier_S, 2, 8, 15, 4, 30},
    {401, Open_Champions, 1, 6, 18, 4, 70},
    {402, Open_Classic, 1, 7, 16, 4, 70},
    {403, The_Masters, 1, 4, 9, 4, 70},
    {404, BGA, 1, 5, 14, 4, 70},
    {411, Hero_Challenge, 1, 12, 4, 4, 30},
    {412, The_Players, 1, 3, 12, 4, 70},
    {601, Celebrity, 1, 6, 1, 1, 32},
    {602, Celebrity, 1, 6, 1, 1, 32},
    {603, Celebrity, 1, 6, 1, 1, 32},
};
// Month and day of the tournaments in the regular season of the two upper tiers, which play on the same days.
constexpr int kUpperTierDates[][2] = {{9, 16}, {10, 7}, {10, 21}, {11, 4}, {11, 18}, {1, 8}, {1, 22},
                                      {2, 5},  {2, 19}, {3, 26},  {4, 23}, {5, 28},  {7, 2}, {7, 24}};

// Individual tours: groups of five levels, each group on the courses of a class.
constexpr ConfMatchEnum kTourClasses[] = {CGL, Tier_B, Tier_A, Tier_S, Celebrity};
constexpr int kTourLevels = 5;
constexpr int kFirstTourScheduleId = 501;

constexpr int kTemperatures[][2] = {{8, 17},  {9, 18},  {11, 21}, {13, 23}, {16, 26}, {19, 29},
                                    {21, 31}, {21, 32}, {18, 28}, {14, 24}, {11, 20}, {9, 17}};  // by month

// Points by rank; each row is for the ranks up to `rank`. The three professional tiers give the same points, but
// different ones for the world ranking.
struct TourRankPoints {
    int rank, points, copperWorld, silverWorld, goldenWorld, majorPoints, majorWorld;
};
const TourRankPoints kTourRankPoints[] = {
    {1, 500, 5, 10, 50, 750, 100}, {2, 300, 3, 6, 30, 450, 60}, {3, 190, 2, 4, 20, 285, 40},
    {4, 135, 1, 3, 15, 200, 30},   {5, 110, 1, 2, 12, 165, 24}, {8, 95, 1, 2, 10, 140, 20},
    {10, 80, 1, 2, 8, 120, 16},    {15, 57, 0, 1, 6, 85, 12},   {20, 45, 0, 1, 5, 68, 10},
    {30, 28, 0, 0, 4, 42, 7},      {40, 16, 0, 0, 3, 24, 5},    {50, 10, 0, 0, 2, 15, 3},
    {60, 6, 0, 0, 1, 9, 2},        {80, 3, 0, 0, 0, 4, 0},
};
struct RankValue {
    int rank, value;
};
using RankValues = std::vector<RankValue>;
const RankValues kCollegePoints = {{1, 100}, {2, 85},  {3, 75},  {4, 66},  {5, 60},  {6, 54}, {7, 49},
                                   {8, 45},  {10, 40}, {15, 30}, {20, 22}, {30, 12}, {40, 5}};
// Percent of the purse: for a tournament, and for a season.
const RankValues kTournamentPursePercents = {{1, 18}, {2, 11}, {3, 7}, {4, 5}, {5, 4}, {10, 3}, {15, 2}, {45, 1}};
const RankValues kSeasonPursePercents = {{1, 25}, {2, 15}, {3, 10}, {4, 8}, {5, 6}, {10, 3}, {20, 1}};
const RankValues kPassPoints = {{1, 200}, {3, 150}, {10, 100}, {30, 60}, {100, 30}};

const Competition& CompetitionOf(ConfMatchEnum match) {
    return *std::find_if(std::begin(kCompetitions), std::end(kCompetitions),
                         [&](const Competition& c) { return c.match == match; });
}

// Adds a tournament with the rewards and difficulty of `competition` and the wind of `venue`, whose courses take turns.
void AddTournament(World& world, const Tournament& tournament, const Competition& competition,
                   const Competition& venue) {
    const auto& rows = world.Rows<ConfSchedule>();
    const auto earlierCount = std::count_if(rows.begin(), rows.end(), [&](const ConfSchedule& row) {
        return row.MatchId == tournament.match && row.Courses >= venue.firstCourse &&
               row.Courses < venue.firstCourse + venue.courseCount;
    });
    auto& row = world.Add<ConfSchedule>(tournament.id);
    const bool isTeamDay = tournament.match == CGL && tournament.stage == 2 && tournament.days == 1;
    row.MatchId = tournament.match;
    row.Stage = tournament.stage;
    row.Participant = tournament.match == CGL && (tournament.stage == 1 || isTeamDay) ? MatchParticipantType::TEAM
                                                                                      : MatchParticipantType::PLAYER;
    row.ScheduleType = isTeamDay ? ConfScheduleTypeEnum::Match_Play : ConfScheduleTypeEnum::Stroke_Play;
    row.Month = tournament.month;
    row.Day = tournament.day;
    row.MatchDays = tournament.days;
    row.Courses = venue.firstCourse + static_cast<int>(earlierCount) % venue.courseCount;
    row.Person = tournament.fieldSize;
    row.Audience = competition.audience;
    row.Exp = competition.exp;
    row.Winds = {venue.minWind, venue.maxWind};
    const int extraDegrees = row.Courses % 5 - 2;  // some courses are warmer than others
    const auto& [low, high] = kTemperatures[tournament.month - 1];
    row.Temps = {std::clamp(low + extraDegrees, 8, 32), std::clamp(high + extraDegrees, 8, 32)};
    // In college, only tournaments for teams pay money. The one for single golfers, in the playoffs, would pay each
    // team the first prize.
    const bool paysMoney = tournament.match != CGL || row.Participant == MatchParticipantType::TEAM;
    row.Purse = paysMoney ? competition.purse : 0;
    row.RankErningId = paysMoney ? competition.moneyGroup : 0;
    row.RankPointId = competition.pointGroup;
    row.RankBattlePassPointId = competition.passPointGroup;
    row.DiffRate = competition.difficulty;
    row.HpCost = competition.energy;
}
}  // namespace

void MakeTournaments(World& world) {
    std::vector<Tournament> tournaments(std::begin(kTournaments), std::end(kTournaments));
    for (int i = 0; i < static_cast<int>(std::size(kUpperTierDates)); ++i) {
        tournaments.push_back({201 + i, Tier_A, 1, kUpperTierDates[i][0], kUpperTierDates[i][1], 4, 90});
        tournaments.push_back({301 + i, Tier_S, 1, kUpperTierDates[i][0], kUpperTierDates[i][1], 4, 100});
    }
    std::sort(tournaments.begin(), tournaments.end(),
              [](const Tournament& a, const Tournament& b) { return a.id < b.id; });
    for (const Tournament& tournament : tournaments) {
        if (tournament.id < kFirstTourScheduleId)
            AddTournament(world, tournament, CompetitionOf(tournament.match), CompetitionOf(tournament.match));
    }
    for (int i = 0; i < static_cast<int>(std::size(kTourClasses)) * kTourLevels; ++i) {
        // Like the draft, individual tours cost no energy and bring no experience, points or money by themselves.
        AddTournament(world, {kFirstTourScheduleId + i, Individual_Tour, 1, 6, 1, 1, 30}, CompetitionOf(Demo),
                      CompetitionOf(kTourClasses[i / kTourLevels]));
    }
    for (const Tournament& tournament : tournaments) {
        if (tournament.id > kFirstTourScheduleId)
            AddTournament(world, tournament, CompetitionOf(tournament.match), CompetitionOf(tournament.match));
    }

    for (auto& match : world.Rows<ConfMatch>()) {
        for (const ConfSchedule& tournament : world.Rows<ConfSchedule>()) {
            if (tournament.MatchId != match.Id || !match.MapName.empty()) continue;
            match.MapName = world.GetOrReport<ConfCourse>(tournament.Courses).Name.Key();
        }
    }

    auto& points = world.Rows<ConfRankPoint>();
    int order = 0;
    for (const RankValue& entry : kCollegePoints) points.push_back({{}, 1, ++order, entry.rank, entry.value, 0});
    for (const int group : {2, 3, 4, 5, 6}) {
        order = 0;
        for (const TourRankPoints& entry : kTourRankPoints) {
            const int world[] = {entry.copperWorld, entry.silverWorld, entry.goldenWorld, entry.majorWorld,
                                 entry.goldenWorld};
            // Group 6 is for the nations cup, which brings no points for the season.
            const int season = group == 6 ? 0 : group == 5 ? entry.majorPoints : entry.points;
            points.push_back({{}, group, ++order, entry.rank, season, world[group - 2]});
        }
    }
    order = 0;
    for (const RankValue& entry : kTournamentPursePercents) {
        world.Rows<ConfRankErning>().push_back({{}, 1, ++order, entry.rank, entry.value});
    }
    order = 0;
    for (const RankValue& entry : kSeasonPursePercents) {
        world.Rows<ConfRankErning>().push_back({{}, 2, ++order, entry.rank, entry.value});
    }
    order = 0;
    for (const RankValue& entry : kPassPoints) {
        world.Rows<ConfRankBattlePassPoint>().push_back({{}, 1, ++order, entry.rank, entry.value});
    }
}
