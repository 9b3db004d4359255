#include "server/Seasons.h"

#include <span>

#include "data/conf/ConfConst.h"
#include "server/LeagueServer.h"
#include "server/Times.h"

namespace {
constexpr std::int64_t kWeek = 7 * kDay, kLive = 6 * kDay;
constexpr const char* kNote = "seasons";

struct Calendar {
    int firstDay;  // of the first season, in days after Thursday 1970-01-01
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
int UsualCourse(std::span<const int> courses, int season) {
    return courses[static_cast<std::size_t>(season) % courses.size()];
}
}  // namespace

Season SeasonAt(GameKind kind, std::int64_t now) {
    const auto [firstDay, courses] = CalendarOf(kind);
    const std::int64_t since = now - firstDay * kDay;
    const std::int64_t start = now - since % kWeek, live = start + kLive;
    Season season{.number = static_cast<int>(since / kWeek), .phase = Season::Live, .start = start, .end = live};
    if (now >= live + kHour) {
        season = {.number = season.number + 1, .phase = Season::Preview, .start = live + kHour, .end = start + kWeek};
    } else if (now >= live) {
        season = {.number = season.number, .phase = Season::Settle, .start = live, .end = live + kHour};
    }
    season.courseId = UsualCourse(courses, season.number);
    return season;
}

Seasons::Seasons(LeagueServer& server) : server_(server) {
    Forget();
    Look();
}

void Seasons::Forget() { shifts_.ParseFromString(server_.TheStore().Note(kNote)); }

const kept::SeasonShift& Seasons::ShiftOf(GameKind kind) const {
    const auto found = shifts_.shifts().find(static_cast<int>(kind));
    return found == shifts_.shifts().end() ? kept::SeasonShift::default_instance() : found->second;
}

Season Seasons::Now(GameKind kind) const {
    const auto& shift = ShiftOf(kind);
    Season season = SeasonAt(kind, server_.Now() + shift.shift());
    season.start -= shift.shift();  // in real time, for the countdowns
    season.end -= shift.shift();
    season.courseId = CourseOf(kind, season.number);
    return season;
}

std::int64_t Seasons::StartOf(GameKind kind, int season) const {
    return CalendarOf(kind).firstDay * kDay + season * kWeek - ShiftOf(kind).shift();
}

std::int64_t Seasons::EndOf(GameKind kind, int season) const { return StartOf(kind, season) + kLive; }

int Seasons::CourseOf(GameKind kind, int season) const {
    const auto& shift = ShiftOf(kind);
    return shift.courseid() && shift.season() == season ? shift.courseid()
                                                        : UsualCourse(CalendarOf(kind).courses, season);
}

void Seasons::OnChange(GameKind kind, std::function<void(Turn&)> work) {
    watches_[kind] = {std::move(work), Now(kind)};
}

void Seasons::Shift(Turn& turn, GameKind kind, const kept::SeasonShift& shift) {
    turn.OnSave([=, this](Store& store) {
        (*shifts_.mutable_shifts())[static_cast<int>(kind)] = shift;
        store.SaveNote(kNote, shifts_.SerializeAsString());
    });
    server_.After(0, [this](Turn& after) { Tell(after); });
}

void Seasons::Look() {
    server_.After(1, [this](Turn& turn) {
        Look();
        Tell(turn);
    });
}

void Seasons::Tell(Turn& turn) {
    for (auto& [kind, watch] : watches_) {
        const Season now = Now(kind);
        if (std::exchange(watch.last, now) != now) watch.work(turn);
    }
}
