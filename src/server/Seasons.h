// The weeks of the league's contests: live for six days, an hour to settle the results, then the preview of the next
// one. They follow from the server's clock alone, so that nothing has to happen at midnight for them.
#pragma once

#include <functional>
#include <map>

#include "server/Turn.h"

class LeagueServer;

struct Season {
    enum Phase { Preview = 1, Live, Settle };  // as the messages number them
    int number = 0;  // of weeks since the first such day of 1970; during a preview it is the coming one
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
    int CourseOf(GameKind kind, int season) const;
    // Called in a turn of its own whenever the phase has changed.
    void OnChange(GameKind kind, std::function<void(Turn&)> work);
    // For developers: an empty one is the clock's own season again.
    const kept::SeasonShift& ShiftOf(GameKind kind) const;
    void Shift(Turn& turn, GameKind kind, const kept::SeasonShift& shift);

    void Forget();  // what the disk did not take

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
