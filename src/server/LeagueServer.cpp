#include "server/LeagueServer.h"

#include <algorithm>

#include "core/GolfDebug.h"
#include "core/TimeUtils.h"
#include "engine/base/Clock.h"
#include "server/Strikes.h"

namespace {
constexpr double kLoginTimeoutSeconds = 30, kSilenceTimeoutSeconds = 90;
constexpr double kMaxWaitSeconds = 0.5;
// If more time passes between two calls of Work, the program stood still, and only this much of it counts.
constexpr double kMaxSecondsBetweenWorkCalls = 1;
constexpr double kOpenRetrySeconds = 1;
constexpr double kFirstCopyDelaySeconds = 1, kCopyIntervalSeconds = 86'400, kCopyRetrySeconds = 3600;

constexpr proto::MsgId kAllowedBeforeLogin[] = {proto::ID_TEST, proto::ID_HEART_BEAT, proto::ID_LOGIN};
}  // namespace

LeagueServer::LeagueServer(Options options)
    : options_(std::move(options)), clockAtLastWork_(Clock::SecondsSinceStart()) {
    if (!options_.print) options_.print = [](const std::string& line) { GolfDebug::Log("LeagueServer , ", line); };
    Listen();
    options_.port = links_->Port();
    if (!options_.opensLater) Open();
}

void LeagueServer::Listen() {
    links_ = std::make_unique<Connections>(
        options_.port, Connections::Events{
                           .opened = [this](Connection& link) { link.openedAt = link.lastMessageAt = runningSeconds_; },
                           .frame = [this](Connection& link, const SocketData& frame) { ReceiveMessage(link, frame); },
                           .closed =
                               [this](Connection& link, const std::string& why) {
                                   if (!link.player) return;
                                   link.player->connection = nullptr;
                                   link.player->disconnectedAt = Now();
                                   Print(link.player->Name() + ' ' + why);
                               }});
}

void LeagueServer::Open() {
    Close();
    store_ = std::make_unique<Store>(options_.folder);
    if (store_->IsNew()) {
        Print("The league's file was damaged and was put aside. Everybody starts anew.");
        hasLostPlayers_ = true;
    }
    if (store_->RestoredCopyTime()) MarkLatestProgressLost();
    games_ = std::make_unique<Games>(*this, options_.folder);
    seasons_ = std::make_unique<Seasons>(*this);
    ranks_ = std::make_unique<Ranks>(*this);
    AddFeatures(*this);
    CloseSilentConnections();
    games_->Resume();
    if (!store_->Commit() && store_->RestoredCopyTime()) throw std::runtime_error("league.db takes no changes");
    ahead_ = ClockOffset();
    copiesAt_ = runningSeconds_ + kFirstCopyDelaySeconds;
}

void LeagueServer::Close() {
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
bool LeagueServer::TryReopenWithin(double seconds) {
    const double now = Clock::SecondsSinceStart();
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
        Close();
        opensAt_ = now + kOpenRetrySeconds;
        if (fault_ != error.what()) Print(fault_ = error.what());
        return false;
    }
}

// The port stays open: clients connect again in their next frame, and a refused connection would end their session.
void LeagueServer::Restart() {
    CommitAndReply();
    links_->CloseAll();
    Close();
}

// Adopts the copy that has replaced a damaged file. At their next login all its players are told that their latest
// progress is lost.
void LeagueServer::MarkLatestProgressLost() {
    Print("The league's file was damaged and was put aside. Its last copy has taken its place.");
    // Players who joined after the copy was made have lost everything. With a single client, an unknown player must be
    // one of them; on an open server, they may also be new.
    hasLostPlayers_ |= !IsOpen();
    for (const std::int64_t uid : store_->Players()) {
        const auto player = Find(uid);
        if (!player) continue;
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    }
    store_->ClearRestoredCopyTime();
}

