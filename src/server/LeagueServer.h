// The league on one machine: one player without any set-up, several games side by side, and the peer of every test.
// README.md beside this file shows how a feature is added.
//
// Everything happens on the thread that calls Work: a game turns the server with its frames, or gives it a thread.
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
        std::string folder;                                // for league.db
        std::string accountKey;                            // the same as the games'
        std::string receiptKey = {};                       // the store's: without it no receipt is good or bad
        int port = 0;                                      // 0: any free one
        bool isOpen = true;                                // other games can come, too
        bool opensLater = false;                           // the first Work waits for the disk, not the constructor
        std::function<void(const std::string& line)> say;  // who comes and goes; the log when empty
    };
    // Throws std::runtime_error with one clear line for a taken port and, unless it opens later, for a file in use.
    explicit LeagueServer(Options options);

    int Port() const { return options_.port; }
    // Players have lost everything with the file or with their records, and come as new ones.
    bool HasLostPlayers() const { return hasLostPlayers_; }

    // Handles all that is ready; when nothing is, waits this many seconds at most.
    void Work(double seconds = 0);
    void Run(std::stop_token stop);  // until it is asked to stop
    // Has a line or the server itself misbehave, or a player receive something: "help" lists the orders. Any thread; it
    // happens during the next Work. False for what is no order.
    bool Order(const std::string& line);

    // ── for features ──
    // The code that `work` returns goes out with the reply; any but SUCCESS takes back what it changed.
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
    // Adds to the reply of every login, before the records go into it.
    void OnLogin(std::function<void(Turn&, proto::LoginResp&)> work) { onLogin_.push_back(std::move(work)); }
    void RunOnLogin(Turn& turn, proto::LoginResp& reply) const {
        for (const auto& work : onLogin_) work(turn, reply);
    }
    // A turn of its own, this many seconds later. Time that the server did not live through does not count.
    void After(double seconds, std::function<void(Turn&)> work);

    std::shared_ptr<Player> Find(std::int64_t uid);  // also one who is away; null for a stranger
    // There is one object for each player; none when his records are damaged.
    std::shared_ptr<Player> Wake(const std::optional<Account>& account);
    std::vector<std::shared_ptr<Player>> Here() const;  // all who have a line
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
    void CopyNow() { copiesAt_ = 0; }                     // before anybody hears of this turn: somebody has paid for it
    int SearchSeconds() const { return searchSeconds_; }  // for another player, before the machine steps in
    bool Guides() const { return guides_; }               // new players through their first match

private:
    friend struct ServerOrder;
    using Answer = std::function<proto::RetCode(Turn&, const std::string& body, std::string& reply)>;

    void Listen();
    void Open();
    void Shut();
    bool OpenAgain(double seconds);  // false: it could not, and has waited so long for the next time
    void Restart();
    void TakeCopyForFile();
    void CopyFile();
    bool IsPutBack() const;  // the clock
    static std::int64_t Ahead();
    void Take(Link& link, const SocketData& frame);
    proto::RetCode AnswerTo(Turn& turn, const SocketData& frame, std::string& reply);
    // Runs a turn as far as it goes before the disk has spoken.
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
    bool restarts_ = false;  // at the end of this turn
    std::string fault_;      // why it could not open
    double opensAt_ = 0;     // then it tries again
    double copiesAt_ = 0;
    double lived_ = 0, seen_ = 0;  // seconds: lived through; of the clock when it was last read
    std::int64_t ahead_ = 0;       // as Ahead() was when the clock was last read
    std::multimap<double, std::function<void(Turn&)>> timers_;
    std::unordered_map<std::int64_t, std::weak_ptr<Player>> players_;  // those in memory
    std::vector<std::unique_ptr<Turn>> turns_;                         // done, not yet on the disk
    struct OrderedCode {
        int msgId, code;
        std::string player;  // blank: anybody
    };
    std::vector<OrderedCode> codes_;  // for the next answer to an id

    bool guides_ = true;
    int searchSeconds_ = ConfPvpConst::MAX_SEARCH_ONLINE_SECONDS;

    std::mutex ordersMutex_;
    std::vector<std::string> orders_;
};

// One function for each file of features; Features.cpp lists them.
void AddFeatures(LeagueServer& server);
