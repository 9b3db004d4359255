// Head-to-head matches: the search for an opponent, and the players' requests.
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/Duels.h"
#include "server/DuelPlay.h"
#include "server/LeagueServer.h"

using namespace proto;

namespace {
constexpr int kSearchSecondsWhenAlone = 2;            // used when no other player can join
constexpr std::int64_t kMaxOfflineSearchMs = 60'000;  // a search ends when its player has been offline for longer

// One player's wish for a match. It counts as active only while it is in Matches::searches_; its
// timer may hold it a little longer.
struct Search {
    std::shared_ptr<Player> player;
    const ConfPvpMatch1vs1* level;
    bool isGuide;
    bool returnsToMatch;  // the player returns to a match that was running when the search began
    int seconds = 0;

    // The guided match is free, so CanPay holds for it even without any gold.
    int Fee() const { return isGuide ? 0 : level->Cost; }
    bool CanPay() const { return player->records.user().gold() >= Fee(); }
    // Checks the connection and the gold of this side only; UpdateSearch has already checked both
    // for the other. Levels are compared by address, so both searches must point to the same row
    // of the table.
    bool CanPlayAgainst(const Search& other) const {
        return player != other.player && player->connection && level == other.level && !isGuide && !other.isGuide &&
               CanPay();
    }
};

// Keeps the list of searches and turns them into matches, which DuelPlay then runs. Start adds a
// search, a timer calls UpdateSearch for it each second, and StartMatch takes the fees and begins
// the match. A search also ends through Cancel, through a login that resumes a game, or when
// UpdateSearch gives up.
class Matches {
public:
    explicit Matches(LeagueServer& server) : server_(server), play_(server) {}

    RetCode Start(Transaction& transaction, const Match1V1StartReq& request) {
        const Role& role = transaction.Sender()->records.role();
        // The guided match is granted only before the first win or loss, and only while
        // guidebattle is unset. RegisterPlayer sets that field at once on servers that do not
        // start with a guided match.
        const bool isGuide = request.isguide() && role.guidebattle() < 1 && role.win() + role.lose() < 1;
        const auto* const level = Duels::FindLevel(isGuide ? 1 : request.level());
        // While a match is running, a request for any level returns to it.
        if (!level || (level->Level > role.level() && !play_.RunningMatch(*transaction.Sender()))) return FAIL;
        // Leaves each player with one search at most. A repeated request therefore starts again at
        // zero seconds, and the timer of the old search stops at its next tick.
        EndSearch(transaction.Sender());
        searches_.push_back(std::make_shared<Search>(transaction.Sender(), level, isGuide,
                                                     bool(play_.RunningMatch(*transaction.Sender()))));
        SearchEverySecond(searches_.back());
        return SUCCESS;
    }

    RetCode Cancel(Transaction& transaction) {
        const bool wasSearching = EndSearch(transaction.Sender());
        // A cancel can arrive just after the search has become a match. Then no search is left but
        // a match is running, and the client is not told that it was cancelled.
        if (wasSearching || !play_.RunningMatch(*transaction.Sender())) transaction.Push(NotifyMatch1V1Cancel());
        return SUCCESS;
    }

    RetCode GetGameInfo(Transaction& transaction, const Match1V1GameInfoReq& request, Match1V1GameInfoResp& reply) {
        const Games& games = server_.TheGames();
        const auto game = request.vsid() ? games.Find(*transaction.Sender(), request.vsid())
                                         : games.FindLatest(*transaction.Sender(), GameKind::Duel);
        // A request with a vsid may name a game of another kind, so the kind is checked here for
        // both ways of finding it.
        if (!game || game->Kind() != GameKind::Duel) return FAIL;
        play_.FillGameInfo(transaction, game, reply.mutable_data());
        return SUCCESS;
    }

    RetCode Strike(Transaction& transaction, const Match1V1StrikeReq& request, Match1V1StrikeResp& reply) {
        return play_.Strike(transaction, request, reply);
    }

    static RetCode GrantLevelReward(Transaction& transaction, const Match1V1LevelRewardReq& request,
                                    Match1V1LevelRewardResp& reply) {
        const auto* const level = ConfTable<ConfPvpMatch1vs1>().GetByID(request.matchid());
        const auto& lists = transaction.Sender()->lists;
        // Refuses an unknown level, a reward already taken, and too few cups: with a ReqTrophy of
        // 300, 299 cups fail and 300 are enough.
        if (!level || PlayerRecords::IsCupRewardGet(lists, level->Id) ||
            PlayerRecords::GetCup(lists, level->Id) < level->ReqTrophy) {
            return FAIL;
        }
        auto& record = transaction.Edit(transaction.Sender(), &UpdateListData::mutable_rolematch1v1,
                                        [&](const auto& candidate) { return candidate.matchid() == level->Id; });
        record.set_matchid(level->Id);
        record.set_reward(LeagueServer::Now());
        transaction.Grant(level->UpReward, reply.mutable_rewards());
        return SUCCESS;
    }

