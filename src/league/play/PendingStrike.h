// The player's stroke between its release and the next turn. It lands when its animation has ended and the server has
// answered, whichever comes later.
#pragma once

#include "league/LGMatchManager.h"

class PendingStrike {
public:
    enum class Next {
        Wait,
        Land,
        TurnAgain,  // the server refused it: it was never made
    };

    void Begin(std::int64_t vsId) {
        Clear();
        vsId_ = vsId;
        isPlayingShootAnim_ = true;
    }
    void Clear() { *this = {}; }
    bool IsPlaying() const { return isPlayingShootAnim_; }

    Next EndAnim() {
        isShootAnimEnd_ = true;
        return Check();
    }
    // Stores the reply in `place` and its stroke in the player's report:
    //     strike.Answer(LG::Match(), &CurrentMatch::match1V1StrikeResp, code, reply)
    // A reply that arrives when the screen shows another game, or none, is ignored.
    template <class Reply>
    Next Answer(LGMatchManager& match, std::shared_ptr<Reply> CurrentMatch::* place, proto::RetCode code,
                const std::shared_ptr<Reply>& reply) {
        proto::ReportData* const report = match.MyReportData();
        if (!isPlayingShootAnim_ || !report || match.VsId() != vsId_) return Next::Wait;
        if (code != proto::SUCCESS) {
            Clear();
            return Next::TurnAgain;
        }
        match.*place = reply;
        *report->add_strikes() = reply->strike();
        isGetShootBack_ = true;
        return Check();
    }

private:
    Next Check() {
        if (!isShootAnimEnd_ || !isGetShootBack_) return Next::Wait;
        isShootAnimEnd_ = isGetShootBack_ = false;
        return Next::Land;
    }

    std::int64_t vsId_ = 0;
    bool isPlayingShootAnim_ = false, isGetShootBack_ = false, isShootAnimEnd_ = false;
};
