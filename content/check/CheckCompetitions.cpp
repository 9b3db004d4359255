// Checks golfers, colleges, the fields of tournaments, the points and prizes for places, the courses and the story.
#include <algorithm>
#include <map>

#include "Check.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/OrderedRows.h"

namespace {
using enum ConfMatchTypeEnum;

// Smaller ids belong to players' golfers. Both kinds of golfers are keys of the same maps, so their ids must differ.
constexpr int kMinNpcId = 100000;

// Gives pointers into the table's own list, in the order of its rows. Callers rely on that order
// for the last golfer of a team, the dates of team days and the first event of a match.
template <class Row>
std::vector<const Row*> RowsWhere(const auto& condition) {
    std::vector<const Row*> rows;
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (condition(row)) rows.push_back(&row);
    }
    return rows;
}

std::vector<const ConfSchedule*> TournamentsOf(ConfMatchEnum match, int stage) {
    return RowsWhere<ConfSchedule>([&](const ConfSchedule& e) { return e.MatchId == match && e.Stage == stage; });
}

std::size_t CountGolfers(ConfMatchEnum match) {
    return RowsWhere<ConfNpc>([&](const ConfNpc& npc) { return npc.MatchId == match; }).size();
}

int TotalAbility(const ConfNpc& npc) {
    int sum = 0;
    for (const int ability : npc.Ability) sum += ability;
    return sum;
}

void CheckGolfers(Report& report) {
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList()) {
        if (npc.Id < kMinNpcId) report.Add(npc, "Id", fmt::format("below {} is a player’s own golfer", kMinNpcId));
        if (npc.Ability.Length() != 12) report.Add(npc, "Ability", "should have 12 numbers");
        // Reports both mismatches at once: a college golfer without a team, and a golfer of
        // another tier with one. With TeamId 0 in CGL it compares false with true, so the row is
        // reported; with a team in CGL both are true and it passes.
        if ((npc.TeamId != 0) != (npc.MatchId == ConfMatchEnum::CGL)) {
            report.Add(npc, "TeamId", "all college golfers have a team, and nobody else: it would take them in");
        }
    }
    const auto& hall = ConfTable<ConfHofNpc>().GetList();
    if (hall.size() < 18) report.Add("conf_hof_npc: 18 golfers stand there when a career begins");
    for (const ConfHofNpc& npc : hall) {
        if (npc.Id < kMinNpcId) report.Add(npc, "Id", fmt::format("below {} is a player’s own golfer", kMinNpcId));
    }
    for (const ConfName& name : ConfTable<ConfName>().GetList()) {
        if (!name.LastName.starts_with("\u00a0")) report.Add(name, "LastName", "should begin with a no-break space");
    }
}

