// The seasons of the league's weekly contests: live for six days, an hour to settle the results, then the preview of
// the next season. They are computed from the server's clock, so no job has to run at midnight.
#pragma once

#include <functional>
#include <map>

#include "server/Transaction.h"

class LeagueServer;

struct Season {
    enum Phase { Preview = 1, Live, Settle };  // the numbers are those in the messages
    int number = 0;                            // weeks since 1970; during a preview, the number of the next season
    int courseId = 0;
    Phase phase = Preview;
    std::int64_t start = 0, end = 0;  // of the phase, in Unix milliseconds
    bool operator==(const Season&) const = default;
};
Season SeasonAt(GameKind kind, std::int64_t now);

class Seasons {
public:
    explicit Seasons(LeagueServer& server);
    Season CurrentSeason(GameKind kind) const;
    std::int64_t StartOf(GameKind kind, int season) const;  // when the season's live phase begins
    std::int64_t EndOf(GameKind kind, int season) const;    // when the season's live phase ends
    int CourseOf(GameKind kind, int season) const;
    // Calls `callback` whenever the contest's season, phase, course or times have changed. Each contest has one
    // listener.
    void OnChange(GameKind kind, std::function<void(Transaction&)> callback);
    // For developers, who can move a contest's seasons. After a call of SetSeasonShift with an empty shift, the contest
    // follows the clock again.
    const stored::SeasonShift& SeasonShiftOf(GameKind kind) const;
    void SetSeasonShift(Transaction& transaction, GameKind kind, const stored::SeasonShift& shift);

    void ReloadSeasonShifts();  // drops shifts that could not be saved

private:
    void ScheduleListenerNotification();
    void ReportSeasonChanges(Transaction& transaction);

    LeagueServer& server_;
    stored::Seasons shifts_;
    struct Listener {
        std::function<void(Transaction&)> callback;
        Season lastSeason;
    };
    std::map<GameKind, Listener> listeners_;
};
