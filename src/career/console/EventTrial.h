// Plays one tournament, or the celebrity cup, many times with its real field, to see whether the scores look like golf.
// The career that is running is left as it is.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "data/conf/ConfEnums.h"

struct MatchSchedule;

// Averages over all tournaments of a trial. Scores are against par. Birdies, bogeys and so on are per golfer and round.
struct EventPicture {
    double meanRound = 0;
    // Total scores at these places. In a field of fewer than ten, `tenth` is the last.
    double winner = 0, tenth = 0, middle = 0, last = 0;
    double birdies = 0, eagles = 0, bogeys = 0, worse = 0;
    double aces = 0;    // rounds per ace; 0: there was none
    double ties = 0;    // percent of tournaments with a tie for first place
    double greens = 0;  // percent hit
    double drive = 0;   // yards
    // Of the golfer who was added:
    double total = 0, place = 0;
    double wins = 0;  // percent
};

class EventTrial {
public:
    // With an `ability`, a golfer who has it in all twelve abilities joins the field. For individual tours, `stage` is
    // the level, the groups take turns, and such a golfer always plays, by default with 90.
    EventTrial(ConfMatchEnum matchId, int stage, std::optional<int> ability);
    ~EventTrial();
    EventTrial(const EventTrial&) = delete;
    EventTrial& operator=(const EventTrial&) = delete;

    // Plays the season's first tournament, or a tour, once more. The trial has a golfer of its own, who stays the
    // current one until the trial is destroyed.
    std::shared_ptr<MatchSchedule> Play();
    EventPicture Picture() const;  // of all tournaments played so far

private:
    std::shared_ptr<MatchSchedule> PlayEvent();
    std::shared_ptr<MatchSchedule> PlayTour();
    struct State;
    std::unique_ptr<State> state_;
};

// The results of whole celebrity cups, from the invitation on, for a golfer with the same level in all abilities.
struct CupPicture {
    double won = 0, outFirst = 0;  // percent; `outFirst`: lost the first round
    double offers = 0;             // of cards, per round
};
CupPicture PlayCups(int cups, std::optional<int> ability);
