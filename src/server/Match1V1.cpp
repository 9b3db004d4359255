// Head-to-head matches: the search for an opponent, and the players' requests.
#include <algorithm>

#include "data/conf/ConfigManger.h"
#include "league/economy/Duels.h"
#include "server/DuelPlay.h"
#include "server/LeagueServer.h"

using namespace proto;

namespace {
constexpr int kLonelySearch = 2;            // seconds, when no other player can be found
constexpr std::int64_t kPatience = 60'000;  // milliseconds that a search goes on without a connection

struct Search {
    std::shared_ptr<Player> player;
    const ConfPvpMatch1vs1* level;
    bool isGuide;
    bool comesBack;  // into a match that was running when the search began
    int seconds = 0;

    int Fee() const { return isGuide ? 0 : level->Cost; }
    bool CanPay() const { return player->records.user().gold() >= Fee(); }
    bool Suits(const Search& other) const {
        return player != other.player && player->link && level == other.level && !isGuide && !other.isGuide && CanPay();
    }
};

class Matches {
public:
    explicit Matches(LeagueServer& server) : server_(server), play_(server) {}

    RetCode Start(Turn& turn, const Match1V1StartReq& request) {
        const Role& role = turn.Me()->records.role();
        const bool isGuide = request.isguide() && role.guidebattle() < 1 && role.win() + role.lose() < 1;
        const auto* const level = Duels::FindLevel(isGuide ? 1 : request.level());
        // While a match is running, a request for any level returns to it.
        if (!level || (level->Level > role.level() && !play_.Running(*turn.Me()))) return FAIL;
        Forget(turn.Me());
        searches_.push_back(std::make_shared<Search>(turn.Me(), level, isGuide, bool(play_.Running(*turn.Me()))));
        Look(searches_.back());
        return SUCCESS;
    }

    RetCode Cancel(Turn& turn) {
        const bool waited = Forget(turn.Me());
        if (waited || !play_.Running(*turn.Me())) turn.Push(NotifyMatch1V1Cancel());
        return SUCCESS;
    }

    RetCode Info(Turn& turn, const Match1V1GameInfoReq& request, Match1V1GameInfoResp& reply) {
        const Games& games = server_.TheGames();
        const auto game =
            request.vsid() ? games.Find(*turn.Me(), request.vsid()) : games.Of(*turn.Me(), GameKind::Duel);
        if (!game || game->Kind() != GameKind::Duel) return FAIL;
        play_.Show(turn, game, reply.mutable_data());
        return SUCCESS;
    }

    RetCode Strike(Turn& turn, const Match1V1StrikeReq& request, Match1V1StrikeResp& reply) {
        return play_.Strike(turn, request, reply);
    }

    static RetCode Reward(Turn& turn, const Match1V1LevelRewardReq& request, Match1V1LevelRewardResp& reply) {
        const auto* const level = ConfTable<ConfPvpMatch1vs1>().GetByID(request.matchid());
        const auto& lists = turn.Me()->lists;
        if (!level || PlayerRecords::IsCupRewardGet(lists, level->Id) ||
            PlayerRecords::GetCup(lists, level->Id) < level->ReqTrophy) {
            return FAIL;
        }
        auto& record = turn.Edit(turn.Me(), &UpdateListData::mutable_rolematch1v1,
                                 [&](const auto& one) { return one.matchid() == level->Id; });
        record.set_matchid(level->Id);
        record.set_reward(LeagueServer::Now());
        turn.Grant(level->UpReward, reply.mutable_rewards());
        return SUCCESS;
    }

    void Resume(Turn& turn, LoginResp& reply) {
        if (const auto waiting = play_.Running(*turn.Me())) {
            play_.Welcome(turn, waiting);
            reply.set_waitingmatch1v1(waiting->state.id());
            reply.set_waitingmatch1v1until(play_.Until(*waiting, *turn.Me()));
        }
        const auto game = server_.TheGames().Of(*turn.Me(), GameKind::Duel);
        if (game && game == server_.TheGames().Latest(*turn.Me())) {
            Forget(turn.Me());
            return play_.Show(turn, game, reply.mutable_match1v1());
        }
        const auto found = Find(turn.Me());
        if (found != searches_.end()) reply.set_match1v1level((*found)->level->Level);
    }

private:
    using Searches = std::vector<std::shared_ptr<Search>>;
    Searches::iterator Find(const std::shared_ptr<Player>& player) {
        return std::ranges::find(searches_, player, [](const auto& search) { return search->player; });
    }
    bool Forget(const std::shared_ptr<Player>& player) {
        const auto found = Find(player);
        if (found == searches_.end()) return false;
        searches_.erase(found);
        return true;
    }

    // Looks once a second, and never in the `Turn` of the request: the client must open its search screen first.
    void Look(const std::shared_ptr<Search>& search) {
        server_.After(1, [this, search](Turn& turn) {
            if (!std::ranges::count(searches_, search)) return;
            ++search->seconds;
            if (!Ends(turn, *search)) Look(search);
        });
    }

    bool Ends(Turn& turn, const Search& search) {
        const auto player = search.player;
        if (const auto game = play_.Running(*player)) {
            play_.Announce(turn, *game, player);
            return Forget(player);
        }
        // A player who wanted to return to a match that has ended meanwhile did not ask for a new one.
        if (search.comesBack || !search.CanPay()) {
            turn.Push(player, NotifyMatch1V1Cancel());
            return Forget(player);
        }
        if (!player->link) return LeagueServer::Now() - player->left > kPatience && Forget(player);
        const auto other = std::ranges::find_if(searches_, [&](const auto& one) { return one->Suits(search); });
        if (other != searches_.end()) return (*other)->seconds > 0 && Pair(turn, {search, **other});
        const bool isLonely = search.isGuide || !server_.IsOpen();
        if (search.seconds < (isLonely ? kLonelySearch : server_.SearchSeconds())) return false;
        return Pair(turn, {search});
    }

    bool Pair(Turn& turn, const std::vector<Search>& pair) {
        std::vector<std::shared_ptr<Player>> players;
        for (const Search& search : pair) {
            turn.Grant(search.player, {{ConfPvpResourceEnum::GOLD, -search.Fee()}});
            players.push_back(search.player);
            Forget(search.player);
        }
        turn.Settle();
        play_.Begin(turn, *pair[0].level, pair[0].isGuide, std::move(players));
        return true;
    }

    LeagueServer& server_;
    DuelPlay play_;
    Searches searches_;
};
}  // namespace

void AddMatch1V1(LeagueServer& server) {
    const auto matches = std::make_shared<Matches>(server);
    server.On<Match1V1StartReq>([=](Turn& turn, const auto& request, auto&) { return matches->Start(turn, request); });
    server.On<Match1V1CancelReq>([=](Turn& turn, auto&&...) { return matches->Cancel(turn); });
    server.On<Match1V1GameInfoReq>(
        [=](Turn& turn, const auto& request, auto& reply) { return matches->Info(turn, request, reply); });
    server.On<Match1V1StrikeReq>(
        [=](Turn& turn, const auto& request, auto& reply) { return matches->Strike(turn, request, reply); });
    server.On<Match1V1LevelRewardReq>(&Matches::Reward);
    server.OnLogin([=](Turn& turn, LoginResp& reply) { matches->Resume(turn, reply); });
}
