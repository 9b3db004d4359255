// Simulates the calendar of whole careers in the game's order: on each day first the rounds, then the timeline.
#include <algorithm>
#include <array>
#include <map>

#include "Check.h"
#include "core/Date.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"

namespace {
constexpr int kFirstYear = 2024, kYears = 8;  // careers begin in each of these years, so leap days come at all ages
constexpr auto kCollege = ConfMatchEnum::CGL, kCopper = ConfMatchEnum::Tier_B, kSilver = ConfMatchEnum::Tier_A,
               kGolden = ConfMatchEnum::Tier_S;

// How many seasons a golfer plays in each tier before they are promoted; 99: they stay.
struct CareerPath {
    int college, copper, silver;
};
// With {4, 99, 1}, a golfer leaves college after four seasons and then stays in copper, since no
// career here lasts 99 seasons.
constexpr CareerPath kCareerPaths[] = {{4, 1, 1}, {3, 1, 2}, {4, 99, 1}, {3, 2, 99}, {4, 3, 3}};

struct Tournament {
    int firstDay, lastDay;  // days since the golfer's first 1 September
    const ConfSchedule* row;
};
struct Season {
    int start = 0;
    std::vector<Tournament> tournaments;
    // Already true on the last tournament's final day, as a day's rounds come before its timeline.
    // A season without tournaments would count as over, but StartSeason stores none.
    bool HasEndedBy(int day) const {
        return std::all_of(tournaments.begin(), tournaments.end(),
                           [&](const Tournament& e) { return e.lastDay <= day; });
    }
};

struct CalendarDay {
    int dayOfCareer, year, month, dayOfMonth;
};

// An empty rule admits every tier, ">= 3" admits 3 and higher, and "3" admits only that one. The
// numbers are the values of ConfMatchEnum.
bool IsOpenToTier(const ConfMatch& match, ConfMatchEnum tier) {
    const std::string rule = Replace(match.AtLevel, " ", "");
    if (rule.empty()) return true;
    const int number = static_cast<int>(tier);
    return rule.starts_with(">=") ? number >= ParseInt(rule.substr(2)) : number == ParseInt(rule);
}

// Timeline rows by month x 32 + day, in file order.
using Timeline = std::array<std::vector<const ConfTimeline*>, 13 * 32>;

// Plays one career. BeginYear counts ages and seasons, and HandleEvent picks the events that
// concern the golfer. Of these, StartSeason enters a season's rounds into schedulesByDay_ in
// advance, and HoldDraft may change the tier, by which later events are picked. An object serves
// for a single run and keeps references to what it is given.
class SimulatedCareer {
public:
    // `days` must not be empty. The 400 spare days take the rounds of a season that starts near
    // the end of `days` and runs beyond it.
    SimulatedCareer(Report& report, const Timeline& timeline, const std::vector<CalendarDay>& days,
                    const CareerPath& path)
        : report_(report),
          timeline_(timeline),
          days_(days),
          path_(path),
          firstDate_(days[0].year, 9, 1),
          schedulesByDay_(days.size() + 400) {}

    void Simulate() {
        // A new golfer never plays their first 1 September.
        for (std::size_t day = 1; !isRetired_ && day < days_.size(); ++day) {
            today_ = days_[day];
            // Comes before the day's events, so that they see the new age. As the loop begins with
            // day 1, the first call is on the golfer's second 1 September.
            if (today_.month == 9 && today_.dayOfMonth == 1) BeginYear();
            for (const ConfTimeline* row : timeline_[today_.month * 32 + today_.dayOfMonth]) {
                // A row with Loop counts in every year, another only at its age.
                if (row->Loop || row->Age == age_) HandleEvent(*row);
            }
        }
        if (!isRetired_) report_.Add("conf_timeline: nobody ever retires");
    }

private:
    std::string DescribeToday() const {
        return fmt::format("{:02}-{:02} at {} in {}", today_.month, today_.dayOfMonth, age_, static_cast<int>(tier_));
    }

    void BeginYear() {
        ++age_;
        ++seasonsInTier_;
        for (const auto& [key, season] : runningSeasons_) {
            if (!season.HasEndedBy(today_.dayOfCareer - 1)) {
                report_.Add(*season.tournaments.back().row, "Day", "the season is not over by 1 September");
            }
        }
        if (!hasSeasonStarted_)
            report_.Add(fmt::format("conf_timeline: no season starts at {} in {}", age_ - 1, static_cast<int>(tier_)));
        hasSeasonStarted_ = false;
    }

