// Simulates the calendar of whole careers in the game's order: on each day first the rounds, then the timeline.
#include <algorithm>
#include <array>
#include <map>

#include "Check.h"
#include "core/Date.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfEnums.h"

namespace {
constexpr int kFirstYear = 2024, kYears = 8;  // careers begin in each of these years, so leap days come at all ages
constexpr int kCollege = 1001, kCopper = 1002, kSilver = 1003, kGolden = 1004;

// How many seasons a golfer plays in each tier before they are promoted; 99: they stay.
struct Life {
    int college, copper, silver;
};
constexpr Life kCareerPaths[] = {{4, 1, 1}, {3, 1, 2}, {4, 99, 1}, {3, 2, 99}, {4, 3, 3}};

struct Event {
    int first, last;  // days since the golfer's first 1 September
    const ConfSchedule* row;
};
struct Season {
    int start = 0;
    std::vector<Event> events;
    bool Ended(int day) const {
        return std::all_of(events.begin(), events.end(), [&](const Event& e) { return e.last <= day; });
    }
};

struct Today {
    int day, year, month, date;
};

bool Fits(const ConfMatch& match, int tier) {
    const std::string rule = Replace(match.AtLevel, " ", "");
    if (rule.empty()) return true;
    return rule.starts_with(">=") ? tier >= ParseInt(rule.substr(2)) : tier == ParseInt(rule);
}

// Timeline rows by month x 32 + day, in file order.
using Timeline = std::array<std::vector<const ConfTimeline*>, 13 * 32>;

class Career {
public:
    Career(Report& report, const Timeline& timeline, const std::vector<Today>& days, const Life& life)
        : report_(report),
          timeline_(timeline),
          days_(days),
          life_(life),
          birth_(days[0].year, 9, 1),
          rounds_(days.size() + 400) {}

    void Live() {
        // A new golfer never plays their first 1 September.
        for (std::size_t day = 1; !retired_ && day < days_.size(); ++day) {
            today_ = days_[day];
            if (today_.month == 9 && today_.date == 1) BeginYear();
            for (const ConfTimeline* row : timeline_[today_.month * 32 + today_.date]) {
                if (row->Loop || row->Age == age_) Fire(*row);
            }
        }
        if (!retired_) report_.Add("conf_timeline: nobody ever retires");
    }

private:
    std::string When() const { return fmt::format("{:02}-{:02} at {} in {}", today_.month, today_.date, age_, tier_); }

    void BeginYear() {
        ++age_;
        ++seasons_;
        for (const auto& [key, season] : running_) {
            if (!season.Ended(today_.day - 1)) {
                report_.Add(*season.events.back().row, "Day", "the season is not over by 1 September");
            }
        }
        if (!started_) report_.Add(fmt::format("conf_timeline: no season starts at {} in {}", age_ - 1, tier_));
        started_ = false;
    }

    void Fire(const ConfTimeline& row) {
        const ConfEventContent* const content = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
        if (!content) return;  // CheckCells reports this
        const ConfMatch* const match = ConfTable<ConfMatch>().GetByID(content->MatchId);
        const bool mine = content->MatchId == tier_;
        const auto kind = static_cast<ConfEventEnum>(content->EventId);
        if (match ? !(mine || (match->MatchType != 1 && Fits(*match, tier_) && tier_ >= kSilver))
                  : content->MatchId != 0) {
            return;
        }
        if (shown_[content->EventId] == today_.day) {
            report_.Add(row, "Day",
                        fmt::format("a second event {} on {}: only the first is shown", content->EventId, When()));
        }
        shown_[content->EventId] = today_.day;

        switch (kind) {
            case ConfEventEnum::SeasonStart: return Start(row, *content);
            case ConfEventEnum::SeasonBest:
            case ConfEventEnum::WorstPlayer:
                if (!Over(tier_)) report_.Add(row, "Day", "an award on " + When() + ", before the season is over");
                return;
            case ConfEventEnum::Draft: return HoldDraft(row, *match);
            case ConfEventEnum::Retire:
                retired_ = true;
                if (age_ != 50 || today_.month != 8 || today_.date != 31) {
                    report_.Add(row, "Day", "the career should end on 31 August at 50, not on " + When());
                }
                return;
            case ConfEventEnum::TextEvent:
                if (const ConfSchedule* const event = rounds_[static_cast<std::size_t>(today_.day)]) {
                    report_.Add(row, "Day",
                                fmt::format("no quiet day on {}: conf_schedule {} is played", When(), event->Id));
                }
                return;
            default: return;
        }
    }

