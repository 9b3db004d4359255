// View data of a draft from one tier to the next: who takes part (NormalDraftRankStartUI) and who moves up
// (NormalDraftRankUI).
#pragma once

#include "career/flow/RankData.h"
#include "career/flow/ResultHeader.h"
#include "career/flow/Standings.h"

class DraftResult;

// The places of the golfers in `draft.PlayerRanks`. Golfers with equal strokes share a place.
std::vector<SharedPlace> PlacesOf(const DraftResult& draft);

// Each row has name, flag and age. The player's golfer comes first, the others in random order.
struct VONormalDraftRankStartData : ResultHeader {
    VONormalDraftRankStartData() = default;
    explicit VONormalDraftRankStartData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};

// Each row has place, name, flag, age and strokes. Golfers who move up are tagged; a title row separates the others.
struct VONormalDraftRankData : ResultHeader {
    VONormalDraftRankData() = default;
    explicit VONormalDraftRankData(const DraftResult& draft);
    RankRows PlayerTotalRanks;
};
