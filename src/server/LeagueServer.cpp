#include "server/LeagueServer.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "engine/base/Clock.h"
#include "server/Strikes.h"

namespace {
constexpr double kLoginTime = 30, kSilence = 90;  // seconds
constexpr double kLongestWait = 0.5;
constexpr double kLongestTurn = 1;  // seconds between two calls of Work; in a longer gap the program stood still
constexpr double kOpenPause = 1;
constexpr double kFirstCopy = 1, kCopyPause = 86'400, kNextTry = 3600;  // seconds

constexpr proto::MsgId kAlwaysAnswered[] = {proto::ID_TEST, proto::ID_HEART_BEAT, proto::ID_LOGIN};
}  // namespace

LeagueServer::LeagueServer(Options options) : options_(std::move(options)), seen_(Clock::RealSeconds()) {
    if (!options_.say) options_.say = [](const std::string& line) { GolfDebug::Log("LeagueServer , ", line); };
    Listen();
    options_.port = links_->Port();
    if (!options_.opensLater) Open();
}

void LeagueServer::Listen() {
    links_ = std::make_unique<Links>(
        options_.port, Links::Events{.opened = [this](Link& link) { link.since = link.heard = lived_; },
                                     .frame = [this](Link& link, const SocketData& frame) { Take(link, frame); },
                                     .closed =
                                         [this](Link& link, const std::string& why) {
                                             if (!link.player) return;
                                             link.player->link = nullptr;
                                             link.player->left = Now();
                                             Say(link.player->Name() + ' ' + why);
                                         }});
}

void LeagueServer::Open() {
    Shut();
    store_ = std::make_unique<Store>(options_.folder);
    if (store_->IsNew()) {
        Say("The league's file was damaged and was put aside. Everybody starts anew.");
        hasLostPlayers_ = true;
    }
    if (store_->CopiedAt()) TakeCopyForFile();
    games_ = std::make_unique<Games>(*this, options_.folder);
    seasons_ = std::make_unique<Seasons>(*this);
    ranks_ = std::make_unique<Ranks>(*this);
    AddFeatures(*this);
    CheckSilence();
    games_->Resume();
    if (!store_->Commit() && store_->CopiedAt()) throw std::runtime_error("league.db takes no changes");
    ahead_ = Ahead();
    copiesAt_ = lived_ + kFirstCopy;
}

void LeagueServer::Shut() {
    store_ = nullptr;
    timers_.clear();
    answers_.clear();
    onLogin_.clear();
    games_ = nullptr;
    players_.clear();
}

// Opens league.db after a restart and with `opensLater`. If that fails, it tries again every second, because there may
// be room on the disk or a free file handle by then. Meanwhile the port stays open, and each connection is closed
// immediately, so that no client waits for a reply.
bool LeagueServer::OpenAgain(double seconds) {
    const double now = Clock::RealSeconds();
    if (now < opensAt_) {
        links_->Run(std::min(seconds, opensAt_ - now));
        links_->CloseAll();
        return false;
    }
    try {
        Open();
        fault_.clear();
        return true;
    } catch (const std::exception& error) {
        Shut();
        opensAt_ = now + kOpenPause;
        if (fault_ != error.what()) Say(fault_ = error.what());
        return false;
    }
}

// The port stays open: clients connect again in their next frame, and a refused connection would end their session.
void LeagueServer::Restart() {
    Finish();
    links_->CloseAll();
    Shut();
}

// Adopts the copy that has replaced a damaged file. At their next login all its players are told that their latest
// progress is lost.
void LeagueServer::TakeCopyForFile() {
    Say("The league's file was damaged and was put aside. Its last copy has taken its place.");
    // A player who joined after the copy was made has lost everything. On an open server an unknown player may also be
    // a new one.
    hasLostPlayers_ |= !IsOpen();
    for (const std::int64_t uid : store_->Players()) {
        const auto player = Find(uid);
        if (!player) continue;
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    }
    store_->SaveAsOwn();
}

