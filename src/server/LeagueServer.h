// The league's server. It runs on one machine and serves a player without any set-up, several clients side by side, and
// every test. README.md beside this file shows how a feature is added.
//
// A client is the program that a player runs; Game.h says what a game is. Everything happens on the thread that calls
// Work: one of the server's own (see Run), or that of a drive file or test, once per frame.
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
        std::string accountKey;  // the same as the clients'
        // The store signs receipts with it. When it is empty, no receipt can be checked, and paid orders stay open.
        std::string receiptKey = {};
        int port = 0;             // 0: any free one
        bool isOpen = true;       // false: for a single client
        bool opensLater = false;  // the first Work opens league.db, not the constructor
        // Gets one-line messages: who comes and leaves, damage to league.db, and what orders print. When it is empty,
        // the log gets them.
        std::function<void(const std::string& line)> say;
    };
    // Throws std::runtime_error with a one-line message when the port is taken or, unless `opensLater` is set, when
    // league.db cannot be opened.
    explicit LeagueServer(Options options);

    int Port() const { return options_.port; }
    // True when players may have lost everything with damaged data. They then log in as new players.
    bool HasLostPlayers() const { return hasLostPlayers_; }

    // Handles what is ready; when nothing is, waits this many seconds at most.
    void Work(double seconds = 0);
    void Run(std::stop_token stop);  // until it is asked to stop
    // Runs an order, a command for tests and developers such as "drop" or "give 1:1:500"; "help" lists them all. Can be
    // called from any thread: the order runs during the next Work. Returns false when the line is no valid order.
    bool Order(const std::string& line);

    // ── for features ──
    // Has `work` answer all requests of one type. Its return code is sent with the reply; any code but SUCCESS undoes
    // what it has changed.
    //     server.On<ChangeIconReq>([](Turn& turn, const ChangeIconReq& request, ChangeIconResp&) { ... });
    template <class Request, class Work_>
    void On(Work_ work) {
        answers_[Exchange<Request>::kId] = [work](Turn& turn, const std::string& body, std::string& reply) {
            Request request;
            typename Exchange<Request>::Reply answer;
            if (!request.ParseFromString(body)) return proto::FAIL;
            const proto::RetCode code = work(turn, request, answer);
            answer.SerializeToString(&reply);
            return code;
        };
    }
    // `work` adds to the reply of every login, before the player's records are copied into it.
    void OnLogin(std::function<void(Turn&, proto::LoginResp&)> work) { onLogin_.push_back(std::move(work)); }
    void RunOnLogin(Turn& turn, proto::LoginResp& reply) const {
        for (const auto& work : onLogin_) work(turn, reply);
    }
    // Runs `work` in a `Turn` of its own after this many seconds. Time in which the server stood still does not count.
    void After(double seconds, std::function<void(Turn&)> work);

    std::shared_ptr<Player> Find(std::int64_t uid);  // online or not; null if unknown
    // Each player has one object, which is loaded when needed. Null without an account or when its records are lost.
    std::shared_ptr<Player> Wake(const std::optional<Account>& account);
    std::vector<std::shared_ptr<Player>> Here() const;  // all who are logged in
    Store& TheStore() { return *store_; }
    Games& TheGames() { return *games_; }
    Seasons& TheSeasons() { return *seasons_; }
    Ranks& TheRanks() { return *ranks_; }
    CourseMaps& Maps() { return maps_; }
    RandomSource& Chance() { return chance_; }
    const std::string& AccountKey() const { return options_.accountKey; }
    const std::string& ReceiptKey() const { return options_.receiptKey; }
    bool IsOpen() const { return options_.isOpen; }
    static std::int64_t Now();  // Unix milliseconds
    void Say(const std::string& line) const { options_.say(line); }
    // Has league.db copied before this `Turn` sends its reply: what a player has bought in the store must not get lost.
    void CopyNow() { copiesAt_ = 0; }
    // How many seconds a search on an open server waits for another player before a computer golfer steps in.
    int SearchSeconds() const { return searchSeconds_; }
    bool Guides() const { return guides_; }  // new players begin with the guided match

private:
    friend struct ServerOrder;
    using Answer = std::function<proto::RetCode(Turn&, const std::string& body, std::string& reply)>;

    void Listen();
    void Open();
    void Shut();
    bool OpenAgain(double seconds);  // false: league.db is still closed
    void Restart();
    void TakeCopyForFile();
    void CopyFile();
    bool IsPutBack() const;
    static std::int64_t Ahead();
    void Take(Link& link, const SocketData& frame);
    proto::RetCode AnswerTo(Turn& turn, const SocketData& frame, std::string& reply);
    // Does the work of a `Turn`. Finish then commits all that are done, and sends their replies and pushes.
    void Run(std::unique_ptr<Turn> turn, const std::function<proto::RetCode(Turn&)>& work);
    void Finish();
    void Deliver(Link& link, const SocketData& frame);
    void CheckSilence();
    int TakeOrderedCode(const Turn& turn, int msgId);  // 0 for none
    void RunOrders();
    void RunOrder(const std::string& line);

    Options options_;
    std::unique_ptr<Store> store_;
    std::unique_ptr<Links> links_;
    std::unique_ptr<Games> games_;
    std::unique_ptr<Seasons> seasons_;
    std::unique_ptr<Ranks> ranks_;
    CourseMaps maps_;
    RandomSource chance_;
    std::map<int, Answer> answers_;
    std::vector<std::function<void(Turn&, proto::LoginResp&)>> onLogin_;

    bool hasLostPlayers_ = false;
    bool restarts_ = false;  // as soon as the waiting orders have run
    std::string fault_;      // why league.db could not be opened
    double opensAt_ = 0;     // time of the next attempt
    double copiesAt_ = 0;
    double lived_ = 0, seen_ = 0;  // seconds that the server has run; the clock at the last Work
    std::int64_t ahead_ = 0;       // what Ahead() returned at the last Work
    std::multimap<double, std::function<void(Turn&)>> timers_;
    std::unordered_map<std::int64_t, std::weak_ptr<Player>> players_;  // those in memory
    std::vector<std::unique_ptr<Turn>> turns_;                         // done, not yet on the disk
    struct OrderedCode {
        int msgId, code;
        std::string player;  // empty: anybody
    };
    std::vector<OrderedCode> codes_;  // set by orders, for the next reply to a message

    bool guides_ = true;
    int searchSeconds_ = ConfPvpConst::MAX_SEARCH_ONLINE_SECONDS;

    std::mutex ordersMutex_;
    std::vector<std::string> orders_;
};

// Adds all features. Each has a file and a function of its own, which Features.cpp lists.
void AddFeatures(LeagueServer& server);