// Goes from the large to the small: 6 areas, 8 teams in each, 5 golfers in a team. Then it follows
// the team days until one team is left.
void CheckCollege(Report& report) {
    const auto areas = ConfTable<ConfNCAAArea>().GetList().size();
    if (areas != 6) report.Add(fmt::format("conf_n_c_a_a_area: the playoffs need 6 areas, not {}", areas));
    for (const ConfNCAAArea& area : ConfTable<ConfNCAAArea>().GetList()) {
        const auto teams = RowsWhere<ConfTeam>(
            [&](const ConfTeam& t) { return t.AreaId == area.Id && t.MatchId == ConfMatchEnum::CGL; });
        if (teams.size() != 8) report.Add(area, "", fmt::format("has {} teams, not 8", teams.size()));
    }
    std::set<std::string> shortNames;
    for (const ConfTeam& team : ConfTable<ConfTeam>().GetList()) {
        if (!shortNames.insert(team.ShortName).second)
            report.Add(team, "ShortName", "\"" + team.ShortName + "\" stands twice");
        const auto golfers = RowsWhere<ConfNpc>([&](const ConfNpc& npc) { return npc.TeamId == team.Id; });
        if (golfers.size() != 5) {
            report.Add(team, "", fmt::format("has {} golfers, not 5", golfers.size()));
            // Without five golfers the rest is skipped; for a team with none, back() would have no
            // element to read.
            continue;
        }
        // min_element gives the first golfer with the lowest total. Since just a strictly lower
        // total is reported, the last golfer may share the lowest place: 280, 300, 310, 290, 280
        // is fine, but with 281 at the end it is not.
        const auto weakest = std::min_element(golfers.begin(), golfers.end(),
                                              [](auto* a, auto* b) { return TotalAbility(*a) < TotalAbility(*b); });
        if (TotalAbility(**weakest) < TotalAbility(*golfers.back())) {
            report.Add(*golfers.back(), "Ability", "the player takes the place of a team’s last golfer: the weakest");
        }
    }
    for (const int id : ConfConst::INIT_TEAMS) {
        if (!ConfTable<ConfTeam>().GetByID(id)) report.Add(fmt::format("conf_team: start team {} is missing", id));
    }
    // 80 is 16 teams of 5 golfers. Each team day halves the field, so the four days must have 80,
    // 40, 20 and 10 persons, and the last one leaves a single team.
    int teamDays = 0, expectedField = 80, lastDate = 0;
    for (const ConfSchedule* event : TournamentsOf(ConfMatchEnum::CGL, 2)) {
        if (event->Participant != MatchParticipantType::TEAM) continue;
        ++teamDays;
        // Makes dates comparable as numbers within one year: month 3, day 28 is 328 and month 4,
        // day 2 is 402. Two team days on one date are reported as well, because each must be above
        // the last.
        const int day = event->Month * 100 + event->Day;
        if (event->MatchDays != 1 || event->ScheduleType != ConfScheduleTypeEnum::Match_Play)
            report.Add(*event, "MatchDays", "a team day is one day of match play");
        if (day <= lastDate) report.Add(*event, "Day", "team days stand in the order of their dates");
        if (event->Person != expectedField)
            report.Add(*event, "Person", fmt::format("{} are left by then", expectedField));
        lastDate = day;
        // Halved even after a report, so that one wrong Person doesn't make the following days
        // wrong too.
        expectedField /= 2;
    }
    if (teamDays != 4) report.Add(fmt::format("conf_schedule: 16 teams need 4 team days, not {}", teamDays));
}

