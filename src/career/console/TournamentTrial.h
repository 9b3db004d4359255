// Plays one tournament, or the celebrity cup, many times with its real field, to see whether the scores look like golf.
// The career that is running is left as it is.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "data/conf/ConfEnumTypes.h"

struct MatchSchedule;

// Averages over all tournaments of a trial. Scores are against par. Birdies, bogeys and so on are per golfer and round.
struct TournamentStatistics {
    double meanRound = 0;
    // Total scores at these places. In a field of fewer than ten, `tenth` is the last.
    double winner = 0, tenth = 0, middle = 0, last = 0;
    double birdies = 0, eagles = 0, bogeys = 0, worseThanBogey = 0;
    double aces = 0;    // rounds per ace; 0: there was none
    double ties = 0;    // percent of tournaments with a tie for first place
    double greens = 0;  // percent hit
    double drive = 0;   // yards
    double extraGolferTotal = 0, extraGolferPlace = 0;
    double extraGolferWins = 0;  // percent
};

class TournamentTrial {
public:
    // Prepares trials of the season's first tournament. If `ability` is set, a golfer with this value in all twelve
    // abilities joins the field.
    // For individual tours, `stage` is their level, and each call of Play takes the next tour of that level. There the
    // golfer always joins, by default with abilities of 90.
    TournamentTrial(ConfMatchEnum matchId, int stage, std::optional<int> ability);
    ~TournamentTrial();
    TournamentTrial(const TournamentTrial&) = delete;
    TournamentTrial& operator=(const TournamentTrial&) = delete;

    // Plays the season's first tournament, or a tour, once more. The trial has a golfer of its own, who stays the
    // current one until the trial is destroyed.
    std::shared_ptr<MatchSchedule> Play();
    TournamentStatistics Statistics() const;  // of all tournaments played so far

private:
    std::shared_ptr<MatchSchedule> PlayTournament();
    std::shared_ptr<MatchSchedule> PlayIndividualTour();
    struct State;
    std::unique_ptr<State> state_;
};

// The results of whole celebrity cups, from the invitation on, for a golfer with the same level in all abilities.
struct CupStatistics {
    double won = 0, outInFirstRound = 0;  // percent
    double offers = 0;                    // card offers per round
};
CupStatistics PlayCelebrityCups(int cups, std::optional<int> ability);
