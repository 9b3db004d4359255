// View data of a season's awards, for the best golfer or the best newcomer: the winner and the nominees.
#pragma once

#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/save/CareerModel.h"
#include "engine/base/NamedEnum.h"

class SeasonSingleResult;

// Awards for the best of college, the best newcomer and the best of a tier. Careers have none for newcomers at present.
NAMED_ENUM(MvpType, Torvane = 0, RookieMVP = 1, SeasonMVP = 2);

struct VOMvpData : IScreenProperties {
    VOMvpData() = default;
    VOMvpData(::MvpType mvpType, const SeasonSingleResult& result);

    PlayerData Player;                   // the winner
    std::vector<PlayerData> Candidates;  // the nominees, including the winner
    ::MvpType MvpType = ::MvpType::Torvane;

    std::string MVPTitle() const;
    static std::string Season();  // "2030-2031"
};
