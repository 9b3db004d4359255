/*
 * Runs the client's side of the green challenge. Starting, resuming and refreshing a game all go
 * through RequestGreenMatch and OnGameReply, strokes through StrikeGreenMatch and OnStrikeReply.
 * Both replies are checked against values saved at sending before they change the shared game.
 * When the copy is in doubt, needsSync_ blocks further strokes until a reply about the game or a
 * login clears it. Meanwhile pushes can end the game, and a tick each second gives up on requests
 * that stay unanswered.
 */
#include "league/GreenMatch.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>
#include <limits>

#include "core/ActionManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "services/ReportLogManager.h"

using namespace proto;

namespace {
// No game counts as 0 strokes, so callers may pass null.
int CountStrokes(const std::shared_ptr<MatchGreenGameInfoData>& game) {
    return game ? game->report1().strikes_size() : 0;
}
// False when either pointer is null, so callers need no check of their own.
template <class Notify>
bool IsSameGame(const std::shared_ptr<MatchGreenGameInfoData>& game, const Notify& notify) {
    return game && notify && notify->vsid() == game->vsid();
}
}  // namespace

// If the player owns several putters, the first one in the order of the config table is returned.
const ConfPvpClub* OwnedPutter() {
    for (const ConfPvpClub& club : ConfTable<ConfPvpClub>().GetList()) {
        if (club.Type == ConfPvpClubTypeEnum::PUTTER && PlayerRecords::HasClub(LG::Data().UpdateListData(), club.Id))
            return &club;
    }
    return nullptr;
}

// ── GreenConnection: requests to the server ──

bool GreenConnection::IsConnected() const {
    // The socket can be connected while the login is still going on, so all three conditions are
    // needed.
    return LG::Socket().IsLoginSocketConnected() && !LG::Login().isDoingLogin() && !LG::Login().isDoingReconnect();
}
void GreenConnection::RequestGameStart(ReplyCallback<MatchGreenStartReq> reply) {
    LG::Network().SendMatchGreenStart(std::move(reply));
}
void GreenConnection::RequestGameInfo(ReplyCallback<MatchGreenGameInfoReq> reply) {
    LG::Network().SendMatchGreenGameInfo(std::move(reply));
}
void GreenConnection::SendStrike(const MatchGreenStrikeReq& request, ReplyCallback<MatchGreenStrikeReq> reply) {
    LG::Network().SendMatchGreenStrike(request, std::move(reply));
}
void GreenConnection::ClaimReward(int season, ReplyCallback<MatchGreenRewardReq> reply) {
    LG::Network().SendMatchGreenReward(season, std::move(reply));
}

void GreenConnection::RequestContestInfo(ReplyCallback<MatchGreenInfoReq> reply) {
    LG::Network().SendMatchGreenInfo(std::move(reply));
}
void GreenConnection::RequestRanks(int season, ReplyCallback<GetMatchGreenRankReq> reply) {
    LG::Network().SendGetMatchGreenRank(season, std::move(reply));
}

// Replaces an earlier callback without calling it, so callers first make sure that no request of
// this kind is pending. The sender keeps the returned number and compares it when the reply comes.
template <class Callback>
int GreenMatch::Request<Callback>::Begin(Callback onReply) {
    pending = true;
    sentAt = Clock::SecondsSinceStart();
    callback = std::move(onReply);
    return ++version;
}
// Clears `pending` before the caller can run the callback, so the callback may begin the next
// request at once.
template <class Callback>
Callback GreenMatch::Request<Callback>::Finish() {
    pending = false;
    return std::exchange(callback, nullptr);
}
// Raises the number so that a late reply no longer matches: a request with number 3, sent at
// second 100, expires at second 112, and its reply then meets number 4. `pending` stays true until
// the caller calls Finish.
template <class Callback>
bool GreenMatch::Request<Callback>::ExpireIfTimedOut() {
    if (!pending || Clock::SecondsSinceStart() - sentAt < GreenRequestTimeout) return false;
    ++version;
    return true;
}

// ── login ──