    void HandleEvent(const ConfTimeline& row) {
        const ConfEventContent* const content = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
        if (!content) return;  // CheckCells reports this
        const ConfMatch* const match = ConfTable<ConfMatch>().GetByID(content->MatchId);
        const bool isCurrentTier = content->MatchId == tier_;
        const ConfEventEnum kind = content->EventId;
        // An event without a match concerns everyone, and so does one of the golfer's own tier.
        // One of another match counts only from silver on, if it is no tour and is open to the
        // tier. An id that is neither empty nor in the table is skipped.
        if (match ? !(isCurrentTier ||
                      (match->MatchType != ConfMatchTypeEnum::TOUR && IsOpenToTier(*match, tier_) && tier_ >= kSilver))
                  : content->MatchId != ConfMatchEnum{}) {
            return;
        }
        // A kind that has not come up yet reads as 0, which is no simulated day. Events that the
        // condition above has dropped are not recorded, so they cannot clash.
        if (lastDayByEvent_[kind] == today_.dayOfCareer) {
            report_.Add(row, "Day",
                        fmt::format("a second event {} on {}: only the first is shown", static_cast<int>(kind),
                                    DescribeToday()));
        }
        lastDayByEvent_[kind] = today_.dayOfCareer;

        switch (kind) {
            case ConfEventEnum::SeasonStart: return StartSeason(row, *content);
            case ConfEventEnum::SeasonBest:
            case ConfEventEnum::WorstPlayer:
                if (!IsSeasonOver(tier_))
                    report_.Add(row, "Day", "an award on " + DescribeToday() + ", before the season is over");
                return;
            case ConfEventEnum::Draft: return HoldDraft(row, *match);
            case ConfEventEnum::Retire:
                isRetired_ = true;
                if (age_ != 50 || today_.month != 8 || today_.dayOfMonth != 31) {
                    report_.Add(row, "Day", "the career should end on 31 August at 50, not on " + DescribeToday());
                }
                return;
            case ConfEventEnum::TextEvent:
                // Rounds are entered when their season starts, so this sees those of all seasons
                // begun so far, not just of the golfer's tier.
                if (const ConfSchedule* const event = schedulesByDay_[static_cast<std::size_t>(today_.dayOfCareer)]) {
                    report_.Add(
                        row, "Day",
                        fmt::format("no quiet day on {}: conf_schedule {} is played", DescribeToday(), event->Id));
                }
                return;
            default: return;
        }
    }

    void StartSeason(const ConfTimeline& row, const ConfEventContent& content) {
        // A later stage may start on the very day on which the one before it ends.
        if (content.Stage > 1) {
            const auto previousStage = runningSeasons_.find({content.MatchId, content.Stage - 1});
            if (previousStage == runningSeasons_.end() || !previousStage->second.HasEndedBy(today_.dayOfCareer)) {
                return report_.Add(row, "Day",
                                   fmt::format("stage {} starts on {}, before the one before it has ended",
                                               content.Stage, DescribeToday()));
            }
        } else {
            // Removes last year's stages. If the second stayed, it would count as over before this
            // year's has begun, and a draft or an award in between would go unnoticed.
            runningSeasons_.erase({content.MatchId, 1});
            runningSeasons_.erase({content.MatchId, 2});
            if (content.MatchId == tier_) hasSeasonStarted_ = true;
        }
        if (age_ == 18 && today_.dayOfCareer > 60 && runningSeasons_.empty()) {
            report_.Add(row, "Day", "the first Next runs for 60 days and should end with the season's start");
        }
        Season season{.start = today_.dayOfCareer};
        for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
            if (event.MatchId != content.MatchId || event.Stage != content.Stage) continue;
            // 2023 has no 29 February, so only dates that exist in every year pass.
            if (event.Month < 1 || event.Month > 12 || event.Day < 1 ||
                event.Day > Date::DaysInMonth(2023, event.Month)) {
                report_.Add(event, "Day", fmt::format("there is no {:02}-{:02} in every year", event.Month, event.Day));
                continue;
            }
            // Rows have no year, so a date before today's is taken as next year's. In a season
            // that starts on 1 October 2024, 10 February lies in 2025.
            const bool isNextYear =
                event.Month < today_.month || (event.Month == today_.month && event.Day < today_.dayOfMonth);
            const Date first(today_.year + isNextYear, event.Month, event.Day);
            const int day = static_cast<int>(first.Subtract(firstDate_).Days());
            if (day == today_.dayOfCareer)
                report_.Add(event, "Day", "begins on its season’s first day, whose rounds are over");
            // A row dated shortly before the start wraps around to the next year: with a start on
            // 1 October, 20 September is 354 days away, or 355 with a leap day between.
            if (day - today_.dayOfCareer > 330)
                report_.Add(event, "Day", "lies before its season’s start: played a year late");
            season.tournaments.push_back({day, day + event.MatchDays - 1, &event});
            for (int round = day; round < day + event.MatchDays; ++round) {
                // A reference to the entry, so that the assignment below fills it. Other matches
                // use the same list, so clashes with their rounds are found too.
                const ConfSchedule*& other = schedulesByDay_[static_cast<std::size_t>(round)];
                if (other) {
                    report_.Add(event, "Day",
                                fmt::format("two rounds on {:02}-{:02}, the other of conf_schedule {}",
                                            days_[round].month, days_[round].dayOfMonth, other->Id));
                }
                other = &event;
            }
        }
        // An empty season is not stored, because BeginYear reads the last tournament of each
        // season.
        if (season.tournaments.empty()) {
            report_.Add(row, "EventContentId", "starts a season without events");
        } else {
            runningSeasons_[{content.MatchId, content.Stage}] = season;
        }
    }

