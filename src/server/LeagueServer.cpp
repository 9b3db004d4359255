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
constexpr double kFirstBackupDelaySeconds = 1, kBackupIntervalSeconds = 86'400, kBackupRetrySeconds = 3600;

constexpr proto::MsgId kAllowedBeforeLogin[] = {proto::ID_TEST, proto::ID_HEART_BEAT, proto::ID_LOGIN};
}  // namespace

LeagueServer::LeagueServer(Options options)
    : options_(std::move(options)), clockAtLastWork_(Clock::SecondsSinceStart()) {
    if (!options_.print) options_.print = [](const std::string& line) { GolfDebug::Log("LeagueServer , ", line); };
    Listen();
    options_.port = connections_->Port();
    if (!options_.opensOnFirstWork) Open();
}

void LeagueServer::Listen() {
    connections_ = std::make_unique<Connections>(
        options_.port,
        Connections::Events{
            .opened =
                [this](Connection& connection) { connection.openedAt = connection.lastMessageAt = runningSeconds_; },
            .frameReceived = [this](Connection& connection,
                                    const SocketData& frame) { ReceiveMessage(connection, frame); },
            .closed =
                [this](Connection& connection, const std::string& reason) {
                    if (!connection.player) return;
                    connection.player->connection = nullptr;
                    connection.player->disconnectedAt = Now();
                    Print(connection.player->Name() + ' ' + reason);
                }});
}

void LeagueServer::Open() {
    Close();
    store_ = std::make_unique<Store>(options_.folder);
    if (store_->IsNew()) {
        Print("The league's file was damaged and was put aside. Everybody starts anew.");
        hasLostPlayerData_ = true;
    }
    if (store_->RestoredBackupTime()) AdoptRestoredBackup();
    games_ = std::make_unique<Games>(*this, options_.folder);
    seasons_ = std::make_unique<Seasons>(*this);
    ranks_ = std::make_unique<Ranks>(*this);
    AddAllFeatures(*this);
    CloseSilentConnections();
    games_->ResumeSavedGames();
    // ResumeSavedGames has moved the games' times past the time without a server. If that isn't saved, the next start
    // counts it as played.
    if (!store_->Commit()) throw std::runtime_error("league.db takes no changes");
    lastClockOffset_ = ClockOffset();
    nextBackupAt_ = runningSeconds_ + kFirstBackupDelaySeconds;
}

void LeagueServer::Close() {
    store_ = nullptr;
    timers_.clear();
    handlers_.clear();
    loginHandlers_.clear();
    games_ = nullptr;
    players_.clear();
}

// Opens league.db after a restart and with `opensOnFirstWork`. If that fails, it tries again every second, because
// there may be room on the disk or a free file handle by then. Meanwhile the port stays open, and each connection is
// closed immediately, so that no client waits for a reply.
bool LeagueServer::TryReopenDatabase(double maxWaitSeconds) {
    const double now = Clock::SecondsSinceStart();
    if (now < nextOpenAt_) {
        connections_->Run(std::min(maxWaitSeconds, nextOpenAt_ - now));
        connections_->CloseAll();
        return false;
    }
    try {
        Open();
        lastOpenError_.clear();
        return true;
    } catch (const std::exception& error) {
        Close();
        nextOpenAt_ = now + kOpenRetrySeconds;
        if (lastOpenError_ != error.what()) Print(lastOpenError_ = error.what());
        return false;
    }
}

// The port stays open: clients connect again in their next frame, and a refused connection would end their session.
void LeagueServer::Restart() {
    CommitAndReply();
    connections_->CloseAll();
    Close();
}

// Adopts the backup that has replaced a damaged file. At their next login all its players are told that their latest
// progress is lost.
void LeagueServer::AdoptRestoredBackup() {
    Print("The league's file was damaged and was put aside. Its last copy has taken its place.");
    // Players who joined after the backup was made have lost everything. With a single client, an unknown player must
    // be one of them; on an open server, they may also be new.
    hasLostPlayerData_ |= !IsOpen();
    for (const std::int64_t uid : store_->PlayerUids()) {
        const auto player = FindPlayer(uid);
        if (!player) continue;
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    }
    store_->ClearRestoredBackupTime();
}

void LeagueServer::BackUpDatabase() {
    bool isBackedUp = false;
    try {
        // Load every player first: damaged records are restored from the older backup, which is about to be replaced.
        for (const std::int64_t uid : store_->PlayerUids()) FindPlayer(uid);
        isBackedUp = store_->Commit() && store_->BackUp(Now());
    } catch (const std::exception& error) {
        Print(error.what());
    }
    if (!isBackedUp) Print("The league's file cannot be copied; the last copy stays.");
    nextBackupAt_ = runningSeconds_ + (isBackedUp ? kBackupIntervalSeconds : kBackupRetrySeconds);
}

