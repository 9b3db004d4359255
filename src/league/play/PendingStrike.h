// The player's stroke, from its release to the next turn. The ball lands when the stroke's animation has ended and the
// server has replied, whichever comes later.
#pragma once

#include "league/LGMatchManager.h"

class PendingStrike {
public:
    enum class NextAction {
        Wait,
        Land,
        RepeatStroke,  // the server refused the stroke, so it doesn't count
    };

    void Begin(std::int64_t vsId) {
        Clear();
        vsId_ = vsId;
        isPlayingShootAnim_ = true;
    }
    void Clear() { *this = {}; }
    bool IsInProgress() const { return isPlayingShootAnim_; }
    // Only call this while a stroke is being shown. Also true if the server has made it for the player.
    bool IsResultKnown() const { return !isPlayingShootAnim_ || isGetShootBack_; }

    NextAction OnAnimationEnded() {
        isShootAnimEnd_ = true;
        return Check();
    }
    // Stores the reply in `replyMember` of the match, and its stroke in the player's report:
    //     strike.OnReply(LG::Match(), &CurrentMatch::match1V1StrikeResp, code, reply)
    // Ignores a reply that arrives when the screen shows another game, or none.
    template <class Reply>
    NextAction OnReply(LGMatchManager& match, std::shared_ptr<Reply> CurrentMatch::* replyMember, proto::RetCode code,
                       const std::shared_ptr<Reply>& reply) {
        proto::ReportData* const report = match.MyReportData();
        if (!isPlayingShootAnim_ || !report || match.VsId() != vsId_) return NextAction::Wait;
        if (code != proto::SUCCESS) {
            Clear();
            return NextAction::RepeatStroke;
        }
        match.*replyMember = reply;
        *report->add_strikes() = reply->strike();
        isGetShootBack_ = true;
        return Check();
    }

private:
    NextAction Check() {
        if (!isShootAnimEnd_ || !isGetShootBack_) return NextAction::Wait;
        isShootAnimEnd_ = false;
        return NextAction::Land;
    }

    std::int64_t vsId_ = 0;
    // isPlayingShootAnim_: the stroke is in progress. isGetShootBack_: the server has replied.
    bool isPlayingShootAnim_ = false, isGetShootBack_ = false, isShootAnimEnd_ = false;
};