    void HoldDraft(const ConfTimeline& row, const ConfMatch& match) {
        if (!IsSeasonOver(tier_))
            report_.Add(row, "Day", "a draft on " + DescribeToday() + ", before the season is over");
        const int seasonsToPlay = tier_ == kCollege ? path_.college : tier_ == kCopper ? path_.copper : path_.silver;
        // The current season is included in seasonsInTier_: with four college seasons to play, the
        // first three drafts change nothing.
        if (seasonsInTier_ < seasonsToPlay || match.NextId == ConfMatchEnum{}) return;
        if (lastDraftAge_ == age_) report_.Add(row, "Day", "a second draft in one year, on " + DescribeToday());
        lastDraftAge_ = age_;
        tier_ = match.NextId;
        // Not 1 as at the start of the career, because BeginYear counts the first season in the
        // new tier on the next 1 September.
        seasonsInTier_ = 0;
    }

    // A stage that has not started is missing from the map and counts as not over, so both must
    // have been started and played.
    bool IsSeasonOver(ConfMatchEnum match) const {
        for (const int stage : {1, 2}) {
            const auto season = runningSeasons_.find({match, stage});
            if (season == runningSeasons_.end() || !season->second.HasEndedBy(today_.dayOfCareer)) return false;
        }
        return true;
    }

    Report& report_;
    const Timeline& timeline_;
    const std::vector<CalendarDay>& days_;
    const CareerPath& path_;
    const Date firstDate_;
    CalendarDay today_{};
    int age_ = ConfConst::USER_BEGIN_AGE;
    ConfMatchEnum tier_ = kCollege;
    int seasonsInTier_ = 1;  // including the current one
    int lastDraftAge_ = 0;
    bool hasSeasonStarted_ = false, isRetired_ = false;
    std::vector<const ConfSchedule*> schedulesByDay_;
    std::map<std::pair<ConfMatchEnum, int>, Season> runningSeasons_;  // by match and stage
    std::map<ConfEventEnum, int> lastDayByEvent_;
};

// Days since 1 September.
int DayOfSeason(int month, int day) {
    // Neither year has a leap day. Months from September on fall into the first: 1 September is 0,
    // 31 December 121, 1 January 122 and 31 August 364.
    const Date date(month > 8 ? 2022 : 2023, month, day);
    return static_cast<int>(date.Subtract(Date(2022, 9, 1)).Days());
}

