// Counts the putter guides in a round: how many are left, and whether one is active, which lengthens the preview line
// of the next stroke. The player's goods still include the guides used in this round: the server takes them when it is
// over.
#pragma once

#include <cstdint>

class GreenChallengeGuideState {
public:
    // `stock`: the player's guides when the round was opened. `serverUses`: how many of them the server had already
    // counted as used.
    GreenChallengeGuideState(std::int64_t stock, int serverUses);

    bool IsActive() const { return isActive_; }
    std::int64_t Remaining() const;
    bool TryActivate();  // for the next stroke; false when a guide is active already or none remains
    // Call this when a stroke with a guide is sent. The arguments are the server's counts before this stroke.
    void Submitted(int strokeCount, int serverUses);
    void CompleteStroke();
    // Takes over the server's counts after a reply may have been lost. If they include the stroke that was sent, its
    // guide is used up.
    void Synchronize(int strokeCount, int serverUses);

private:
    std::int64_t entryStock_;
    int entryServerUses_, localUses_ = 0;
    int submittedStrokeCount_ = -1, submittedServerUses_ = 0;
    bool isActive_ = false;
};
