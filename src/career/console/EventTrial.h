// Plays one event many times with its real field, away from the career that runs: does golf look like golf?
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "data/conf/ConfEnums.h"

struct MatchSchedule;

// Strokes are against par. Holes are those of one golfer's round.
struct EventPicture {
    double meanRound = 0;
    double winner = 0, tenth = 0, middle = 0, last = 0;  // totals of the event
    double birdies = 0, eagles = 0, bogeys = 0, worse = 0;
    double aces = 0;    // one in how many rounds; 0 for none
    double ties = 0;    // percent of events that ended with a tie for the title
    double greens = 0;  // percent hit
    double drive = 0;   // yards
    // Of the golfer who was added:
    double total = 0, place = 0;
    double wins = 0;  // percent
};

class EventTrial {
public:
    // With an ability, a golfer who has it in all twelve plays too. The stages of the single tours are their levels,
    // each event is of the next group of courses, and that golfer always plays, with 90 if nothing else is said.
    EventTrial(ConfMatchEnum matchId, int stage, std::optional<int> ability);
    ~EventTrial();
    EventTrial(const EventTrial&) = delete;
    EventTrial& operator=(const EventTrial&) = delete;

    // Plays the match's first event once more. The records of the trial's own golfer are current until the trial ends.
    std::shared_ptr<MatchSchedule> Play();
    EventPicture Picture() const;  // of all events played

private:
    std::shared_ptr<MatchSchedule> PlayEvent();
    std::shared_ptr<MatchSchedule> PlayTour();
    struct State;
    std::unique_ptr<State> state_;
};

// Celebrity cups of a golfer with that ability, each from the invitation on.
struct CupPicture {
    double won = 0, outFirst = 0;  // percent; out in the first round
    double offers = 0;             // of cards, a round
};
CupPicture PlayCups(int cups, std::optional<int> ability);