void GreenMatch::ClearGreenMatchData() {
    // Replies to requests from before this point carry the old generation and are dropped.
    ++generation_;
    startedVsId_ = 0;
    needsSync_ = hasStartTimedOut_ = false;
    // The callbacks that Finish returns here are discarded without being called.
    gameRequest_.Finish();
    strikeRequest_.Finish();
    rewardRequest_.Finish();
    matchGreenGameInfoData = nullptr;
    notifyMatchGreenEnd = pendingEnd_ = nullptr;
    matchGreenInfoData = nullptr;
    claimedSeasons_.clear();
    rewardQueue_.clear();
    tick_.Clear();
    tickBound_ = false;
}

// Clears first, because clearing afterwards would delete the new game and unbind the tick. The log
// is not cleared: after a reconnect to the same game, ResetLogIfNewGame keeps its flags, so the
// start and the end are not logged twice.
void GreenMatch::SetGreenLoginData(std::shared_ptr<MatchGreenGameInfoData> info) {
    ClearGreenMatchData();
    matchGreenGameInfoData = std::move(info);
    if (matchGreenGameInfoData) ResetLogIfNewGame(matchGreenGameInfoData->vsid());
    BindGreenTick();
}

bool GreenMatch::IsGreenEnded() const { return IsSameGame(matchGreenGameInfoData, notifyMatchGreenEnd); }

// ── the game ──

void GreenMatch::StartGreenMatch(GameCallback callback) {
    if (matchGreenGameInfoData && !IsGreenEnded()) return RequestGreenMatch(true, std::move(callback));
    if (!hasStartTimedOut_) return RequestGreenMatch(false, std::move(callback));
    // The start that timed out may have reached the server and cost a ticket, so first ask whether there is a game.
    RequestGreenMatch(true, [this, callback = std::move(callback)](RetCode code, const auto& game) {
        // If the flag is still set, the question itself got no clear answer, and another start
        // could cost a second ticket. Only a reply that clears the flag without bringing a game
        // leads to a new start.
        if (game || hasStartTimedOut_) return callback(code, game);
        RequestGreenMatch(false, callback);
    });
}

struct GreenMatch::SentGameRequest {
    // Saved at sending, because a login or a timeout may change the members before the reply
    // arrives. OnGameReply compares the two.
    int generation, version;
    std::int64_t uid;
    bool resume;
    std::int64_t vsId;
    int strokes, guides;  // the counts that the client knew when it sent the request
};

void GreenMatch::RequestGreenMatch(bool resume, GameCallback callback) {
    if (gameRequest_.pending || strikeRequest_.pending) return;
    if (!IsGreenConnected()) return callback(FAIL, nullptr);
    BindGreenTick();
    // Kept in a member because the tick, which has no access to `sent`, must know whether a start
    // has timed out.
    isStartRequest_ = !resume;
    const auto game = IsGreenEnded() ? nullptr : matchGreenGameInfoData;  // after its end, a newer game may follow
    // Without a running game the id and both counts are 0, and an id of 0 switches off the test
    // for outdated replies.
    const SentGameRequest sent{
        generation_,        gameRequest_.Begin(std::move(callback)), LG::MyUid(), resume, game ? game->vsid() : 0,
        CountStrokes(game), game ? game->useputterguide() : 0};
    // The replies to a start and to a refresh are different messages, but both carry the game as
    // `info`, so one generic lambda reads either.
    const auto onReply = [this, sent](RetCode code, const auto& reply) {
        using Message = std::decay_t<decltype(*reply)>;
        OnGameReply(sent, code, reply ? PartOf(reply, &Message::has_info, &Message::mutable_info) : nullptr);
    };
    resume ? greenConnection->RequestGameInfo(onReply) : greenConnection->RequestGameStart(onReply);
}