    void Start(const ConfTimeline& row, const ConfEventContent& content) {
        if (content.Stage > 1) {
            const auto before = running_.find({content.MatchId, content.Stage - 1});
            if (before == running_.end() || !before->second.Ended(today_.day)) {
                return report_.Add(
                    row, "Day",
                    fmt::format("stage {} starts on {}, before the one before it has ended", content.Stage, When()));
            }
        } else {
            running_.erase({content.MatchId, 1});
            running_.erase({content.MatchId, 2});
            if (content.MatchId == tier_) started_ = true;
        }
        if (age_ == 18 && today_.day > 60 && running_.empty()) {
            report_.Add(row, "Day", "the first Next runs for 60 days and should end with the season's start");
        }
        Season season{.start = today_.day};
        for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
            if (event.MatchId != content.MatchId || event.Stage != content.Stage) continue;
            if (event.Month < 1 || event.Month > 12 || event.Day < 1 ||
                event.Day > Date::DaysInMonth(2023, event.Month)) {
                report_.Add(event, "Day", fmt::format("there is no {:02}-{:02} in every year", event.Month, event.Day));
                continue;
            }
            const bool passed = event.Month < today_.month || (event.Month == today_.month && event.Day < today_.date);
            const Date first(today_.year + passed, event.Month, event.Day);
            const int day = static_cast<int>(first.Subtract(birth_).Days());
            if (day == today_.day) report_.Add(event, "Day", "begins on its season’s first day, whose rounds are over");
            if (day - today_.day > 330) report_.Add(event, "Day", "lies before its season’s start: played a year late");
            season.events.push_back({day, day + event.MatchDays - 1, &event});
            for (int round = day; round < day + event.MatchDays; ++round) {
                const ConfSchedule*& other = rounds_[static_cast<std::size_t>(round)];
                if (other) {
                    report_.Add(event, "Day",
                                fmt::format("two rounds on {:02}-{:02}, the other of conf_schedule {}",
                                            days_[round].month, days_[round].date, other->Id));
                }
                other = &event;
            }
        }
        if (season.events.empty()) {
            report_.Add(row, "EventContentId", "starts a season without events");
        } else {
            running_[{content.MatchId, content.Stage}] = season;
        }
    }

    void HoldDraft(const ConfTimeline& row, const ConfMatch& match) {
        if (!Over(tier_)) report_.Add(row, "Day", "a draft on " + When() + ", before the season is over");
        const int stay = tier_ == kCollege ? life_.college : tier_ == kCopper ? life_.copper : life_.silver;
        if (seasons_ < stay || !match.NextId) return;
        if (drafted_ == age_) report_.Add(row, "Day", "a second draft in one year, on " + When());
        drafted_ = age_;
        tier_ = match.NextId;
        seasons_ = 0;
    }

    bool Over(int match) const {
        for (const int stage : {1, 2}) {
            const auto season = running_.find({match, stage});
            if (season == running_.end() || !season->second.Ended(today_.day)) return false;
        }
        return true;
    }

    Report& report_;
    const Timeline& timeline_;
    const std::vector<Today>& days_;
    const Life& life_;
    const Date birth_;
    Today today_{};
    int age_ = ConfConst::USER_BEGIN_AGE, tier_ = kCollege;
    int seasons_ = 1;  // including the current one
    int drafted_ = 0;
    bool started_ = false, retired_ = false;
    std::vector<const ConfSchedule*> rounds_;
    std::map<std::pair<int, int>, Season> running_;  // by match and stage
    std::map<int, int> shown_;
};