// Checks what the rows show without a simulated career. The first loop also gathers sign-ups and
// drafts, which are then compared pair by pair. A row with an impossible date is left out of that,
// as DayOfSeason needs a real one.
void CheckTimelineOrder(Report& report) {
    struct DatedEvent {
        const ConfTimeline* row;
        int day;
        ConfMatchEnum match;
    };
    std::vector<DatedEvent> signUps, drafts;
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        if (row.Month < 1 || row.Month > 12 || row.Day < 1 || row.Day > Date::DaysInMonth(2023, row.Month)) {
            report.Add(row, "Day", fmt::format("there is no {:02}-{:02} in every year", row.Month, row.Day));
            continue;
        }
        const ConfEventContent* const content = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
        if (!content) continue;
        const int day = DayOfSeason(row.Month, row.Day);
        if (day == 0) report.Add(row, "Day", "a new golfer never plays 1 September");
        // Numbers are separated by "|", so "5|1|20" has three. Fewer than the kind of event needs
        // are reported; more are accepted.
        const auto numberCount = content->ExtraParam.empty() ? 0 : Split(content->ExtraParam, "|").size();
        std::size_t neededCount = 0;
        switch (content->EventId) {
            case ConfEventEnum::SeasonEnd:
                report.Add(row, "EventContentId", "a season ends itself, and would be announced twice");
                break;
            case ConfEventEnum::RookieMVP: report.Add(row, "EventContentId", "nothing handles event 307"); break;
            case ConfEventEnum::DraftSignUp:
                signUps.push_back({&row, day, content->MatchId});
                neededCount = 2;
                break;
            case ConfEventEnum::Draft:
                drafts.push_back({&row, day, content->MatchId});
                neededCount = 3;
                break;
            case ConfEventEnum::GiftSale:
                neededCount = 4;
                if (numberCount == 4 && Split(content->ExtraParam, "|")[1] != "1") {
                    report.Add(*content, "ExtraParam", "the message of this shop type cannot be opened");
                }
                break;
            case ConfEventEnum::Honor: neededCount = 1; break;
            default: break;
        }
        if (numberCount < neededCount)
            report.Add(*content, "ExtraParam", fmt::format("{} numbers are read", neededCount));
    }
    for (const DatedEvent& draft : drafts) {
        for (const DatedEvent& signUp : signUps) {
            if (signUp.day >= draft.day) report.Add(*signUp.row, "Day", "a sign-up behind a draft");
            if (signUp.match == draft.match && draft.day - signUp.day > ConfConst::ANNOUNCE_TO_DRAFT) {
                report.Add(*signUp.row, "Day", "the sign-up lapses before its draft");
            }
        }
        for (const DatedEvent& other : drafts) {
            // HoldDraft changes the tier at once. If a lower tier drafted on day 300 and a higher
            // one on day 310, a golfer who moved up on day 300 would meet the second draft too.
            // The same day is also refused.
            if (other.match > draft.match && other.day >= draft.day) {
                report.Add(*other.row, "Day", "the highest tier drafts first: who moves up must not draft again");
            }
        }
    }
    // The points from a major are only added to a tier's standings when the tier plays its next tournament.
    int lastMajor = 0;
    for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
        const ConfMatch* const match = ConfTable<ConfMatch>().GetByID(event.MatchId);
        if (match && match->MatchType >= ConfMatchTypeEnum::SLAM &&
            match->MatchType <= ConfMatchTypeEnum::OTHER_MAJOR) {
            // This is the first day after the major: one of four days that begins on day 200 gives
            // 204, and a tier's last event may begin then.
            lastMajor = std::max(lastMajor, DayOfSeason(event.Month, event.Day) + event.MatchDays);
        }
    }
    for (const ConfMatchEnum tier : {kSilver, kGolden}) {
        const ConfSchedule* last = nullptr;
        for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
            if (event.MatchId == tier && event.Stage == 1 &&
                (!last || DayOfSeason(event.Month, event.Day) > DayOfSeason(last->Month, last->Day))) {
                last = &event;
            }
        }
        if (last && DayOfSeason(last->Month, last->Day) < lastMajor) {
            report.Add(*last, "Day", "the tier’s last event must lie behind the last major");
        }
    }
}

// After some kinds of events, the career step must end. Otherwise the results of later days would never be shown.
void CheckPausingEvents(Report& report) {
    for (const ConfEvent& event : ConfTable<ConfEvent>().GetList()) {
        // A kind that is not listed must not pause, so a new one whose results need a pause has to
        // be added here.
        switch (event.Id) {
            case ConfEventEnum::TextEvent:
            case ConfEventEnum::SeasonStart:
            case ConfEventEnum::SeasonEnd:
            case ConfEventEnum::SeasonBest:
            case ConfEventEnum::HOF:
            case ConfEventEnum::DraftSignUp:
            case ConfEventEnum::Draft:
            case ConfEventEnum::Retire:
            case ConfEventEnum::MatchInvite:
                if (event.Pause != 1) report.Add(event, "Pause", "should be 1: later results would never be shown");
                break;
            default:
                if (event.Pause != 0) report.Add(event, "Pause", "should be 0");
        }
    }
}
}  // namespace

void CheckCalendar(Report& report) {
    const std::size_t before = report.lines.size();
    CheckTimelineOrder(report);
    CheckPausingEvents(report);
    if (report.lines.size() > before) return;  // careers on such a calendar would only repeat these problems
    Timeline timeline;
    // Relies on CheckTimelineOrder, whose report of an impossible date ends this function earlier.
    // The largest index is 12 x 32 + 31 = 415, the last of the 416 lists.
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList())
        timeline[row.Month * 32 + row.Day].push_back(&row);
    // Eight first years and five paths make 40 careers. The messages name no year, so a problem
    // that shows up in several of them is reported once.
    for (int year = kFirstYear; year < kFirstYear + kYears; ++year) {
        std::vector<CalendarDay> days;
        for (Date date(year, 9, 1); date.Year() < year + 35; date = date.AddDays(1)) {
            days.push_back({static_cast<int>(days.size()), date.Year(), date.Month(), date.Day()});
        }
        for (const CareerPath& path : kCareerPaths) SimulatedCareer(report, timeline, days, path).Simulate();
    }
}