// Compares the sizes of fields with the golfers who can fill them: first for the draft, then for
// each match, then for the tours that limit the golfers by score.
void CheckTournamentFields(Report& report) {
    const ConfSchedule* const draft = ConfTable<ConfSchedule>().GetByID(ConfConst::DRAFT_SCHEDULE_ID);
    for (const ConfEventContent& content : ConfTable<ConfEventContent>().GetList()) {
        if (content.EventId != ConfEventEnum::Draft || !draft) continue;
        const auto numbers = Split(content.ExtraParam, "|");
        int entrants = 0, promoted = 0;
        // The first of the three numbers isn't needed here. A text that doesn't parse is passed
        // over without a report.
        if (numbers.size() != 3 || !TryParse(numbers[1], entrants) || !TryParse(numbers[2], promoted)) continue;
        // Each day halves the field, so the entrants are the promoted doubled once for each day:
        // with 3 days and 10 promoted, 10 << 3 asks for 80. The shift is done before the
        // comparison.
        if (entrants != promoted << draft->MatchDays) {
            report.Add(content, "ExtraParam",
                       fmt::format("{} days halve a field of {} to the {} promoted", draft->MatchDays,
                                   promoted << draft->MatchDays, promoted));
        }
        if (entrants > static_cast<int>(CountGolfers(content.MatchId))) {
            report.Add(content, "ExtraParam", "more entrants than the tier has golfers");
        }
    }
    for (const ConfMatch& match : ConfTable<ConfMatch>().GetList()) {
        const auto events = TournamentsOf(match.Id, 1);
        if (events.empty()) {
            report.Add(match, "", "has no event in conf_schedule");
            continue;
        }
        // The first event in the table gives the field size that the candidates are measured
        // against; the check above makes sure there is one.
        const int persons = events.front()->Person;
        std::size_t candidates = CountGolfers(match.Id);
        // Compares by the order of the enumerators, so a type added between SLAM and OTHER_MAJOR
        // falls under this rule too. For these types, the invited golfers replace the golfers of
        // the match as candidates.
        if (match.MatchType >= SLAM && match.MatchType <= OTHER_MAJOR) {
            std::set<int> golfers;
            int homeCount = 0;
            for (const ConfMatchNPCWeight& row : ConfTable<ConfMatchNPCWeight>().GetList()) {
                if (row.MatchId != match.Id) continue;
                if (!golfers.insert(row.NpcId).second) report.Add(row, "NpcId", "is invited twice");
                if (row.Weight < 1) report.Add(row, "Weight", "should be above 0");
                const ConfNpc* const npc = ConfTable<ConfNpc>().GetByID(row.NpcId);
                // Adds 1 for a golfer from the US. A golfer that isn't found adds 0 and so counts
                // for the other side.
                homeCount += npc && npc->Country == ConfCountryEnum::US;
            }
            candidates = golfers.size();
            // The smaller side must fill half the field. With 24 persons and 24 invited, 14 of
            // them from the US, the other side has 10 where 12 are needed, so the match is
            // reported.
            if (match.MatchType == NATIONNAL &&
                std::min<int>(homeCount, static_cast<int>(candidates) - homeCount) < persons / 2) {
                report.Add(match, "",
                           fmt::format("each side needs {} golfers in conf_match_n_p_c_weight", persons / 2));
            }
        }
        if (match.Id != ConfMatchEnum::Demo && match.Id != ConfMatchEnum::CGL &&
            static_cast<int>(candidates) < persons) {
            report.Add(*events.front(), "Person", fmt::format("only {} golfers may play", candidates));
        }
    }
    for (const ConfIndividualTourRule& rule : ConfTable<ConfIndividualTourRule>().GetList()) {
        const auto rivals = RowsWhere<ConfNpc>([&](const ConfNpc& npc) {
            return npc.MatchId == ConfMatchEnum::Individual_Tour && npc.Score >= rule.MinNpcScore &&
                   npc.Score <= rule.MaxNpcScore;
        });
        // If the event doesn't exist, the two checks that need it are left out and just the reward
        // groups are checked.
        const ConfSchedule* const event = ConfTable<ConfSchedule>().GetByID(rule.ScheduleId);
        if (event && static_cast<int>(rivals.size()) < event->Person) {
            report.Add(rule, "MinNpcScore", fmt::format("only {} golfers have such a score", rivals.size()));
        }
        if (event && event->MatchId != ConfMatchEnum::Individual_Tour)
            report.Add(rule, "ScheduleId", "is no event of a tour");
        if (ConfigRowsByOrder<ConfIndividualTourRankReward>(rule.RankRewardGroup).empty()) {
            report.Add(rule, "RankRewardGroup", "there is no such group");
        }
        if (ConfigRowsByOrder<ConfIndividualTourStatsReward>(rule.StatsRewardGroup).empty()) {
            report.Add(rule, "StatsRewardGroup", "there is no such group");
        }
    }
}

// In each group, `Order` must count up from 1 and `Rank` must increase from row to row.
template <class Row>
void CheckRankOrder(Report& report, int Row::* group) {
    // A new group starts with order 0 and rank 0, so its first row needs Order 1 and a Rank above
    // 0. Because the map remembers each group, rows of different groups may be mixed in the table.
    std::map<int, std::pair<int, int>> last;  // order and rank by group
    for (const Row& row : ConfTable<Row>().GetList()) {
        // Without a group column, all rows count as one group under key 0.
        auto& [order, rank] = last[group ? row.*group : 0];
        if (row.Order != order + 1) report.Add(row, "Order", fmt::format("{} should follow here", order + 1));
        // Takes the row's own number even if it was wrong, so that a gap is reported once: in 1,
        // 2, 4, 5 the 4 is reported and the 5 is not.
        order = row.Order;
        if constexpr (requires { row.Rank; }) {
            if (row.Rank <= rank) report.Add(row, "Rank", "should be above the one before");
            rank = row.Rank;
        }
    }
}