    // Runs during each login and tells the client where to go on: in a running match, in a game to
    // resume, or in a search that has outlasted the lost connection.
    void Resume(Transaction& transaction, LoginResp& reply) {
        if (const auto runningMatch = play_.RunningMatch(*transaction.Sender())) {
            // Comes before StrokeDeadline is read below, so that the reply is filled after the
            // time has been given.
            play_.GiveTimeAfterReconnect(transaction, runningMatch);
            reply.set_waitingmatch1v1(runningMatch->state.id());
            reply.set_waitingmatch1v1until(play_.StrokeDeadline(*runningMatch, *transaction.Sender()));
        }
        const auto game = server_.TheGames().FindGameToResume(*transaction.Sender());
        if (game) EndSearch(transaction.Sender());  // otherwise a new match would soon interrupt this game
        if (game && game->Kind() == GameKind::Duel)
            return play_.FillGameInfo(transaction, game, reply.mutable_match1v1());
        // Finds nothing if a game of another kind is resumed, because its search was ended above.
        const auto found = FindSearch(transaction.Sender());
        if (found != searches_.end()) reply.set_match1v1level((*found)->level->Level);
    }

private:
    using Searches = std::vector<std::shared_ptr<Search>>;
    Searches::iterator FindSearch(const std::shared_ptr<Player>& player) {
        // Compares player pointers, and returns end() when the player is not searching.
        return std::ranges::find(searches_, player, [](const auto& search) { return search->player; });
    }
    bool EndSearch(const std::shared_ptr<Player>& player) {
        const auto found = FindSearch(player);
        if (found == searches_.end()) return false;
        searches_.erase(found);
        return true;
    }

    // Looks for an opponent once a second, and never in the transaction of the request: the client must open its search
    // screen first.
    void SearchEverySecond(const std::shared_ptr<Search>& search) {
        server_.RunAfter(1, [this, search](Transaction& transaction) {
            // The search is looked up by its pointer, not by its player. One that was cancelled or
            // replaced is no longer in the list, so its timer ends here and does not act for the
            // player's newer search.
            if (!std::ranges::count(searches_, search)) return;
            ++search->seconds;
            if (!UpdateSearch(transaction, search)) SearchEverySecond(search);
        });
    }

    // Ends the search if there is an opponent, or a reason to give up. Returns false while it goes on.
    bool UpdateSearch(Transaction& transaction, const std::shared_ptr<Search>& search) {
        const auto player = search->player;
        if (const auto game = play_.RunningMatch(*player)) {
            play_.NotifyMatchStart(transaction, *game, player);
            return EndSearch(player);
        }
        // A player who wanted to return to a match that has ended meanwhile did not ask for a new one.
        if (search->returnsToMatch || !search->CanPay()) {
            transaction.Push(player, NotifyMatch1V1Cancel());
            return EndSearch(player);
        }
        if (!player->connection)
            return LeagueServer::Now() - player->disconnectedAt > kMaxOfflineSearchMs && EndSearch(player);
        const auto opponent =
            std::ranges::find_if(searches_, [&](const auto& candidate) { return candidate->CanPlayAgainst(*search); });
        if (opponent != searches_.end())
            return (*opponent)->seconds > 0 && StartMatch(transaction, {search, *opponent});
        const bool isAlone = search->isGuide || !server_.IsOpen();
        // With a limit of 2, the first tick (1 < 2) goes on and the second begins the match with
        // this player alone.
        if (search->seconds < (isAlone ? kSearchSecondsWhenAlone : server_.OpponentSearchSeconds())) return false;
        return StartMatch(transaction, {search});
    }

    bool StartMatch(Transaction& transaction, const std::vector<std::shared_ptr<Search>>& searches) {
        std::vector<std::shared_ptr<Player>> players;
        for (const auto& search : searches) {
            // The fee is granted as a negative amount: a Cost of 100 adds -100 gold, and the
            // guided match adds 0.
            transaction.Grant(search->player, {{ConfPvpResourceEnum::GOLD, -search->Fee()}});
            players.push_back(search->player);
            EndSearch(search->player);
            // If the match cannot be saved, the search goes on, because the client still shows it. A copy replaces the
            // old search, which may still have a timer.
            transaction.RunOnUndo([this, search] {
                // The copy keeps the seconds already waited. It needs a timer of its own, since
                // the old one stops when it no longer finds its search.
                searches_.push_back(std::make_shared<Search>(*search));
                SearchEverySecond(searches_.back());
            });
        }
        // Applies the fees before the match begins. Two searches share a level, so the first one's
        // level serves for both.
        transaction.ApplyChanges();
        play_.Begin(transaction, *searches[0]->level, searches[0]->isGuide, std::move(players));
        return true;
    }

    LeagueServer& server_;
    DuelPlay play_;
    Searches searches_;
};
}  // namespace

void AddMatch1V1(LeagueServer& server) {
    // The lambdas below hold copies of this pointer, so one Matches with its list of searches
    // serves all requests and lives as long as they do. The timers hold only a plain pointer to
    // it.
    const auto matches = std::make_shared<Matches>(server);
    server.On<Match1V1StartReq>(
        [=](Transaction& transaction, const auto& request, auto&) { return matches->Start(transaction, request); });
    server.On<Match1V1CancelReq>([=](Transaction& transaction, auto&&...) { return matches->Cancel(transaction); });
    server.On<Match1V1GameInfoReq>([=](Transaction& transaction, const auto& request, auto& reply) {
        return matches->GetGameInfo(transaction, request, reply);
    });
    server.On<Match1V1StrikeReq>([=](Transaction& transaction, const auto& request, auto& reply) {
        return matches->Strike(transaction, request, reply);
    });
    // Needs no copy of the pointer, because the method is static and uses only the transaction and
    // the tables.
    server.On<Match1V1LevelRewardReq>(&Matches::GrantLevelReward);
    server.OnLogin([=](Transaction& transaction, LoginResp& reply) { matches->Resume(transaction, reply); });
}