// Whether the clock was set back. All times in all games would then lie too far ahead, for the server and its clients.
// A restart corrects them, and clients get the corrected times when they reconnect.
bool LeagueServer::IsClockSetBack() const { return ClockOffset() < lastClockOffset_ - BallInPlay::kRequestToleranceMs; }
// The clock minus the time since the machine was started, in milliseconds; only its changes matter. Time in which the
// machine sleeps is subtracted once more, as if the clock were set back. The restart then moves all games' times,
// because nobody could play meanwhile.
std::int64_t LeagueServer::ClockOffset() {
    const std::int64_t sinceBoot = Clock::MillisecondsSinceBoot();
    const std::int64_t notRunning = sinceBoot - static_cast<std::int64_t>(Clock::SecondsSinceStart() * 1000);
    return Now() - sinceBoot - notRunning;
}

std::int64_t LeagueServer::Now() { return TimeUtils::NowEx(); }

void LeagueServer::Work(double seconds) {
    if (!store_ && !TryReopenDatabase(seconds)) return;
    if (IsClockSetBack()) return Restart();
    if (!timers_.empty()) seconds = std::clamp(timers_.begin()->first - runningSeconds_, 0.0, seconds);
    connections_->Run(seconds);
    if (IsClockSetBack()) return Restart();  // before Games::SaveLastServerTime saves the new time
    lastClockOffset_ = ClockOffset();
    const double now = Clock::SecondsSinceStart();
    runningSeconds_ += std::clamp(now - std::exchange(clockAtLastWork_, now), 0.0, kMaxSecondsBetweenWorkCalls);

    RunCommands();
    if (std::exchange(shouldRestart_, false)) return Restart();
    std::vector<std::function<void(Transaction&)>> dueWork;
    while (!timers_.empty() && timers_.begin()->first <= runningSeconds_)
        dueWork.push_back(std::move(timers_.extract(timers_.begin()).mapped()));
    for (const auto& work : dueWork) {
        Run(std::make_unique<Transaction>(), [&](Transaction& transaction) {
            work(transaction);
            return proto::SUCCESS;
        });
    }
    CommitAndReply();
}

void LeagueServer::Run(std::stop_token stop) {
    const std::stop_callback onStop(stop, [this] { connections_->InterruptWait(); });
    while (!stop.stop_requested()) Work(kMaxWaitSeconds);
}

void LeagueServer::RunAfter(double seconds, std::function<void(Transaction&)> work) {
    timers_.emplace(runningSeconds_ + seconds, std::move(work));
}

std::shared_ptr<Player> LeagueServer::FindPlayer(std::int64_t uid) {
    if (const auto found = players_.find(uid); found != players_.end()) {
        if (auto player = found->second.lock()) return player;
    }
    return LoadPlayer(store_->Find(uid));
}

std::vector<std::shared_ptr<Player>> LeagueServer::OnlinePlayers() const {
    std::vector<std::shared_ptr<Player>> players;
    for (const auto& connection : connections_->All()) {
        if (connection->player) players.push_back(connection->player);
    }
    return players;
}

std::shared_ptr<Player> LeagueServer::LoadPlayer(const std::optional<Account>& account) {
    if (!account) return nullptr;
    auto& cachedPlayer = players_[account->uid];
    auto player = cachedPlayer.lock();
    if (player) return player;
    cachedPlayer = player = Player::FromAccount(*account);
    if (player) return player;
    const std::string problem = "The records of player " + std::to_string(account->uid) + " are damaged";
    const auto accountInBackup = store_->FindInDatabaseBackup(account->uid);
    cachedPlayer = player = accountInBackup ? Player::FromAccount(*accountInBackup) : nullptr;
    if (player) {
        Print(problem + " and were taken from the last copy.");
        player->notes.set_haslostdays(true);
        store_->Save(player->ToAccount());
    } else {
        Print(problem + " and were put aside.");
        store_->DisableAccount(account->uid);
        hasLostPlayerData_ = true;
    }
    return player;
}

// ── each transaction ──

