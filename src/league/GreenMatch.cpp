#include "league/GreenMatch.h"

#include <algorithm>
#include <limits>

#include "core/ActionManager.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Clock.h"
#include "league/LG.h"
#include "services/ReportLogManager.h"

using namespace proto;

namespace {
int StrokesOf(const std::shared_ptr<MatchGreenGameInfoData>& game) { return game ? game->report1().strikes_size() : 0; }
template <class Notify>
bool IsSameGame(const std::shared_ptr<MatchGreenGameInfoData>& game, const Notify& notify) {
    return game && notify && notify->vsid() == game->vsid();
}
}  // namespace

const ConfPvpClub* OwnedPutter() {
    for (const ConfPvpClub& club : ConfTable<ConfPvpClub>().GetList()) {
        if (club.Type == static_cast<int>(ConfPvpClubTypeEnum::PUTTER) &&
            PlayerRecords::HasClub(LG::Data().UpdateListData(), club.Id))
            return &club;
    }
    return nullptr;
}

// ── GreenConnection: requests to the server ──

bool GreenConnection::IsConnected() const {
    return LG::Socket().IsLoginSocketConnected() && !LG::Login().isDoingLogin() && !LG::Login().isDoingReconnect();
}
void GreenConnection::SendStart(Reply<MatchGreenStartReq> reply) {
    LG::Network().SendMatchGreenStart(std::move(reply));
}
void GreenConnection::RequestGameInfo(Reply<MatchGreenGameInfoReq> reply) {
    LG::Network().SendMatchGreenGameInfo(std::move(reply));
}
void GreenConnection::SendStrike(const MatchGreenStrikeReq& request, Reply<MatchGreenStrikeReq> reply) {
    LG::Network().SendMatchGreenStrike(request, std::move(reply));
}
void GreenConnection::ClaimReward(int season, Reply<MatchGreenRewardReq> reply) {
    LG::Network().SendMatchGreenReward(season, std::move(reply));
}

void GreenConnection::RequestContestInfo(Reply<MatchGreenInfoReq> reply) {
    LG::Network().SendMatchGreenInfo(std::move(reply));
}
void GreenConnection::RequestRanks(int season, Reply<GetMatchGreenRankReq> reply) {
    LG::Network().SendGetMatchGreenRank(season, std::move(reply));
}

template <class Callback>
int GreenMatch::Request<Callback>::Send(Callback answer) {
    pending = true;
    sentAt = Clock::SecondsSinceStart();
    callback = std::move(answer);
    return ++version;
}
template <class Callback>
Callback GreenMatch::Request<Callback>::Take() {
    pending = false;
    return std::exchange(callback, nullptr);
}
template <class Callback>
bool GreenMatch::Request<Callback>::ExpireIfTimedOut() {
    if (!pending || Clock::SecondsSinceStart() - sentAt < GreenRequestTimeout) return false;
    ++version;
    return true;
}

// ── login ──

void GreenMatch::ClearGreenMatchData() {
    ++generation_;
    openingVsId_ = 0;
    needsSync_ = startWasLost_ = false;
    request_.Take();
    strike_.Take();
    reward_.Take();
    matchGreenGameInfoData = nullptr;
    notifyMatchGreenEnd = pendingEnd_ = nullptr;
    matchGreenInfoData = nullptr;
    claimedSeasons_.clear();
    rewardQueue_.clear();
    tick_.Clear();
    tickBound_ = false;
}

void GreenMatch::SetGreenLoginData(std::shared_ptr<MatchGreenGameInfoData> info) {
    ClearGreenMatchData();
    matchGreenGameInfoData = std::move(info);
    if (matchGreenGameInfoData) SetLoggedGame(matchGreenGameInfoData->vsid());
    BindGreenTick();
}

bool GreenMatch::IsGreenEnded() const { return IsSameGame(matchGreenGameInfoData, notifyMatchGreenEnd); }

// ── the game ──

void GreenMatch::StartGreenMatch(GameCallback callback) {
    if (matchGreenGameInfoData && !IsGreenEnded()) return RequestGreenMatch(true, std::move(callback));
    if (!startWasLost_) return RequestGreenMatch(false, std::move(callback));
    // The start that timed out may have reached the server and cost a ticket, so first ask whether there is a game.
    RequestGreenMatch(true, [this, callback = std::move(callback)](RetCode code, const auto& game) {
        if (game || startWasLost_) return callback(code, game);
        RequestGreenMatch(false, callback);
    });
}