void GreenMatch::OnGameReply(const SentGameRequest& sent, RetCode code,
                             const std::shared_ptr<MatchGreenGameInfoData>& info) {
    // Drops replies that come twice, after a timeout, after a new login or for another player.
    if (!gameRequest_.pending || sent.generation != generation_ || sent.version != gameRequest_.version ||
        sent.uid != LG::MyUid())
        return;
    // Finished before the callback runs, because that callback may send the next request, as the
    // one in StartGreenMatch does.
    const GameCallback callback = gameRequest_.Finish();
    if (code == SUCCESS && info) {
        // Both counts only grow during a game, so a lower one means an older state. If the client
        // knew 3 strokes at sending and the reply has 2, the client keeps its own copy and asks
        // for another sync.
        const bool isOutdated =
            info->vsid() != sent.vsId || CountStrokes(info) < sent.strokes || info->useputterguide() < sent.guides;
        if (sent.resume && sent.vsId != 0 && isOutdated) {
            needsSync_ = true;
            return callback(FAIL, nullptr);
        }
        if (!matchGreenGameInfoData || matchGreenGameInfoData->vsid() != info->vsid()) notifyMatchGreenEnd = nullptr;
        // Must follow the line above, which would otherwise erase the end that has just been
        // adopted. The waiting end is removed even if it belongs to another game.
        if (const auto end = std::exchange(pendingEnd_, nullptr); IsSameGame(info, end)) notifyMatchGreenEnd = end;
        matchGreenGameInfoData = info;
        // Must come before LogStart and LogEnd, since it resets their flags for a new game.
        ResetLogIfNewGame(info->vsid());
        if (!sent.resume) LogStart();
        if (IsGreenEnded()) LogEnd();
        // A start may also bring back a game with strokes or one that is already over; neither
        // counts as an opening.
        if (!sent.resume && CountStrokes(info) == 0 && !IsGreenEnded()) startedVsId_ = info->vsid();
        needsSync_ = hasStartTimedOut_ = false;
    } else if (code == FAIL) {
        // FAIL is taken as the answer that no game is running. A game that has ended stays, so its
        // result can still be shown. Other codes, or a success without a game, change nothing and
        // leave the flags set.
        if (!IsGreenEnded()) matchGreenGameInfoData = nullptr;
        needsSync_ = hasStartTimedOut_ = false;
    }
    callback(code, info);
}

bool GreenMatch::ConsumeGreenMatchOpening() {
    // The id is used up even when the answer is false.
    const std::int64_t vsId = std::exchange(startedVsId_, 0);
    return vsId != 0 && matchGreenGameInfoData && matchGreenGameInfoData->vsid() == vsId && !IsGreenEnded();
}

// ── strokes ──

struct GreenMatch::SentStrikeRequest {
    int generation, version;
    MatchGreenStrikeReq request;
    // Shares the game with the manager, so OnStrikeReply adds the stroke to the very object that
    // was current at sending.
    std::shared_ptr<MatchGreenGameInfoData> game;
    // The number of strokes at sending. If it is unchanged when the reply arrives, the stroke has
    // not been added yet.
    int strokes;
};

void GreenMatch::StrikeGreenMatch(const MatchGreenStrikeReq& request, StrikeCallback callback) {
    const auto& game = matchGreenGameInfoData;
    // A refused stroke is not queued: the callback gets FAIL at once, and the caller must strike
    // again.
    if (!game || game->vsid() != request.vsid() || IsGreenEnded() || strikeRequest_.pending || gameRequest_.pending ||
        needsSync_ || !IsGreenConnected())
        return callback(FAIL, nullptr);
    BindGreenTick();
    const SentStrikeRequest sent{generation_, strikeRequest_.Begin(std::move(callback)), request, game,
                                 CountStrokes(game)};
    log_.strikeVsId = game->vsid();
    log_.strikeCount = sent.strokes;
    // The guide count as it will be once this stroke counts: 1 used before and 1 with this stroke
    // gives 2. LogEnd needs it if the end overtakes the reply.
    log_.guidesAfterStrike = std::max(0, game->useputterguide()) + (request.useputterguide() ? 1 : 0);
    greenConnection->SendStrike(request,
                                [this, sent](RetCode code, const auto& reply) { OnStrikeReply(sent, code, reply); });
}