void LeagueServer::CopyDatabase() {
    bool isCopied = false;
    try {
        // Load every player first: damaged records are restored from the older copy, which is about to be replaced.
        for (const std::int64_t uid : store_->Players()) Find(uid);
        isCopied = store_->Commit() && store_->Copy(Now());
    } catch (const std::exception& error) {
        Print(error.what());
    }
    if (!isCopied) Print("The league's file cannot be copied; the last copy stays.");
    copiesAt_ = runningSeconds_ + (isCopied ? kCopyIntervalSeconds : kCopyRetrySeconds);
}

// Whether the clock was set back. All times in all games would then lie too far ahead, for the server and its clients.
// A restart corrects them, and clients get the corrected times when they reconnect.
bool LeagueServer::IsClockSetBack() const { return ClockOffset() < ahead_ - BallInPlay::kRequestToleranceMs; }
// The clock minus the time since the machine was started, in milliseconds. Time in which the program did not run is
// subtracted once more: so this gets smaller while the machine sleeps, as if the clock were set back. The restart then
// moves all games' times, because nobody could play meanwhile.
std::int64_t LeagueServer::ClockOffset() {
    const std::int64_t system = Clock::MillisecondsSinceBoot();
    const std::int64_t slept = system - static_cast<std::int64_t>(Clock::SecondsSinceStart() * 1000);
    return Now() - system - slept;
}

std::int64_t LeagueServer::Now() { return TimeUtils::NowEx(); }

void LeagueServer::Work(double seconds) {
    if (!store_ && !TryReopenWithin(seconds)) return;
    if (IsClockSetBack()) return Restart();
    if (!timers_.empty()) seconds = std::clamp(timers_.begin()->first - runningSeconds_, 0.0, seconds);
    links_->Run(seconds);
    if (IsClockSetBack()) return Restart();  // before Games::SaveLastRunTimestamp saves the new time
    ahead_ = ClockOffset();
    const double now = Clock::SecondsSinceStart();
    runningSeconds_ += std::clamp(now - std::exchange(clockAtLastWork_, now), 0.0, kMaxSecondsBetweenWorkCalls);

    RunCommands();
    if (std::exchange(restarts_, false)) return Restart();
    std::vector<std::function<void(Transaction&)>> due;
    while (!timers_.empty() && timers_.begin()->first <= runningSeconds_)
        due.push_back(std::move(timers_.extract(timers_.begin()).mapped()));
    for (const auto& work : due) {
        Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            work(transaction);
            return proto::SUCCESS;
        });
    }
    CommitAndReply();
}

void LeagueServer::Run(std::stop_token stop) {
    const std::stop_callback wake(stop, [this] { links_->Wake(); });
    while (!stop.stop_requested()) Work(kMaxWaitSeconds);
}

void LeagueServer::After(double seconds, std::function<void(Transaction&)> work) {
    timers_.emplace(runningSeconds_ + seconds, std::move(work));
}

std::shared_ptr<Player> LeagueServer::Find(std::int64_t uid) {
    if (const auto found = players_.find(uid); found != players_.end()) {
        if (auto player = found->second.lock()) return player;
    }
    return LoadPlayer(store_->Find(uid));
}

std::vector<std::shared_ptr<Player>> LeagueServer::OnlinePlayers() const {
    std::vector<std::shared_ptr<Player>> here;
    for (const auto& link : links_->All()) {
        if (link->player) here.push_back(link->player);
    }
    return here;
}

std::shared_ptr<Player> LeagueServer::LoadPlayer(const std::optional<Account>& account) {
    if (!account) return nullptr;
    auto& known = players_[account->uid];
    auto player = known.lock();
    if (player) return player;
    known = player = Player::FromAccount(*account);
    if (player) return player;
    const std::string who = "The records of player " + std::to_string(account->uid) + " are damaged";
    const auto copied = store_->FindInDatabaseCopy(account->uid);
    known = player = copied ? Player::FromAccount(*copied) : nullptr;
    if (player) {
        Print(who + " and were taken from the last copy.");
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    } else {
        Print(who + " and were put aside.");
        store_->DisableAccount(account->uid);
        hasLostPlayers_ = true;
    }
    return player;
}

// ── each transaction ──