void CheckPrizesAndPoints(Report& report) {
    // The ranks are checked first, since the sum of prizes below counts the places between
    // neighbouring ranks and means little if they don't increase.
    CheckRankOrder<ConfRankPoint>(report, &ConfRankPoint::RankPointId);
    CheckRankOrder<ConfRankErning>(report, &ConfRankErning::RankErningId);
    CheckRankOrder<ConfRankBattlePassPoint>(report, &ConfRankBattlePassPoint::RankPointId);
    CheckRankOrder<ConfCelebrityRankReward>(report, nullptr);
    CheckRankOrder<ConfIndividualTourRankReward>(report, &ConfIndividualTourRankReward::Group);
    CheckRankOrder<ConfIndividualTourStatsReward>(report, &ConfIndividualTourStatsReward::Group);

    const auto checkPrizeMoney = [&](const auto& row, int purse, int group) {
        if (group && ConfigRowsByOrder<ConfRankErning>(group).empty())
            report.Add(row, "RankErningId", "there is no such group");
        std::int64_t paidPercent = 0;
        int rank = 0;
        for (const ConfRankErning* step : ConfigRowsByOrder<ConfRankErning>(group)) {
            // Multiplied as 64 bits, so that the check itself can't overflow. The product counts
            // before a division by 100: a purse of 50000000 with 50 percent gives 2500000000,
            // above the limit, although the prize itself is 25000000.
            if (static_cast<std::int64_t>(step->PursePercent) * purse > 2147483647) {
                report.Add(row, "Purse", "times its percent is more than an amount can hold");
            }
            // A step pays each place after the step before it up to its own Rank. Ranks 1, 3 and
            // 10 with 20, 10 and 5 percent make 20 * 1 + 10 * 2 + 5 * 7 = 75 percent of the purse.
            paidPercent += std::int64_t{step->PursePercent} * (step->Rank - rank);
            rank = step->Rank;
        }
        if (paidPercent > 100) {
            report.Add(row, "RankErningId", fmt::format("the prizes are {} percent of the purse", paidPercent));
        }
    };
    for (const ConfMatch& match : ConfTable<ConfMatch>().GetList())
        checkPrizeMoney(match, match.Purse, match.RankErningId);
    for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
        checkPrizeMoney(event, event.Purse, event.RankErningId);
        if (event.RankPointId && ConfigRowsByOrder<ConfRankPoint>(event.RankPointId).empty()) {
            report.Add(event, "RankPointId", "there is no such group");
        }
        if (event.RankBattlePassPointId &&
            ConfigRowsByOrder<ConfRankBattlePassPoint>(event.RankBattlePassPointId).empty()) {
            report.Add(event, "RankBattlePassPointId", "there is no such group");
        }
        if (event.MatchId == ConfMatchEnum::CGL && event.Participant == MatchParticipantType::PLAYER &&
            event.RankErningId) {
            report.Add(event, "RankErningId", "every college would win the first prize");
        }
        // The length is tested first, which keeps the two reads inside the list. Lowest and
        // highest may be equal.
        for (const auto& [column, list] : {std::pair("Winds", &event.Winds), std::pair("Temps", &event.Temps)}) {
            if (list->Length() != 2 || (*list)[0] > (*list)[1])
                report.Add(event, column, "should be lowest and highest");
        }
        if (event.MatchDays < 1) report.Add(event, "MatchDays", "should be 1 or more");
        if (!ConfTable<ConfScheduleStage>().GetByIDS({event.MatchId, event.Stage})) {
            report.Add(event, "Stage", "there is no such conf_schedule_stage");
        }
    }
    // The other direction of the check above: events need their stage, and each stage needs at
    // least one event.
    for (const ConfScheduleStage& stage : ConfTable<ConfScheduleStage>().GetList()) {
        if (TournamentsOf(stage.MatchId, stage.Stage).empty()) {
            report.Add(stage, "", "has no events, and the season would never end");
        }
    }
}

