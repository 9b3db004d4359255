/*
 * Derives the current season of each contest from the clock: a week consists of six live days, one
 * hour of settling and a preview of the next season. Stored shifts move a contest in time or
 * replace the course of one season. Listeners are told of changes by a check that keeps
 * rescheduling itself, and by another after a shift is set.
 */
#include "server/Seasons.h"

#include <span>

#include "data/conf/ConfConst.h"
#include "server/LeagueServer.h"
#include "server/Times.h"

namespace {
constexpr std::int64_t kWeek = 7 * kDay, kLivePhaseMs = 6 * kDay;
constexpr const char* kSeasonsNoteName = "seasons";

struct Calendar {
    int firstDay;  // when the first season began, in days after Thursday 1970-01-01
    std::span<const int> courses;
};
// The contests start on different days of the week, so that at least two of the three are always open.
Calendar CalendarOf(GameKind kind) {
    switch (kind) {
        case GameKind::Weekly: return {4, ConfPvpConst::MATCH_WEEKLY_COURSES};
        case GameKind::Green: return {2, ConfPvpConst::MATCH_GREEN_COURSES};
        default: return {0, ConfPvpConst::MATCH_BIRDIE_COURSES};
    }
}
int DefaultCourse(std::span<const int> courses, int season) {
    // Courses repeat in order: with three courses, season 7 is played on the one at index 1.
    return courses[static_cast<std::size_t>(season) % courses.size()];
}
}  // namespace

Season SeasonAt(GameKind kind, std::int64_t now) {
    const auto [firstDay, courses] = CalendarOf(kind);
    const std::int64_t sinceFirstSeason = now - firstDay * kDay;
    // For a contest with firstDay 4, day 12 lies 8 days in: the remainder of 1 day puts the start
    // on day 11, in season 1. `now` must not precede the first season, as a negative remainder
    // would put the start after it.
    const std::int64_t start = now - sinceFirstSeason % kWeek, liveEnd = start + kLivePhaseMs;
    Season season{
        .number = static_cast<int>(sinceFirstSeason / kWeek), .phase = Season::Live, .start = start, .end = liveEnd};
    if (now >= liveEnd + kHour) {
        // The preview already carries the next number, and so the next course. It ends where that
        // season starts.
        season = {
            .number = season.number + 1, .phase = Season::Preview, .start = liveEnd + kHour, .end = start + kWeek};
    } else if (now >= liveEnd) {
        season = {.number = season.number, .phase = Season::Settle, .start = liveEnd, .end = liveEnd + kHour};
    }
    season.courseId = DefaultCourse(courses, season.number);
    return season;
}

Seasons::Seasons(LeagueServer& server) : server_(server) {
    ReloadSeasonShifts();
    ScheduleListenerNotification();
}

// Parsing replaces the whole message, so shifts that exist only in memory are lost.
void Seasons::ReloadSeasonShifts() { shifts_.ParseFromString(server_.TheDatabase().ReadNote(kSeasonsNoteName)); }

const stored::SeasonShift& Seasons::SeasonShiftOf(GameKind kind) const {
    const auto found = shifts_.shifts().find(static_cast<int>(kind));
    return found == shifts_.shifts().end() ? stored::SeasonShift::default_instance() : found->second;
}

Season Seasons::CurrentSeason(GameKind kind) const {
    const auto& shift = SeasonShiftOf(kind);
    // A positive shift makes the contest run ahead: one week more gives the season after the
    // present one.
    Season season = SeasonAt(kind, server_.Now() + shift.shift());
    season.start -= shift.shift();  // clients count down in real time, without the shift
    season.end -= shift.shift();
    season.courseId = CourseOf(kind, season.number);
    return season;
}

std::int64_t Seasons::StartOf(GameKind kind, int season) const {
    // The shift is subtracted because the result is in real time, matching the start of a live
    // CurrentSeason.
    return CalendarOf(kind).firstDay * kDay + season * kWeek - SeasonShiftOf(kind).shift();
}

std::int64_t Seasons::EndOf(GameKind kind, int season) const { return StartOf(kind, season) + kLivePhaseMs; }

int Seasons::CourseOf(GameKind kind, int season) const {
    const auto& shift = SeasonShiftOf(kind);
    // A chosen course holds for its one season; course 0 means none was chosen.
    return shift.courseid() && shift.season() == season ? shift.courseid()
                                                        : DefaultCourse(CalendarOf(kind).courses, season);
}

void Seasons::OnChange(GameKind kind, std::function<void(Transaction&)> callback) {
    // Remembering the present season means that the first call comes with the next change, not at
    // once. A contest has one listener; registering again replaces it.
    listeners_[kind] = {std::move(callback), CurrentSeason(kind)};
}

void Seasons::SetSeasonShift(Transaction& transaction, GameKind kind, const stored::SeasonShift& shift) {
    transaction.RunOnSave([=, this](Store& store) {
        (*shifts_.mutable_shifts())[static_cast<int>(kind)] = shift;
        store.SaveNote(kSeasonsNoteName, shifts_.SerializeAsString());
    });
    // The shift takes effect only when this transaction is saved, so the report runs later, in
    // another one.
    server_.RunAfter(0, [this](Transaction& nextTransaction) { ReportSeasonChanges(nextTransaction); });
}

void Seasons::ScheduleListenerNotification() {
    server_.RunAfter(1, [this](Transaction& transaction) {
        // Rescheduling comes first, so that an exception in a listener can't end the chain of
        // checks.
        ScheduleListenerNotification();
        ReportSeasonChanges(transaction);
    });
}

void Seasons::ReportSeasonChanges(Transaction& transaction) {
    for (auto& [kind, listener] : listeners_) {
        const Season season = CurrentSeason(kind);
        // The new season is stored before the callback runs, so each change is reported once.
        if (std::exchange(listener.lastSeason, season) != season) listener.callback(transaction);
    }
}
