// Counts the putter guides in a round: how many are left, and whether one is active, which lengthens the preview line
// of the next stroke. The player's goods still include the guides used in this round: the server takes them when it is
// over.
#pragma once

#include <cstdint>

class GreenChallengeGuideState {
public:
    // When the round was opened: how many guides the player had, and how many of them the server had counted as used.
    GreenChallengeGuideState(std::int64_t stock, int serverUses);

    bool IsActive() const { return isActive_; }
    std::int64_t Remaining() const;
    bool TryActivate();
    // A stroke with a guide is being sent. The arguments are the server's counts before it.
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