void CheckCourses(Report& report) {
    std::set<std::vector<int>> layouts;
    std::map<int, int> parByHoleType;
    // emplace keeps the first par for each hole type. Later rows with another par don't change it
    // and are reported further down, so this map must be full before the courses are looked at.
    for (const ConfHoleShaft& way : ConfTable<ConfHoleShaft>().GetList()) parByHoleType.emplace(way.HoleType, way.Par);
    for (const ConfCourse& course : ConfTable<ConfCourse>().GetList()) {
        for (const auto& [column, list] :
             {std::pair("Holes", &course.Holes), std::pair("Bg", &course.Bg), std::pair("Yards", &course.Yards)}) {
            if (list->Length() != 18) report.Add(course, column, fmt::format("has {} values, not 18", list->Length()));
        }
        // The loop below reads 18 entries of both lists, so a course with other lengths is left
        // out of the remaining checks. A wrong number of Yards doesn't stop them.
        if (course.Holes.Length() != 18 || course.Bg.Length() != 18) continue;
        for (int i = 0; i < 18; ++i) {
            // A hole type that no row of ConfHoleShaft has reads as par 0 and so differs from a
            // real par.
            if (parByHoleType[course.Bg[i]] != course.Holes[i]) {
                report.Add(course, "Bg", fmt::format("hole {} is a par {}, its type is none", i + 1, course.Holes[i]));
            }
            if (i && course.Bg[i] == course.Bg[i - 1]) {
                report.Add(course, "Bg", fmt::format("hole {} looks like the one before", i + 1));
            }
            if (i && course.Holes[i] == 3 && course.Holes[i - 1] == 3)
                report.Add(course, "Holes", "two par 3 in a row");
        }
        if (course.Holes[17] == 3) report.Add(course, "Holes", "play-offs replay the last hole: no par 3");
        for (const auto& [column, grade] : {std::pair("Green", course.Green), std::pair("Hazard", course.Hazard),
                                            std::pair("Slope", course.Slope), std::pair("Len", course.Len)}) {
            if (grade < 1 || grade > 12) report.Add(course, column, "should be a grade from 1 to 12");
        }
        if (course.Difficulty < 1 || course.Difficulty > 5) report.Add(course, "Difficulty", "should be from 1 to 5");
        // Courses are the same if all their yards agree in the same order; one different hole
        // makes a new layout. The later course in the table gets the report.
        if (!layouts.insert(course.Yards.Array).second) report.Add(course, "Yards", "another course is just the same");
    }
    std::set<std::pair<int, int>> playableStrokes;  // hole type and strokes
    for (const ConfHoleShaft& way : ConfTable<ConfHoleShaft>().GetList()) {
        const int strokes = way.Driver + way.LongIron + way.ShortIron + way.Wedge + way.Putter;
        if (strokes != way.Strokes) report.Add(way, "Strokes", fmt::format("the clubs add up to {}", strokes));
        if (way.Strokes > 10) report.Add(way, "Strokes", "more than ten are never played");
        if (way.Par != parByHoleType[way.HoleType]) report.Add(way, "Par", "the hole type has another");
        // A way with weight 0 doesn't count as playable, so the check below asks for another one
        // with the same strokes.
        if (way.Weight > 0) playableStrokes.insert({way.HoleType, way.Strokes});
    }
    // A hole type's par leads to a range of strokes, and each number in the range, both ends
    // included, needs a way to play the hole. With a range from 2 to 4, a type needs ways for 2, 3
    // and 4 strokes.
    for (const auto& [type, par] : parByHoleType) {
        const ConfSigleHoleRange* const range = ConfTable<ConfSigleHoleRange>().GetByID(par);
        if (!range) {
            report.Add(fmt::format("conf_sigle_hole_range: row {} is missing", par));
            continue;
        }
        for (int strokes = range->MinStroke; strokes <= range->MaxStroke; ++strokes) {
            if (!playableStrokes.contains({type, strokes})) {
                report.Add(fmt::format("conf_hole_shaft: no way to play hole type {} in {}", type, strokes));
            }
        }
    }
    std::set<int> offered;
    for (const ConfMatchTalentRandom& offer : ConfTable<ConfMatchTalentRandom>().GetList()) {
        if (!offer.Talent1 || !offer.Talent2) report.Add(offer, "Talent2", "a choice needs two cards");
        offered.insert({offer.Talent1, offer.Talent2, offer.Talent3});
    }
    for (const ConfMatchTalent& card : ConfTable<ConfMatchTalent>().GetList()) {
        if (!offered.contains(card.Id)) report.Add(card, "", "is never offered");
    }
}