void LeagueServer::CopyFile() {
    bool isCopied = false;
    try {
        // Load every player first: damaged records are restored from the older copy, which is about to be replaced.
        for (const std::int64_t uid : store_->Players()) Find(uid);
        isCopied = store_->Commit() && store_->Copy(Now());
    } catch (const std::exception& error) {
        Say(error.what());
    }
    if (!isCopied) Say("The league's file cannot be copied; the last copy stays.");
    copiesAt_ = lived_ + (isCopied ? kCopyPause : kNextTry);
}

// Whether the clock was set back. All times in all games would then lie too far ahead, for the server and its clients.
// A restart corrects them, and clients get the corrected times when they reconnect.
bool LeagueServer::IsPutBack() const { return Ahead() < ahead_ - BallInPlay::kGrace; }
// How far the clock is ahead of the machine's own counter. The time that the machine has slept is subtracted, so that
// sleep counts like a clock set back: nobody could play meanwhile.
std::int64_t LeagueServer::Ahead() {
    const std::int64_t system = Clock::SystemMilliseconds();
    const std::int64_t slept = system - static_cast<std::int64_t>(Clock::RealSeconds() * 1000);
    return Now() - system - slept;
}

std::int64_t LeagueServer::Now() { return TimeUtils::NowEx(); }

void LeagueServer::Work(double seconds) {
    if (!store_ && !OpenAgain(seconds)) return;
    if (IsPutBack()) return Restart();
    if (!timers_.empty()) seconds = std::clamp(timers_.begin()->first - lived_, 0.0, seconds);
    links_->Run(seconds);
    if (IsPutBack()) return Restart();  // before Games::Live saves the new time
    ahead_ = Ahead();
    const double now = Clock::RealSeconds();
    lived_ += std::clamp(now - std::exchange(seen_, now), 0.0, kLongestTurn);

    RunOrders();
    if (std::exchange(restarts_, false)) return Restart();
    std::vector<std::function<void(Turn&)>> due;
    while (!timers_.empty() && timers_.begin()->first <= lived_)
        due.push_back(std::move(timers_.extract(timers_.begin()).mapped()));
    for (const auto& work : due) {
        Run(std::make_unique<Turn>(), [&](Turn& turn) {
            work(turn);
            return proto::SUCCESS;
        });
    }
    Finish();
}

void LeagueServer::Run(std::stop_token stop) {
    const std::stop_callback wake(stop, [this] { links_->Wake(); });
    while (!stop.stop_requested()) Work(kLongestWait);
}

void LeagueServer::After(double seconds, std::function<void(Turn&)> work) {
    timers_.emplace(lived_ + seconds, std::move(work));
}

std::shared_ptr<Player> LeagueServer::Find(std::int64_t uid) {
    if (const auto found = players_.find(uid); found != players_.end()) {
        if (auto player = found->second.lock()) return player;
    }
    return Wake(store_->Find(uid));
}

std::vector<std::shared_ptr<Player>> LeagueServer::Here() const {
    std::vector<std::shared_ptr<Player>> here;
    for (const auto& link : links_->All()) {
        if (link->player) here.push_back(link->player);
    }
    return here;
}

std::shared_ptr<Player> LeagueServer::Wake(const std::optional<Account>& account) {
    if (!account) return nullptr;
    auto& known = players_[account->uid];
    auto player = known.lock();
    if (player) return player;
    known = player = Player::FromAccount(*account);
    if (player) return player;
    const std::string who = "The records of player " + std::to_string(account->uid) + " are damaged";
    const auto copied = store_->FindInCopy(account->uid);
    known = player = copied ? Player::FromAccount(*copied) : nullptr;
    if (player) {
        Say(who + " and were taken from the last copy.");
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    } else {
        Say(who + " and were put aside.");
        store_->PutAside(account->uid);
        hasLostPlayers_ = true;
    }
    return player;
}

