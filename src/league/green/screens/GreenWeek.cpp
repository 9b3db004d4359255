/*
 * Polls the server for the week and its leaderboard and hands the results to the screen through
 * Changed and ShowRows, which must both be set before Open, since Open calls them. Open resets the
 * state and sends the first request; Tick then expires unanswered requests and sends those that
 * are due. A pending flag for each kind of request holds back a second one. Replies are checked
 * against a version number for the week, and against the sending time for the leaderboard.
 */
#include "league/green/screens/GreenWeek.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>

#include "engine/base/Clock.h"
#include "league/GreenChallengeLauncher.h"
#include "league/LG.h"

using namespace proto;

namespace {
constexpr double kRetrySeconds = 5, kRefreshSeconds = 30;  // seconds until the server is asked again
double Now() { return Clock::SecondsSinceStart(); }
// While the player is on the green, neither the week nor its leaderboard is needed. Both are requested again when the
// player returns.
bool IsGreenScreenOpen() { return TheScreens().IsPanelShow(GreenChallengeLauncher::Screen); }
}  // namespace

bool GreenWeek::IsCurrentUser() const { return ownerUid_ == LG::MyUid(); }
bool GreenWeek::IsLive() const {
    // The clock is checked as well as the status, so the week stops being live at its end time
    // even if the server's new status has not arrived.
    return info_ && info_->status() == Info::LIVE && LG::Time().ServerTimeEx() < info_->endtime();
}
std::int64_t GreenWeek::RemainingMilliseconds() const {
    return info_ ? std::max<std::int64_t>(0, info_->endtime() - LG::Time().ServerTimeEx()) : 0;
}

const char* GreenWeek::StatusTextKey() const {
    if (!info_) return infoFailed_ ? "cs_green_enter_network_error" : "cs_rank_data_loading";
    if (!IsLive()) return "cs_green_enter_waiting";
    if (rankFailed_) return "cs_green_enter_network_error";
    return rankPending_ ? "cs_rank_data_loading" : "cs_rank_data_empty";
}

// A request from before Close may still be pending here. RequestInfo then sends nothing; the old
// reply is rejected by its version and makes the next Tick ask again.
void GreenWeek::Open() {
    isOpen_ = focusSelf_ = true;
    ownerUid_ = LG::MyUid();
    info_ = nullptr;
    infoFailed_ = ranksReady_ = rankFailed_ = false;
    ShowRows({}, false);
    Changed();
    RequestInfo();
}

void GreenWeek::Close() {
    isOpen_ = false;
    ++infoVersion_;
}

void GreenWeek::Tick() {
    if (infoPending_ && Now() - infoSentAt_ >= RequestTimeout) {
        infoPending_ = false;
        infoFailed_ = true;
        // Makes the reply outdated, should it still come after the timeout.
        ++infoVersion_;
    }
    if (rankPending_ && Now() - rankSentAt_ >= RequestTimeout) {
        rankPending_ = false;
        // nextRankAt_ stays as it was set on sending, so the next try is 30 s after the failed one
        // was sent, about 18 s after this timeout.
        rankFailed_ = true;
    }
    Changed();
    // When a phase has ended, a distant request is brought forward. If the next one was due in 20
    // s, it is sent now; RequestInfo then sets the next to 5 s ahead, which is not above the
    // limit, so the server is asked about every 5 s and not on every tick.
    if (info_ && RemainingMilliseconds() == 0 && nextInfoAt_ - Now() > kRetrySeconds) nextInfoAt_ = Now();
    if (Now() >= nextInfoAt_) RequestInfo();
    if (IsLive() && Now() >= nextRankAt_) RequestRanks();
}

void GreenWeek::RefreshAfterRound() {
    // If RequestInfo can't send now, because one is pending or the green is open, the zero makes
    // later ticks try again.
    nextInfoAt_ = 0;
    RequestInfo();
    ReloadRanks();
}

void GreenWeek::ReloadRanks() {
    nextRankAt_ = 0;
    if (IsLive()) RequestRanks();
}