// Life events for every age with answers to each, television shows, and the coach's targets.
void CheckStory(Report& report) {
    // An event counts for each age from MinAge to MaxAge: one from 20 to 22 helps at 20, 21 and
    // 22. Age 50 is checked as well.
    for (int age = ConfConst::USER_BEGIN_AGE; age <= 50; ++age) {
        const auto events =
            RowsWhere<ConfGameEventUser>([&](const auto& e) { return e.MinAge <= age && age <= e.MaxAge; });
        if (events.size() < 8)
            report.Add(fmt::format("conf_game_event_user: only {} events at {}", events.size(), age));
    }
    for (const ConfGameEventUser& event : ConfTable<ConfGameEventUser>().GetList()) {
        const auto answers =
            RowsWhere<ConfGameEventUserChoose>([&](const auto& a) { return a.GameEventId == event.Id; });
        if (answers.empty() || answers.size() > 3) {
            report.Add(event, "", fmt::format("has {} answers in conf_game_event_user_choose", answers.size()));
        }
    }
    for (const ConfGameEventUserChoose& answer : ConfTable<ConfGameEventUserChoose>().GetList()) {
        // Reward and message must be both empty or both filled. The message's key is tested, not
        // its translated text.
        if (answer.Reward.empty() != answer.Message.Key().empty()) {
            report.Add(answer, "Reward", "a message names what was given, and nothing is given without one");
        }
    }
    for (const int show : {1, 2}) {
        // AllowedPlaceholders in CheckCells.cpp goes by a line's position among these: none for
        // the first, then one, two and none. So their number and order matter, not just their
        // content.
        const auto opening = RowsWhere<ConfLiveTVDialog>([&](const auto& l) { return l.Type == show && l.Round == 0; });
        if (opening.size() != 4) report.Add(fmt::format("conf_live_t_v_dialog: show {} needs 4 opening lines", show));
    }
    for (const ConfMatch& match : ConfTable<ConfMatch>().GetList()) {
        // A target with MatchSeason 0 is for the seasons without targets of their own. College has no such seasons,
        // because nobody stays there that long.
        if (match.MatchType != TOUR || match.Id == ConfMatchEnum::CGL) continue;
        const auto generalTargets =
            RowsWhere<ConfTarget>([&](const auto& t) { return t.MatchId == match.Id && t.MatchSeason == 0; });
        if (generalTargets.empty()) report.Add(match, "", "has no conf_target with MatchSeason 0");
    }
    for (const ConfTarget& target : ConfTable<ConfTarget>().GetList()) {
        // Collects the kinds of one target, so different targets may share them. The kind is the
        // text before the first colon: in "1:5|2:3|1:9" the second 1 is reported.
        std::set<std::string> kinds;
        const auto parts = Split(target.Targets, "|");
        for (const std::string& part : parts) {
            const std::string kind = part.substr(0, part.find(':'));
            if (!kinds.insert(kind).second) report.Add(target, "Targets", "one entry a kind");
            if (kind == "4") report.Add(target, "Targets", "kind 4 is not used");
            if (kind == "5" && parts.size() > 1) report.Add(target, "Targets", "kind 5 stands alone");
        }
        if (target.Schedules < 1) report.Add(target, "Schedules", "should be 1 or more");
    }
}
}  // namespace

// Each check reads the tables on its own and shares just the report with the others, so their
// order decides the order of the problems in the report and nothing else.
void CheckCompetitions(Report& report) {
    CheckGolfers(report);
    CheckCollege(report);
    CheckTournamentFields(report);
    CheckPrizesAndPoints(report);
    CheckCourses(report);
    CheckStory(report);
}
