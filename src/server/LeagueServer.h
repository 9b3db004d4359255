// The league's server. It runs on one machine and needs no set-up. It serves a single player, several clients side by
// side, and every test. README.md beside this file shows how a feature is added.
//
// A client is the program that a player runs; Game.h says what a game is. Everything happens on the thread that calls
// Work: one of the server's own (see Run) or, once per frame, that of a test or a drive file (a test script).
#pragma once

#include <map>
#include <mutex>
#include <stop_token>

#include "core/RandUtil.h"
#include "data/conf/ConfConst.h"
#include "league/ball/CourseMaps.h"
#include "server/Games.h"
#include "server/Ranks.h"
#include "server/Seasons.h"

class LeagueServer {
public:
    struct Options {
        std::string folder;      // for league.db
        std::string accountKey;  // must be the same as the clients' key
        // The store signs receipts with it. When it is empty, no receipt can be checked, and paid orders stay open.
        std::string receiptKey = {};
        int port = 0;                   // 0: any free port
        bool isOpen = true;             // false: there is only one client, so no search waits long for another player
        bool opensOnFirstWork = false;  // the first call of Work opens league.db, not the constructor
        // Receives one-line messages, such as who logs in or leaves, problems with league.db, and the output of
        // commands. When it is empty, the messages go to the log.
        std::function<void(const std::string& line)> print;
    };
    // Throws std::runtime_error with a one-line message when the port is taken or, unless `opensOnFirstWork` is set,
    // when league.db cannot be opened.
    explicit LeagueServer(Options options);

    int Port() const { return options_.port; }
    // True when players may have lost everything with damaged data. They then log in as new players.
    bool HasLostPlayerData() const { return hasLostPlayerData_; }

    // Handles everything that is due. If nothing is, waits for it, at most this many seconds.
    void Work(double seconds = 0);
    void Run(std::stop_token stop);  // calls Work until it is asked to stop
    // Runs a command for tests and developers, such as "drop" or "give 1:1:500"; "help" lists them all. Can be called
    // from any thread: the command runs during the next Work. Returns false when the line is not a valid command.
    bool QueueCommand(const std::string& line);

    // ── for features ──
    // Has `handler` answer all requests of one type. Its return code is sent with the reply; any code but SUCCESS
    // undoes what it has changed.
    //     server.On<ChangeIconReq>([](Transaction& transaction, const auto& request, auto& reply) { ... });
    template <class Request, class Handler>
    void On(Handler handler) {
        handlers_[Exchange<Request>::kId] = [handler](Transaction& transaction, const std::string& body,
                                                      std::string& reply) {
            Request request;
            typename Exchange<Request>::Reply replyMessage;
            if (!request.ParseFromString(body)) return proto::FAIL;
            const proto::RetCode code = handler(transaction, request, replyMessage);
            replyMessage.SerializeToString(&reply);
            return code;
        };
    }
    // `handler` adds to the reply of every login, before the player's records are copied into it.
    void OnLogin(std::function<void(Transaction&, proto::LoginResp&)> handler) {
        loginHandlers_.push_back(std::move(handler));
    }
    void RunLoginHandlers(Transaction& transaction, proto::LoginResp& reply) const {
        for (const auto& handler : loginHandlers_) handler(transaction, reply);
    }
    // Runs `work` in a transaction of its own after this many seconds. Time in which the server stood still does not
    // count.
    void RunAfter(double seconds, std::function<void(Transaction&)> work);

