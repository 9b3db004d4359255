// View data of a draft from one tier to the next: who is in it (NormalDraftRankStartUI), and who goes on
// (NormalDraftRankUI).
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHead.h"
#include "career/flow/Standings.h"

class DraftResult;

// The places of its `PlayerRanks`.
std::vector<SharedPlace> PlacesOf(const DraftResult& draft);

// Name, flag and age. The user's golfer comes first, the others in any order.
struct VONormalDraftRankStartData : ResultHead {
    VONormalDraftRankStartData() = default;
    explicit VONormalDraftRankStartData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};

// The same with places and strokes. Who moves up is tagged, and stands above a line.
struct VONormalDraftRankData : ResultHead {
    VONormalDraftRankData() = default;
    explicit VONormalDraftRankData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};
