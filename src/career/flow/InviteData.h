// View data of an invitation to a major, to another great tournament or to the nations cup.
#pragma once

#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"

// One of a competition's conditions of entry.
struct InviteEligibility {
    int Id = 0;
    bool IsMeet = false;
    std::string Desc() const;
};

struct VOGInviteGameData : IScreenProperties {
    VOGInviteGameData() = default;
    // `eligibilities`: the conditions that the golfer meets.
    VOGInviteGameData(ConfMatchEnum matchId, const std::vector<int>& eligibilities);

    ConfMatchEnum MatchId{};
    std::vector<InviteEligibility> Eligibilities;
    bool CanReg = false;        // at least one condition is met; the golfer is then already entered
    int Points = 0, Bouns = 0;  // the winner's points and the purse, summed over all tournaments of the competition
    std::string MatchDate;      // first day of play
};