// Days since 1 September.
int DayOfSeason(int month, int day) {
    const Date date(month > 8 ? 2022 : 2023, month, day);
    return static_cast<int>(date.Subtract(Date(2022, 9, 1)).Days());
}

void CheckTimelineOrder(Report& report) {
    struct Seen {
        const ConfTimeline* row;
        int day, match;
    };
    std::vector<Seen> signUps, drafts;
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList()) {
        if (row.Month < 1 || row.Month > 12 || row.Day < 1 || row.Day > Date::DaysInMonth(2023, row.Month)) {
            report.Add(row, "Day", fmt::format("there is no {:02}-{:02} in every year", row.Month, row.Day));
            continue;
        }
        const ConfEventContent* const content = ConfTable<ConfEventContent>().GetByID(row.EventContentId);
        if (!content) continue;
        const int day = DayOfSeason(row.Month, row.Day);
        if (day == 0) report.Add(row, "Day", "a new golfer never plays 1 September");
        const auto count = content->ExtraParam.empty() ? 0 : Split(content->ExtraParam, "|").size();
        std::size_t wanted = 0;
        switch (static_cast<ConfEventEnum>(content->EventId)) {
            case ConfEventEnum::SeasonEnd:
                report.Add(row, "EventContentId", "a season ends itself, and would be announced twice");
                break;
            case ConfEventEnum::RookieMVP: report.Add(row, "EventContentId", "nothing handles event 307"); break;
            case ConfEventEnum::DraftSignUp:
                signUps.push_back({&row, day, content->MatchId});
                wanted = 2;
                break;
            case ConfEventEnum::Draft:
                drafts.push_back({&row, day, content->MatchId});
                wanted = 3;
                break;
            case ConfEventEnum::GiftSale:
                wanted = 4;
                if (count == 4 && Split(content->ExtraParam, "|")[1] != "1") {
                    report.Add(*content, "ExtraParam", "the message of this shop type cannot be opened");
                }
                break;
            case ConfEventEnum::Honor: wanted = 1; break;
            default: break;
        }
        if (count < wanted) report.Add(*content, "ExtraParam", fmt::format("{} numbers are read", wanted));
    }
    for (const Seen& draft : drafts) {
        for (const Seen& signUp : signUps) {
            if (signUp.day >= draft.day) report.Add(*signUp.row, "Day", "a sign-up behind a draft");
            if (signUp.match == draft.match && draft.day - signUp.day > ConfConst::ANNOUNCE_TO_DRAFT) {
                report.Add(*signUp.row, "Day", "the sign-up lapses before its draft");
            }
        }
        for (const Seen& other : drafts) {
            if (other.match > draft.match && other.day >= draft.day) {
                report.Add(*other.row, "Day", "the highest tier drafts first: who moves up must not draft again");
            }
        }
    }
    // The points from a major are only added to a tier's standings when the tier plays its next tournament.
    int lastMajor = 0;
    for (const ConfSchedule& event : ConfTable<ConfSchedule>().GetList()) {
        const ConfMatch* const match = ConfTable<ConfMatch>().GetByID(event.MatchId);
        if (match && match->MatchType >= 2 && match->MatchType <= 4) {
            lastMajor = std::max(lastMajor, DayOfSeason(event.Month, event.Day) + event.MatchDays);
        }
    }
    for (const int tier : {kSilver, kGolden}) {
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
        switch (static_cast<ConfEventEnum>(event.Id)) {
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
    for (const ConfTimeline& row : ConfTable<ConfTimeline>().GetList())
        timeline[row.Month * 32 + row.Day].push_back(&row);
    for (int year = kFirstYear; year < kFirstYear + kYears; ++year) {
        std::vector<Today> days;
        for (Date date(year, 9, 1); date.Year() < year + 35; date = date.AddDays(1)) {
            days.push_back({static_cast<int>(days.size()), date.Year(), date.Month(), date.Day()});
        }
        for (const Life& life : kCareerPaths) Career(report, timeline, days, life).Live();
    }
}
