// The weeks of the league's contests: live for six days, an hour to settle the results, then the preview of the next
// one. They are computed from the server's clock, so that nothing has to happen at midnight for them.
#pragma once

#include <functional>
#include <map>

#include "server/Turn.h"

class LeagueServer;

struct Season {
    enum Phase { Preview = 1, Live, Settle };  // as the messages number them
    int number = 0;                            // counts the weeks since 1970; during a preview, that of the next season
    int courseId = 0;
    Phase phase = Preview;
    std::int64_t start = 0, end = 0;  // of the phase
    bool operator==(const Season&) const = default;
};
Season SeasonAt(GameKind kind, std::int64_t now);

class Seasons {
public:
    explicit Seasons(LeagueServer& server);
    Season Now(GameKind kind) const;
    std::int64_t StartOf(GameKind kind, int season) const;  // of its live phase
    std::int64_t EndOf(GameKind kind, int season) const;    // of its live phase
    int CourseOf(GameKind kind, int season) const;
    // Calls `work` whenever the contest's season, phase or course has changed.
    void OnChange(GameKind kind, std::function<void(Turn&)> work);
    // For developers. With an empty shift the contest follows the clock again.
    const kept::SeasonShift& ShiftOf(GameKind kind) const;
    void Shift(Turn& turn, GameKind kind, const kept::SeasonShift& shift);

    void Forget();  // drops shifts that could not be saved

private:
    void Look();
    void Tell(Turn& turn);

    LeagueServer& server_;
    kept::Seasons shifts_;
    struct Watch {
        std::function<void(Turn&)> work;
        Season last;
    };
    std::map<GameKind, Watch> watches_;
};