    std::shared_ptr<Player> FindPlayer(std::int64_t uid);  // online or not; null if unknown
    // Returns the account's player, and loads them if they are not in memory yet: there is only one object for each
    // player. Null without an account or when its records are lost.
    std::shared_ptr<Player> LoadPlayer(const std::optional<Account>& account);
    std::vector<std::shared_ptr<Player>> OnlinePlayers() const;
    Store& TheDatabase() { return *store_; }
    Games& TheGames() { return *games_; }
    Seasons& TheSeasons() { return *seasons_; }
    Ranks& TheRanks() { return *ranks_; }
    CourseMaps& Maps() { return maps_; }
    RandomSource& Random() { return random_; }
    const std::string& AccountScramblingKey() const { return options_.accountKey; }
    const std::string& ReceiptSigningKey() const { return options_.receiptKey; }
    bool IsOpen() const { return options_.isOpen; }
    static std::int64_t Now();  // Unix milliseconds
    void Print(const std::string& line) const { options_.print(line); }
    // Makes the server back up league.db before it replies to the current request, because what a player has bought in
    // the store must not get lost.
    void RequestDatabaseBackup() { nextBackupAt_ = 0; }
    // How many seconds a search on an open server waits for another player before a computer golfer steps in.
    int OpponentSearchSeconds() const { return opponentSearchSeconds_; }
    bool StartsWithGuidedMatch() const { return startsWithGuidedMatch_; }  // new players begin with the guided match

private:
    friend struct ServerCommand;
    using RequestHandler = std::function<proto::RetCode(Transaction&, const std::string& body, std::string& reply)>;

    void Listen();
    void Open();
    void Close();
    bool TryReopenDatabase(double maxWaitSeconds);  // false: league.db is still closed
    void Restart();
    void AdoptRestoredBackup();
    void BackUpDatabase();
    bool IsClockSetBack() const;
    static std::int64_t ClockOffset();
    void ReceiveMessage(Connection& connection, const SocketData& frame);
    proto::RetCode HandleRequest(Transaction& transaction, const SocketData& frame, std::string& reply);
    // Runs `work` in this transaction. CommitAndReply then saves all finished transactions, and sends their replies and
    // pushes.
    void Run(std::unique_ptr<Transaction> transaction, const std::function<proto::RetCode(Transaction&)>& work);
    void CommitAndReply();
    void SendWithSimulatedDelay(Connection& connection, const SocketData& frame);
    void CloseSilentConnections();
    int TakeForcedReplyCode(const Transaction& transaction, int msgId);  // 0: no command has set one
    void RunCommands();
    void RunCommand(const std::string& line);

    Options options_;
    std::unique_ptr<Store> store_;
    std::unique_ptr<Connections> connections_;
    std::unique_ptr<Games> games_;
    std::unique_ptr<Seasons> seasons_;
    std::unique_ptr<Ranks> ranks_;
    CourseMaps maps_;
    RandomSource random_;
    std::map<int, RequestHandler> handlers_;
    std::vector<std::function<void(Transaction&, proto::LoginResp&)>> loginHandlers_;

    bool hasLostPlayerData_ = false;
    bool shouldRestart_ = false;  // as soon as the pending commands have run
    std::string lastOpenError_;   // why league.db could not be opened
    double nextOpenAt_ = 0;       // time of the next attempt
    double nextBackupAt_ = 0;
    double runningSeconds_ = 0, clockAtLastWork_ = 0;  // seconds that the server has run; the clock at the last Work
    std::int64_t lastClockOffset_ = 0;                 // what ClockOffset() returned at the last Work
    std::multimap<double, std::function<void(Transaction&)>> timers_;
    std::unordered_map<std::int64_t, std::weak_ptr<Player>> players_;  // players in memory, by uid
    std::vector<std::unique_ptr<Transaction>> unsavedTransactions_;    // finished, but not saved yet
    struct ForcedReplyCode {
        int msgId, code;
        std::string playerName;  // empty: anybody
    };
    std::vector<ForcedReplyCode> forcedReplyCodes_;  // set by commands, each for the next reply to one type of message

    bool startsWithGuidedMatch_ = true;
    int opponentSearchSeconds_ = ConfPvpConst::MAX_SEARCH_ONLINE_SECONDS;

    std::mutex commandsMutex_;
    std::vector<std::string> pendingCommands_;
};

// Each feature has a file and a function of its own, which Features.cpp lists.
void AddAllFeatures(LeagueServer& server);