void GreenMatch::RequestGreenMatch(bool resume, GameCallback callback) {
    if (request_.pending || strike_.pending) return;
    if (!IsGreenConnected()) return callback(FAIL, nullptr);
    BindGreenTick();
    isStart_ = !resume;
    const auto& game = matchGreenGameInfoData;
    const SentGameRequest asked{
        generation_,     request_.Send(std::move(callback)), LG::MyUid(), resume, game ? game->vsid() : 0,
        StrokesOf(game), game ? game->useputterguide() : 0};
    const auto answer = [this, asked](RetCode code, const auto& reply) {
        using Message = std::decay_t<decltype(*reply)>;
        OnGameReply(asked, code, reply ? PartOf(reply, &Message::has_info, &Message::mutable_info) : nullptr);
    };
    resume ? greenConnection->RequestGameInfo(answer) : greenConnection->SendStart(answer);
}

void GreenMatch::OnGameReply(const SentGameRequest& asked, RetCode code,
                             const std::shared_ptr<MatchGreenGameInfoData>& info) {
    if (!request_.pending || asked.generation != generation_ || asked.version != request_.version ||
        asked.uid != LG::MyUid())
        return;
    const GameCallback callback = request_.Take();
    if (code == SUCCESS && info) {
        const bool behind =
            info->vsid() != asked.vsId || StrokesOf(info) < asked.strokes || info->useputterguide() < asked.guides;
        if (asked.resume && asked.vsId != 0 && behind) {
            needsSync_ = true;
            return callback(FAIL, nullptr);
        }
        if (!matchGreenGameInfoData || matchGreenGameInfoData->vsid() != info->vsid()) notifyMatchGreenEnd = nullptr;
        if (const auto end = std::exchange(pendingEnd_, nullptr); IsSameGame(info, end)) notifyMatchGreenEnd = end;
        matchGreenGameInfoData = info;
        SetLoggedGame(info->vsid());
        if (!asked.resume) LogStart();
        if (IsGreenEnded()) LogEnd();
        if (!asked.resume && StrokesOf(info) == 0 && !IsGreenEnded()) openingVsId_ = info->vsid();
        needsSync_ = startWasLost_ = false;
    } else if (code == FAIL) {
        if (!IsGreenEnded()) matchGreenGameInfoData = nullptr;
        needsSync_ = startWasLost_ = false;
    }
    callback(code, info);
}

bool GreenMatch::ConsumeGreenMatchOpening() {
    const std::int64_t opening = std::exchange(openingVsId_, 0);
    return opening != 0 && matchGreenGameInfoData && matchGreenGameInfoData->vsid() == opening && !IsGreenEnded();
}

// ── strokes ──

void GreenMatch::StrikeGreenMatch(const MatchGreenStrikeReq& request, StrikeCallback callback) {
    const auto& game = matchGreenGameInfoData;
    if (!game || game->vsid() != request.vsid() || IsGreenEnded() || strike_.pending || request_.pending ||
        needsSync_ || !IsGreenConnected())
        return callback(FAIL, nullptr);
    BindGreenTick();
    const SentStrikeRequest asked{generation_, strike_.Send(std::move(callback)), request, game, StrokesOf(game)};
    log_.strikeVsId = game->vsid();
    log_.strikeCount = asked.strokes;
    log_.guidesAfterStrike = std::max(0, game->useputterguide()) + (request.useputterguide() ? 1 : 0);
    greenConnection->SendStrike(request,
                                [this, asked](RetCode code, const auto& reply) { OnStrikeReply(asked, code, reply); });
}

void GreenMatch::OnStrikeReply(const SentStrikeRequest& asked, RetCode code,
                               const std::shared_ptr<MatchGreenStrikeResp>& reply) {
    if (!strike_.pending || asked.generation != generation_ || asked.version != strike_.version ||
        !matchGreenGameInfoData || matchGreenGameInfoData->vsid() != asked.request.vsid())
        return;
    const StrikeCallback callback = strike_.Take();
    if (code == SUCCESS && reply && reply->has_strike()) {
        ReportData& report = *asked.game->mutable_report1();
        const int strokes = report.strikes_size();
        if (strokes > 0 && report.strikes(strokes - 1).e() >= reply->strike().e()) {
            needsSync_ = true;
            return callback(FAIL, nullptr);
        }
        if (strokes == asked.strokes) {
            *report.add_strikes() = reply->strike();
            if (asked.request.useputterguide()) asked.game->set_useputterguide(asked.game->useputterguide() + 1);
        }
        asked.game->set_hitendtime(reply->hitendtime());
    } else {
        needsSync_ = true;
    }
    callback(code, reply);
}

// ── pushes ──

void GreenMatch::OnNotifyMatchGreenInfo(const std::shared_ptr<NotifyMatchGreenInfo>& notify) {
    if (!notify->has_info()) return;
    matchGreenInfoData = PartOf(notify, &NotifyMatchGreenInfo::has_info, &NotifyMatchGreenInfo::mutable_info);
    ActionManager::LGMatch::OnNotifyMatchGreenInfo.Raise(*notify);
}

