// How many putter guides are left in a round, and whether one lengthens the line of the next stroke. The player's goods
// still hold those that were used in this round: the server takes them at its end.
#pragma once

#include <cstdint>

class GreenChallengeGuideState {
public:
    // What the player held and what the server had counted as used when the round was opened.
    GreenChallengeGuideState(std::int64_t stock, int serverUses);

    bool IsActive() const { return isActive_; }
    std::int64_t Remaining() const;
    bool TryActivate();
    // A guided stroke goes to the server, which had counted this much by then.
    void Submitted(int strokeCount, int serverUses);
    void CompleteStroke();
    // The server's counts, after a reply that may have been lost: a stroke that it knows has used its guide.
    void Synchronize(int strokeCount, int serverUses);

private:
    std::int64_t entryStock_;
    int entryServerUses_, localUses_ = 0;
    int submittedStrokeCount_ = -1, submittedServerUses_ = 0;
    bool isActive_ = false;
};