// ── the week ──

void GreenWeek::RequestInfo() {
    if (infoPending_ || IsGreenScreenOpen()) return;
    nextInfoAt_ = Now() + kRetrySeconds;
    GreenConnection& connection = *LG::Match().greenConnection;
    infoFailed_ = !connection.IsConnected();
    if (infoFailed_) return Changed();
    infoPending_ = true;
    infoSentAt_ = Now();
    const auto onReply = [this, version = ++infoVersion_](RetCode code, const auto& reply) {
        infoPending_ = false;
        if (!isOpen_ || !IsCurrentUser()) return;
        // The state changed while this reply was on its way, so it is dropped and the next Tick
        // asks again.
        if (version != infoVersion_) {
            nextInfoAt_ = 0;
            return;
        }
        if (code == SUCCESS && reply && reply->has_info()) {
            // The pointer points at the info inside the reply but shares ownership of the whole
            // reply, so nothing is copied and the info stays valid.
            ApplyInfo({reply, reply->mutable_info()});
            nextInfoAt_ = Now() + (RemainingMilliseconds() > 0 ? kRefreshSeconds : kRetrySeconds);
        } else {
            infoFailed_ = true;
            Changed();
        }
    };
    connection.RequestContestInfo({owner_, onReply});
}

void GreenWeek::OnInfoChanged(const std::shared_ptr<Info>& info) {
    // A reply already on its way may be older than this push, so it must no longer be applied.
    ++infoVersion_;
    ApplyInfo(info);
}

void GreenWeek::ApplyInfo(const std::shared_ptr<Info>& info) {
    // An info that starts earlier than the known one belongs to a past week and must not replace
    // it.
    if (info_ && info->starttime() < info_->starttime()) return;
    // With the same season and status the leaderboard stays on screen and only the info is
    // replaced. Any other change clears the rows and loads them again.
    const bool isSame = info_ && info->season() == info_->season() && info->status() == info_->status();
    info_ = LG::Match().matchGreenInfoData = info;
    if (isSame) {
        Changed();
        if (IsLive() && (!ranksReady_ || Now() >= nextRankAt_)) RequestRanks();
        return;
    }
    ranksReady_ = rankFailed_ = false;
    focusSelf_ = true;
    ShowRows({}, false);
    Changed();
    ReloadRanks();
}

// ── the leaderboard ──

void GreenWeek::RequestRanks() {
    GreenConnection& connection = *LG::Match().greenConnection;
    if (rankPending_ || IsGreenScreenOpen() || !IsLive() || !connection.IsConnected()) return;
    rankPending_ = true;
    rankSentAt_ = Now();
    nextRankAt_ = Now() + kRefreshSeconds;
    Changed();
    const auto onReply = [this, uid = ownerUid_, season = info_->season(), start = info_->starttime(),
                          sentAt = rankSentAt_](RetCode code, const auto& reply) {
        if (sentAt != rankSentAt_) return;  // this request has timed out, and a newer one was sent
        rankPending_ = false;
        if (!isOpen_ || !IsCurrentUser() || uid != ownerUid_) return;
        // The week changed while the ranks were loading; these rows belong to the old one, and the
        // next Tick may ask at once.
        if (!IsLive() || info_->season() != season || info_->starttime() != start) {
            nextRankAt_ = 0;
            return;
        }
        rankFailed_ = code != SUCCESS || !reply;
        if (!rankFailed_) {
            auto rows = LeaderboardRows(*reply, season, uid);
            // An empty list counts as not loaded, so the screen shows the text for an empty
            // leaderboard instead of a blank list.
            ranksReady_ = !rows.empty();
            ShowRows(std::move(rows), focusSelf_);
            // Later refreshes leave the focus alone, so they don't pull the list back to the
            // player's own row.
            focusSelf_ = false;
        }
        Changed();
    };
    connection.RequestRanks(info_->season(), {owner_, onReply});
}