void GreenMatch::OnNotifyMatchGreenEnd(const std::shared_ptr<NotifyMatchGreenEnd>& notify) {
    if (!IsSameGame(matchGreenGameInfoData, notify)) {
        if (request_.pending) pendingEnd_ = notify;
        return;
    }
    if (IsGreenEnded()) return;
    notifyMatchGreenEnd = notify;
    LogEnd();
    ActionManager::LGMatch::OnNotifyMatchGreenEnd.Raise(*notify);
}

// ── timeouts ──

void GreenMatch::BindGreenTick() {
    if (std::exchange(tickBound_, true)) return;
    tick_.Add(ActionManager::Update::OnSecondUpdate, [this] { TickGreenRequests(); });
}

void GreenMatch::TickGreenRequests() {
    if (request_.ExpireIfTimedOut()) {
        needsSync_ = true;
        startWasLost_ |= isStart_;
        request_.Take()(FAIL, nullptr);
    }
    if (strike_.ExpireIfTimedOut()) {
        needsSync_ = true;
        strike_.Take()(FAIL, nullptr);
    }
    // A claim that has timed out stays pending: its late reply still counts, and no other claim is sent before that.
    if (reward_.pending && Clock::SecondsSinceStart() - reward_.sentAt >= GreenRequestTimeout) {
        rewardQueue_.clear();
        reward_.sentAt = std::numeric_limits<double>::infinity();
    }
}

// ── rewards of past weeks ──

bool GreenMatch::IsGreenRewardAvailable(const RoleMatchGreen& record) const {
    return record.hasreward() >= 1 && record.strokes() >= 1 && record.rewardtime() == 0 &&
           !claimedSeasons_.contains(record.season());
}

bool GreenMatch::HasAvailableGreenRewards() const {
    const auto& records = LG::Data().UpdateListData().rolematchgreen();
    return std::ranges::any_of(records, [this](const auto& record) { return IsGreenRewardAvailable(record); });
}

void GreenMatch::ClaimAvailableGreenRewards() {
    if (reward_.pending || !IsGreenConnected()) return;
    BindGreenTick();
    rewardQueue_.clear();
    for (const RoleMatchGreen& record : LG::Data().UpdateListData().rolematchgreen()) {
        if (IsGreenRewardAvailable(record)) rewardQueue_.push_back(record.season());
    }
    std::ranges::sort(rewardQueue_);
    ClaimNextReward();
}

void GreenMatch::ClaimNextReward() {
    reward_.Take();
    if (rewardQueue_.empty() || !IsGreenConnected()) return;
    const int season = rewardQueue_.front();
    rewardQueue_.pop_front();
    greenConnection->ClaimReward(season, [this, season, generation = generation_, version = reward_.Send(nullptr)](
                                             RetCode code, const std::shared_ptr<MatchGreenRewardResp>& reply) {
        if (!reward_.pending || generation != generation_ || version != reward_.version) return;
        if (code == SUCCESS && reply) {
            claimedSeasons_.insert(season);
            ActionManager::Common::RefreshRedDot.Raise();
            if (ShowGreenRewards) ShowGreenRewards(*reply);
        }
        ClaimNextReward();
    });
}

// ── the log ──

void GreenMatch::SetLoggedGame(std::int64_t vsId) {
    if (log_.uid == LG::MyUid() && log_.vsId == vsId) return;
    log_ = {.uid = LG::MyUid(), .vsId = vsId};
    if (const ConfPvpClub* const putter = OwnedPutter())
        log_.putterLevel = std::max(0, PlayerRecords::GetClubStar(LG::Data().UpdateListData(), putter->Id));
}

void GreenMatch::LogStart() {
    if (std::exchange(log_.started, true)) return;
    ReportLogManager::LogPvpGreenCourse(log_.vsId, matchGreenGameInfoData->courseid(), log_.putterLevel, 0, 0, 0, 0);
}

void GreenMatch::LogEnd() {
    if (std::exchange(log_.ended, true)) return;
    const NotifyMatchGreenEnd& end = *notifyMatchGreenEnd;
    int strokes = 0;
    for (const int count : end.strokes()) strokes += count;
    strokes = std::max(0, strokes);
    int guides = std::max(0, matchGreenGameInfoData->useputterguide());
    // The end may arrive before the reply to the last stroke.
    if (log_.strikeVsId == end.vsid() && log_.strikeCount < strokes) guides = std::max(guides, log_.guidesAfterStrike);
    ReportLogManager::LogPvpGreenCourse(end.vsid(), end.courseid(), log_.putterLevel, guides, strokes,
                                        std::max(0, end.duration()), end.rank() < 1 ? 2 : 1);
}