void LeagueServer::ReceiveMessage(Connection& connection, const SocketData& frame) {
    if (!store_ || IsClockSetBack()) return;  // the connection is about to be closed
    connection.lastMessageAt = runningSeconds_;
    Run(std::make_unique<Transaction>(connection), [&](Transaction& transaction) {
        std::string reply;
        proto::RetCode code = ServerErrorCodeFor(frame.msgId);
        try {
            code = HandleRequest(transaction, frame, reply);
        } catch (...) {
            transaction.SetReply({frame.msgId, code, {}});
            throw;
        }
        transaction.SetReply({frame.msgId, code, std::move(reply)});
        return code;
    });
}

proto::RetCode LeagueServer::HandleRequest(Transaction& transaction, const SocketData& frame, std::string& reply) {
    if (const int forcedCode = TakeForcedReplyCode(transaction, frame.msgId))
        return static_cast<proto::RetCode>(forcedCode);
    const auto handler = handlers_.find(frame.msgId);
    const bool isAllowed = transaction.Sender() || std::ranges::count(kAllowedBeforeLogin, frame.msgId);
    const proto::RetCode code = !isAllowed && frame.msgId == proto::ID_CHECK_GIFT ? ServerErrorCodeFor(frame.msgId)
                                : isAllowed && handler != handlers_.end()
                                    ? handler->second(transaction, frame.pbByteDatas, reply)
                                    : proto::FAIL;
    if (code != proto::SUCCESS) GolfDebug::Log("LeagueServer , refused ", frame.MsgName(), " , code = ", code);
    return code;
}

int LeagueServer::TakeForcedReplyCode(const Transaction& transaction, int msgId) {
    const auto found = std::ranges::find_if(forcedReplyCodes_, [&](const ForcedReplyCode& forced) {
        return forced.msgId == msgId && (forced.playerName.empty() ||
                                         (transaction.Sender() && transaction.Sender()->Name() == forced.playerName));
    });
    if (found == forcedReplyCodes_.end()) return 0;
    const int code = found->code;
    forcedReplyCodes_.erase(found);
    return code;
}

void LeagueServer::Run(std::unique_ptr<Transaction> transaction,
                       const std::function<proto::RetCode(Transaction&)>& work) {
    try {
        if (work(*transaction) == proto::SUCCESS) {
            transaction->ApplyChanges();
            for (const auto& player : transaction->PlayersWithChangedCups())
                ranks_->SaveResult(*transaction, Leaderboard::Cups, 0, player->uid, player->records.role().cup());
            transaction->Save(*store_);
        } else {
            transaction->Undo();
        }
    } catch (const std::exception& error) {
        GolfDebug::LogError("LeagueServer , ", error.what());
        transaction->UndoAndReplyWithError();
    }
    unsavedTransactions_.push_back(std::move(transaction));
}

void LeagueServer::CommitAndReply() {
    if (!store_->Commit()) {
        GolfDebug::LogError("LeagueServer , league.db takes no changes");
        ranks_->ClearCache();
        seasons_->ReloadSeasonShifts();
        for (auto transaction = unsavedTransactions_.rbegin(); transaction != unsavedTransactions_.rend();
             ++transaction) {
            if ((*transaction)->HasChanges()) (*transaction)->UndoAndReplyWithError();
        }
    } else if (runningSeconds_ >= nextBackupAt_) {
        BackUpDatabase();
    }
    const auto transactions = std::exchange(unsavedTransactions_, {});
    for (const auto& transaction : transactions)
        transaction->SendMessages(
            [this](Connection& connection, const SocketData& frame) { SendWithSimulatedDelay(connection, frame); });
}

void LeagueServer::SendWithSimulatedDelay(Connection& connection, const SocketData& frame) {
    if (connection.delaySeconds <= 0) return connection.Send(frame.ToWire());
    RunAfter(connection.delaySeconds,
             [late = connection.shared_from_this(), bytes = frame.ToWire()](Transaction&) { late->Send(bytes); });
}

void LeagueServer::CloseSilentConnections() {
    std::vector<std::shared_ptr<Connection>> silent;
    for (const auto& connection : connections_->All()) {
        if (connection->IsPaused()) connection->openedAt = connection->lastMessageAt = runningSeconds_;
        if (connection->player ? runningSeconds_ - connection->lastMessageAt > kSilenceTimeoutSeconds
                               : runningSeconds_ - connection->openedAt > kLoginTimeoutSeconds)
            silent.push_back(connection);
    }
    for (const auto& connection : silent) connection->Close("has fallen silent");
    std::erase_if(players_, [](const auto& player) { return player.second.expired(); });
    RunAfter(1, [this](Transaction&) { CloseSilentConnections(); });
}