void GreenMatch::OnStrikeReply(const SentStrikeRequest& sent, RetCode code,
                               const std::shared_ptr<MatchGreenStrikeResp>& reply) {
    // The stroke must belong to the current login, request and game; otherwise its callback is not
    // called.
    if (!strikeRequest_.pending || sent.generation != generation_ || sent.version != strikeRequest_.version ||
        !matchGreenGameInfoData || matchGreenGameInfoData->vsid() != sent.request.vsid())
        return;
    const StrikeCallback callback = strikeRequest_.Finish();
    if (code == SUCCESS && reply && reply->has_strike()) {
        ReportData& report = *sent.game->mutable_report1();
        const int strokes = report.strikes_size();
        // Strokes are kept in rising order of e(). A value equal to the last one is refused too,
        // so the same stroke is not added twice.
        if (strokes > 0 && report.strikes(strokes - 1).e() >= reply->strike().e()) {
            needsSync_ = true;
            return callback(FAIL, nullptr);
        }
        if (strokes == sent.strokes) {
            *report.add_strikes() = reply->strike();
            // Rises together with the stroke, because OnGameReply judges later replies by both
            // counts.
            if (sent.request.useputterguide()) sent.game->set_useputterguide(sent.game->useputterguide() + 1);
        }
        sent.game->set_hitendtime(reply->hitendtime());
    } else {
        // The server may have counted the stroke although the client got no usable reply, so no
        // other may follow before a sync.
        needsSync_ = true;
    }
    callback(code, reply);
}

// ── pushes ──

void GreenMatch::OnNotifyMatchGreenInfo(const std::shared_ptr<NotifyMatchGreenInfo>& notify) {
    if (!notify->has_info()) return;
    // Stored before the event is raised, so listeners already find the new contest here.
    matchGreenInfoData = PartOf(notify, &NotifyMatchGreenInfo::has_info, &NotifyMatchGreenInfo::mutable_info);
    ActionManager::LGMatch::OnNotifyMatchGreenInfo.Raise(*notify);
}

void GreenMatch::OnNotifyMatchGreenEnd(const std::shared_ptr<NotifyMatchGreenEnd>& notify) {
    if (!IsSameGame(matchGreenGameInfoData, notify)) {
        // The push can overtake the reply that brings its game. OnGameReply then picks it up; with
        // no such request running, the push is dropped.
        if (gameRequest_.pending) pendingEnd_ = notify;
        return;
    }
    // A repeated push must not raise the event again.
    if (IsGreenEnded()) return;
    notifyMatchGreenEnd = notify;
    LogEnd();
    ActionManager::LGMatch::OnNotifyMatchGreenEnd.Raise(*notify);
}

// ── timeouts ──

void GreenMatch::BindGreenTick() {
    // Several methods call this, but the listener may be added only once. ClearGreenMatchData
    // resets the flag together with tick_.
    if (std::exchange(tickBound_, true)) return;
    tick_.Add(ActionManager::Update::OnSecondUpdate, [this] { TickGreenRequests(); });
}

void GreenMatch::TickGreenRequests() {
    if (gameRequest_.ExpireIfTimedOut()) {
        // The flags are set before the callback runs, because the one from StartGreenMatch reads
        // hasStartTimedOut_ at once.
        needsSync_ = true;
        // With |= a refresh that times out does not erase the doubt left by an earlier start.
        hasStartTimedOut_ |= isStartRequest_;
        gameRequest_.Finish()(FAIL, nullptr);
    }
    if (strikeRequest_.ExpireIfTimedOut()) {
        needsSync_ = true;
        strikeRequest_.Finish()(FAIL, nullptr);
    }
    // A claim that has timed out stays pending: its late reply still counts, and no other claim is sent before that.
    if (rewardRequest_.pending && Clock::SecondsSinceStart() - rewardRequest_.sentAt >= GreenRequestTimeout) {
        rewardQueue_.clear();
        // The elapsed time becomes minus infinity, which is below the limit, so this block runs
        // once per claim. The late reply then finds the queue empty and ends the request.
        rewardRequest_.sentAt = std::numeric_limits<double>::infinity();
    }
}

// ── rewards of past weeks ──

