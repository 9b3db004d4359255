// Solo games, which one player plays alone: their start, the pushes that report their end, and the way back into them
// after a lost connection.
#pragma once

#include "protocol/Reports.h"
#include "server/LeagueServer.h"

class SoloGames {
public:
    virtual ~SoloGames() = default;

protected:
    SoloGames(LeagueServer& server, GameKind kind);

    // The player opens the game, for the first time or again.
    virtual void Open(Turn& turn, const std::shared_ptr<Game>& game) = 0;
    // Time passes in a game that is not over: see Games::Work.
    virtual std::int64_t Live(Turn& turn, const std::shared_ptr<Game>& game) = 0;

    std::shared_ptr<Game> Running(const Player& player) const;  // null for one that is over, too
    // `scene`: course, hole, weather and the like.
    std::shared_ptr<Game> Begin(Turn& turn, const kept::Game& scene);
    // Opens the game again or, if it is over, reports its end again.
    void ComeBack(Turn& turn, const std::shared_ptr<Game>& game);
    // Ends the game. The pushes that report the end are sent now, and after each login until the player has seen them.
    template <class... Notifies>
    void End(Turn& turn, const std::shared_ptr<Game>& game, const Notifies&... notifies) {
        kept::Game& state = turn.Change(game);
        (AddEnd(state, PushOf<Notifies>::kId, notifies.SerializeAsString()), ...);
        End(turn, game);
    }

    template <class Info>
    static void Show(const Game& game, Info* info) {
        const kept::Game& state = game.state;
        info->set_vsid(state.id());
        info->set_starttime(state.starttime());
        info->set_courseid(state.courseid());
        if constexpr (requires { info->set_hole(0); }) {
            info->set_hole(state.hole());
            info->set_windspeed(state.windspeed());
            info->set_windangle(state.windangle());
            info->set_temp(state.temp());
        }
        *info->mutable_role1() = state.sides(0).role();
        *info->mutable_report1() = state.sides(0).report();
        info->set_hitendtime(state.sides(0).hitendtime());
        if constexpr (requires { info->set_ballid(0); }) info->set_ballid(state.ballid());
        if constexpr (requires { info->set_useputterguide(0); }) info->set_useputterguide(state.guides());
    }
    // A login leads back into the game that the player opened last: see Games::Latest.
    template <class Info>
    void Resume(Turn& turn, Info* (proto::LoginResp::*info)(), proto::LoginResp& reply) {
        const auto game = server_.TheGames().Latest(*turn.Me());
        if (!game || game->Kind() != kind_) return;
        ComeBack(turn, game);
        Show(*game, (reply.*info)());
    }

    // ── weekly contests with a board ──
    Season Now() const { return server_.TheSeasons().Now(kind_); }
    // Whether the season of the game is over. A season that lies ahead, because the clock was set back, is not.
    bool IsPast(const kept::Game& state) const {
        const Season season = Now();
        return season.number > state.season() || (season.number == state.season() && season.phase == Season::Settle);
    }
    template <class Info>
    void ShowSeason(Board board, const Player& player, Info* info) {
        const Season season = Now();
        info->set_courseid(season.courseId);
        info->set_season(season.number);
        info->set_status(static_cast<typename Info::Status>(season.phase));
        info->set_starttime(season.start);
        info->set_endtime(season.end);
        info->set_myrank(server_.TheRanks().PlaceOf(board, season.number, player.uid));
    }
    template <class Reply>
    proto::RetCode Places(Board board, const Player& player, int season, Reply& reply) {
        if (season < 1 || season > Now().number) return proto::FAIL;
        server_.TheRanks().Show(board, season, 1, Ranks::kShown, reply.mutable_ranks());
        server_.TheRanks().ShowOwn(board, season, player.uid, reply);
        return proto::SUCCESS;
    }

    static bool IsIn(const kept::Game& state) { return Reports::HasHole(state.sides(0).report().strikes()); }
    static int Strokes(const kept::Game& state) { return state.sides(0).report().strikes_size(); }

    LeagueServer& server_;
    const GameKind kind_;

private:
    static void AddEnd(kept::Game& state, int id, const std::string& body);
    void End(Turn& turn, const std::shared_ptr<Game>& game);
    void TellEnd(Turn& turn, const std::shared_ptr<Game>& game);
    std::int64_t GoOn(Turn& turn, const std::shared_ptr<Game>& game);
};