// ── each `Turn` ──

void LeagueServer::Take(Link& link, const SocketData& frame) {
    if (!store_ || IsPutBack()) return;  // the connection is about to be closed
    link.heard = lived_;
    Run(std::make_unique<Turn>(link), [&](Turn& turn) {
        std::string reply;
        proto::RetCode code = FaultOf(frame.msgId);
        try {
            code = AnswerTo(turn, frame, reply);
        } catch (...) {
            turn.Answer({frame.msgId, code, {}});
            throw;
        }
        turn.Answer({frame.msgId, code, std::move(reply)});
        return code;
    });
}

proto::RetCode LeagueServer::AnswerTo(Turn& turn, const SocketData& frame, std::string& reply) {
    if (const int ordered = TakeOrderedCode(turn, frame.msgId)) return static_cast<proto::RetCode>(ordered);
    const auto answer = answers_.find(frame.msgId);
    const bool allowed = turn.Me() || std::ranges::count(kAlwaysAnswered, frame.msgId);
    const proto::RetCode code = !allowed && frame.msgId == proto::ID_CHECK_GIFT ? FaultOf(frame.msgId)
                                : allowed && answer != answers_.end() ? answer->second(turn, frame.pbByteDatas, reply)
                                                                      : proto::FAIL;
    if (code != proto::SUCCESS) GolfDebug::Log("LeagueServer , refused ", frame.MsgName(), " , code = ", code);
    return code;
}

int LeagueServer::TakeOrderedCode(const Turn& turn, int msgId) {
    const auto found = std::ranges::find_if(codes_, [&](const OrderedCode& ordered) {
        return ordered.msgId == msgId && (ordered.player.empty() || (turn.Me() && turn.Me()->Name() == ordered.player));
    });
    if (found == codes_.end()) return 0;
    const int code = found->code;
    codes_.erase(found);
    return code;
}

void LeagueServer::Run(std::unique_ptr<Turn> turn, const std::function<proto::RetCode(Turn&)>& work) {
    try {
        if (work(*turn) == proto::SUCCESS) {
            turn->Settle();
            for (const auto& player : turn->WithOtherCups())
                ranks_->Keep(*turn, Board::Cups, 0, player->uid, player->records.role().cup());
            turn->Save(*store_);
        } else {
            turn->Undo();
        }
    } catch (const std::exception& error) {
        GolfDebug::LogError("LeagueServer , ", error.what());
        turn->Fail();
    }
    turns_.push_back(std::move(turn));
}

void LeagueServer::Finish() {
    if (!store_->Commit()) {
        GolfDebug::LogError("LeagueServer , league.db takes no changes");
        ranks_->Forget();
        seasons_->Forget();
        for (auto turn = turns_.rbegin(); turn != turns_.rend(); ++turn) {
            if ((*turn)->HasChanges()) (*turn)->Fail();
        }
    } else if (lived_ >= copiesAt_) {
        CopyFile();
    }
    const auto turns = std::exchange(turns_, {});
    for (const auto& turn : turns) turn->Tell([this](Link& link, const SocketData& frame) { Deliver(link, frame); });
}

void LeagueServer::Deliver(Link& link, const SocketData& frame) {
    if (link.delay <= 0) return link.Send(frame.ToWire());
    After(link.delay, [late = link.shared_from_this(), bytes = frame.ToWire()](Turn&) { late->Send(bytes); });
}

void LeagueServer::CheckSilence() {
    std::vector<std::shared_ptr<Link>> silent;
    for (const auto& link : links_->All()) {
        if (link->IsMute()) link->since = link->heard = lived_;
        if (link->player ? lived_ - link->heard > kSilence : lived_ - link->since > kLoginTime) silent.push_back(link);
    }
    for (const auto& link : silent) link->Close("has fallen silent");
    std::erase_if(players_, [](const auto& player) { return player.second.expired(); });
    After(1, [this](Turn&) { CheckSilence(); });
}