bool GreenMatch::IsGreenRewardAvailable(const RoleMatchGreen& record) const {
    // claimedSeasons_ covers the time between a successful claim and the arrival of a record with
    // its rewardtime.
    return record.hasreward() >= 1 && record.strokes() >= 1 && record.rewardtime() == 0 &&
           !claimedSeasons_.contains(record.season());
}

bool GreenMatch::HasAvailableGreenRewards() const {
    const auto& records = LG::Data().UpdateListData().rolematchgreen();
    return std::ranges::any_of(records, [this](const auto& record) { return IsGreenRewardAvailable(record); });
}

void GreenMatch::ClaimAvailableGreenRewards() {
    if (rewardRequest_.pending || !IsGreenConnected()) return;
    BindGreenTick();
    rewardQueue_.clear();
    for (const RoleMatchGreen& record : LG::Data().UpdateListData().rolematchgreen()) {
        if (IsGreenRewardAvailable(record)) rewardQueue_.push_back(record.season());
    }
    // The lowest season is claimed first.
    std::ranges::sort(rewardQueue_);
    ClaimNextReward();
}

// Ends the previous claim and sends the next; its reply calls this method again. With seasons 3
// and 5 queued, the reply for 3 sends 5, and the reply for 5 ends the chain. A season whose claim
// fails is skipped until ClaimAvailableGreenRewards fills the queue again.
void GreenMatch::ClaimNextReward() {
    rewardRequest_.Finish();
    if (rewardQueue_.empty() || !IsGreenConnected()) return;
    const int season = rewardQueue_.front();
    rewardQueue_.pop_front();
    greenConnection->ClaimReward(
        season, [this, season, generation = generation_, version = rewardRequest_.Begin(nullptr)](
                    RetCode code, const std::shared_ptr<MatchGreenRewardResp>& reply) {
            if (!rewardRequest_.pending || generation != generation_ || version != rewardRequest_.version) return;
            if (code == SUCCESS && reply) {
                // Recorded before the red dot is refreshed, so that it no longer counts this
                // season.
                claimedSeasons_.insert(season);
                ActionManager::Common::RefreshRedDot.Raise();
                if (ShowGreenRewards) ShowGreenRewards(*reply);
            }
            ClaimNextReward();
        });
}

// ── the log ──

void GreenMatch::ResetLogIfNewGame(std::int64_t vsId) {
    // The same player and game keep their log, and with it the flags that prevent double reports.
    if (log_.uid == LG::MyUid() && log_.vsId == vsId) return;
    log_ = {.uid = LG::MyUid(), .vsId = vsId};
    if (const ConfPvpClub* const putter = OwnedPutter())
        log_.putterLevel = std::max(0, PlayerRecords::GetClubStar(LG::Data().UpdateListData(), putter->Id));
}

void GreenMatch::LogStart() {
    if (std::exchange(log_.started, true)) return;
    ReportLogManager::LogPvpGreenCourse(log_.vsId, matchGreenGameInfoData->courseid(), log_.putterLevel, 0, 0, 0, 0);
}

// Reads the game and its end without a null check, so callers must have set both.
void GreenMatch::LogEnd() {
    if (std::exchange(log_.ended, true)) return;
    const NotifyMatchGreenEnd& end = *notifyMatchGreenEnd;
    int strokes = 0;
    for (const int count : end.strokes()) strokes += count;
    strokes = std::max(0, strokes);
    // This count may lack the last stroke. If that stroke was sent after 2 others and the end
    // counts 3, its reply is still missing, and guidesAfterStrike is used if it is higher.
    int guides = std::max(0, matchGreenGameInfoData->useputterguide());
    // The end may arrive before the reply to the last stroke.
    if (log_.strikeVsId == end.vsid() && log_.strikeCount < strokes) guides = std::max(guides, log_.guidesAfterStrike);
    ReportLogManager::LogPvpGreenCourse(end.vsid(), end.courseid(), log_.putterLevel, guides, strokes,
                                        std::max(0, end.duration()), end.rank() < 1 ? 2 : 1);
}
