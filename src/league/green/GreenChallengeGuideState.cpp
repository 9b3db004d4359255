/*
 * Follows a guide from activation through the sent stroke to its end, and settles it against the
 * server's counts. Only Submitted records those counts, which lets Synchronize tell whether the
 * stroke arrived.
 */
#include "league/green/GreenChallengeGuideState.h"

#include <algorithm>

GreenChallengeGuideState::GreenChallengeGuideState(std::int64_t stock, int serverUses)
    : entryStock_(std::max<std::int64_t>(0, stock)), entryServerUses_(std::max(0, serverUses)) {}

std::int64_t GreenChallengeGuideState::Remaining() const {
    return std::max<std::int64_t>(0, entryStock_ - entryServerUses_ - localUses_);
}

bool GreenChallengeGuideState::TryActivate() {
    if (isActive_ || Remaining() < 1) return false;
    ++localUses_;
    return isActive_ = true;
}

void GreenChallengeGuideState::Submitted(int strokeCount, int serverUses) {
    if (!isActive_) return;
    submittedStrokeCount_ = strokeCount;
    submittedServerUses_ = serverUses;
}

void GreenChallengeGuideState::CompleteStroke() {
    isActive_ = false;
    submittedStrokeCount_ = -1;
}

void GreenChallengeGuideState::Synchronize(int strokeCount, int serverUses) {
    const bool wasStrokeCounted =
        submittedStrokeCount_ >= 0 && (submittedStrokeCount_ < strokeCount || submittedServerUses_ < serverUses);
    if (wasStrokeCounted) isActive_ = false;
    submittedStrokeCount_ = -1;
    // An active guide isn't in the server's count yet, so it is added: 3 uses at entry, 4 now and
    // one active give 2.
    localUses_ = std::max(0, serverUses - entryServerUses_) + (isActive_ ? 1 : 0);
}
