// Solo games, which one player plays alone: their start, the pushes that report their end, and the way back into them
// after a lost connection.
#pragma once

#include "protocol/HoleReport.h"
#include "server/LeagueServer.h"

class SoloGames {
public:
    virtual ~SoloGames() = default;

protected:
    SoloGames(LeagueServer& server, GameKind kind);

    // Called when the player opens the game, for the first time or again.
    virtual void Open(Transaction& transaction, const std::shared_ptr<Game>& game) = 0;
    // Does whatever is due in a game that is not over: see Games::UpdateHandler.
    virtual NextUpdateTime UpdateRunningGame(Transaction& transaction, const std::shared_ptr<Game>& game) = 0;

    std::shared_ptr<Game> RunningGame(const Player& player) const;  // null if there is none or it is over
    // `scene`: course, hole, weather and the like.
    std::shared_ptr<Game> Begin(Transaction& transaction, const stored::Game& scene);
    // Opens the game again or, if it is over, reports its end again.
    void ResumeGame(Transaction& transaction, const std::shared_ptr<Game>& game);
    // Ends the game. The pushes that report the end are sent now, and after each login until the player has seen them.
    template <class... Notifies>
    void End(Transaction& transaction, const std::shared_ptr<Game>& game, const Notifies&... notifies) {
        stored::Game& state = transaction.Change(game);
        (AddEndMessage(state, PushOf<Notifies>::kId, notifies.SerializeAsString()), ...);
        End(transaction, game);
    }

    template <class Info>
    static void FillGameInfo(const Game& game, Info* info) {
        const stored::Game& state = game.state;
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
    // If a login leads back into a game of this kind, returns the player to it and adds it to the reply. See
    // Games::FindGameToResume.
    template <class Info>
    void ResumeAtLogin(Transaction& transaction, Info* (proto::LoginResp::*info)(), proto::LoginResp& reply) {
        const auto game = server_.TheGames().FindGameToResume(*transaction.Sender());
        if (!game || game->Kind() != kind_) return;
        ResumeGame(transaction, game);
        FillGameInfo(*game, (reply.*info)());
    }

    // ── weekly contests with a leaderboard ──
    Season CurrentSeason() const { return server_.TheSeasons().CurrentSeason(kind_); }
    // Whether the season of the game is over. A season that lies ahead, because the clock was set back, is not.
    bool IsSeasonOver(const stored::Game& state) const {
        const Season season = CurrentSeason();
        return season.number > state.season() || (season.number == state.season() && season.phase == Season::Settle);
    }
    template <class Info>
    void FillSeasonInfo(Leaderboard leaderboard, const Player& player, Info* info) {
        const Season season = CurrentSeason();
        info->set_courseid(season.courseId);
        info->set_season(season.number);
        info->set_status(static_cast<typename Info::Status>(season.phase));
        info->set_starttime(season.start);
        info->set_endtime(season.end);
        info->set_myrank(server_.TheRanks().PlaceOf(leaderboard, season.number, player.uid));
    }
    template <class Reply>
    proto::RetCode FillRanking(Leaderboard leaderboard, const Player& player, int season, Reply& reply) {
        if (season < 1 || season > CurrentSeason().number) return proto::FAIL;
        server_.TheRanks().FillRows(leaderboard, season, 1, Ranks::kMaxShownRows, reply.mutable_ranks());
        server_.TheRanks().FillPlayerRow(leaderboard, season, player.uid, reply);
        return proto::SUCCESS;
    }

    static bool HasHoledOut(const stored::Game& state) {
        return HoleReport::HasHoledOut(state.sides(0).report().strikes());
    }
    static int StrokeCount(const stored::Game& state) { return state.sides(0).report().strikes_size(); }

    LeagueServer& server_;
    const GameKind kind_;

private:
    static void AddEndMessage(stored::Game& state, int id, const std::string& body);
    void End(Transaction& transaction, const std::shared_ptr<Game>& game);
    void NotifyEnd(Transaction& transaction, const std::shared_ptr<Game>& game);
    NextUpdateTime Update(Transaction& transaction, const std::shared_ptr<Game>& game);
};