void LeagueServer::ReceiveMessage(Connection& link, const SocketData& frame) {
    if (!store_ || IsClockSetBack()) return;  // the connection is about to be closed
    link.lastMessageAt = runningSeconds_;
    Run(std::make_unique<Transaction>(link), [&](Transaction& transaction) {
        std::string reply;
        proto::RetCode code = ServerErrorCode(frame.msgId);
        try {
            code = HandleRequest(transaction, frame, reply);
        } catch (...) {
            transaction.Answer({frame.msgId, code, {}});
            throw;
        }
        transaction.Answer({frame.msgId, code, std::move(reply)});
        return code;
    });
}

proto::RetCode LeagueServer::HandleRequest(Transaction& transaction, const SocketData& frame, std::string& reply) {
    if (const int ordered = TakeForcedReplyCode(transaction, frame.msgId)) return static_cast<proto::RetCode>(ordered);
    const auto answer = answers_.find(frame.msgId);
    const bool allowed = transaction.Sender() || std::ranges::count(kAllowedBeforeLogin, frame.msgId);
    const proto::RetCode code = !allowed && frame.msgId == proto::ID_CHECK_GIFT ? ServerErrorCode(frame.msgId)
                                : allowed && answer != answers_.end()
                                    ? answer->second(transaction, frame.pbByteDatas, reply)
                                    : proto::FAIL;
    if (code != proto::SUCCESS) GolfDebug::Log("LeagueServer , refused ", frame.MsgName(), " , code = ", code);
    return code;
}

int LeagueServer::TakeForcedReplyCode(const Transaction& transaction, int msgId) {
    const auto found = std::ranges::find_if(codes_, [&](const ForcedReplyCode& ordered) {
        return ordered.msgId == msgId &&
               (ordered.player.empty() || (transaction.Sender() && transaction.Sender()->Name() == ordered.player));
    });
    if (found == codes_.end()) return 0;
    const int code = found->code;
    codes_.erase(found);
    return code;
}

void LeagueServer::Run(std::unique_ptr<Transaction> transaction,
                       const std::function<proto::RetCode(Transaction&)>& work) {
    try {
        if (work(*transaction) == proto::SUCCESS) {
            transaction->ApplyChanges();
            for (const auto& player : transaction->PlayersWithChangedCups())
                ranks_->SaveResult(*transaction, Board::Cups, 0, player->uid, player->records.role().cup());
            transaction->Save(*store_);
        } else {
            transaction->Undo();
        }
    } catch (const std::exception& error) {
        GolfDebug::LogError("LeagueServer , ", error.what());
        transaction->Fail();
    }
    turns_.push_back(std::move(transaction));
}

void LeagueServer::CommitAndReply() {
    if (!store_->Commit()) {
        GolfDebug::LogError("LeagueServer , league.db takes no changes");
        ranks_->Forget();
        seasons_->ReloadShifts();
        for (auto transaction = turns_.rbegin(); transaction != turns_.rend(); ++transaction) {
            if ((*transaction)->HasChanges()) (*transaction)->Fail();
        }
    } else if (runningSeconds_ >= copiesAt_) {
        CopyDatabase();
    }
    const auto turns = std::exchange(turns_, {});
    for (const auto& transaction : turns)
        transaction->SendMessages([this](Connection& link, const SocketData& frame) { Deliver(link, frame); });
}

void LeagueServer::Deliver(Connection& link, const SocketData& frame) {
    if (link.delay <= 0) return link.Send(frame.ToWire());
    After(link.delay, [late = link.shared_from_this(), bytes = frame.ToWire()](Transaction&) { late->Send(bytes); });
}

void LeagueServer::CloseSilentConnections() {
    std::vector<std::shared_ptr<Connection>> silent;
    for (const auto& link : links_->All()) {
        if (link->IsPaused()) link->openedAt = link->lastMessageAt = runningSeconds_;
        if (link->player ? runningSeconds_ - link->lastMessageAt > kSilenceTimeoutSeconds
                         : runningSeconds_ - link->openedAt > kLoginTimeoutSeconds)
            silent.push_back(link);
    }
    for (const auto& link : silent) link->Close("has fallen silent");
    std::erase_if(players_, [](const auto& player) { return player.second.expired(); });
    After(1, [this](Transaction&) { CloseSilentConnections(); });
}
