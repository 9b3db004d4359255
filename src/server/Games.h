// Holds all running games and, for some time, finished ones, and updates them when something is due. After a restart
// they go on as if the server had never stopped.
#pragma once

#include <functional>
#include <map>

#include "server/Transaction.h"

class LeagueServer;

// When something is due next in a game, in Unix milliseconds; 0: not before a player acts.
using NextUpdateTime = std::int64_t;

class Games {
public:
    // Does whatever is due in a game.
    using UpdateHandler = std::function<NextUpdateTime(Transaction&, const std::shared_ptr<Game>&)>;

    Games(LeagueServer& server, const std::string& folder);
    void OnUpdate(GameKind kind, UpdateHandler handler) { updateHandlers_[kind] = std::move(handler); }

    // Starts a game now. A null player stands for a computer golfer.
    std::shared_ptr<Game> Begin(Transaction& transaction, GameKind kind, std::vector<std::shared_ptr<Player>> players);
    // Call this whenever something has happened in a game.
    void Update(Transaction& transaction, const std::shared_ptr<Game>& game);
    // The player's latest game of this kind, running or finished; null if there is none or it has been deleted.
    std::shared_ptr<Game> FindLatest(const Player& player, GameKind kind) const;
    std::shared_ptr<Game> Find(const Player& player, std::int64_t id) const;
    // The game that a login leads back into. Among the running games and those whose result the player has not seen, it
    // is the one that they opened last.
    std::shared_ptr<Game> FindGameToResume(const Player& player) const;
    std::vector<std::shared_ptr<Game>> All(GameKind kind) const;
    // Stops the clocks of the sender's solo games except `openedGame`. Head-to-head matches and green challenges go on.
    void StopOtherGameClocks(Transaction& transaction, const std::shared_ptr<Game>& openedGame) const;
    // Whether a finished game can be deleted: its keptUntil has passed, and either all players have seen the result or
    // 30 more days have passed.
    bool CanBeDeleted(const Game& game) const;

    // ── the server's part ──
    void ResumeSavedGames();
    // Called after a login. Sends the results that the player has not seen yet once more, except for that of the latest
    // game, which is part of the reply. Also calls StopOtherGameClocks, because the login leads back into that game.
    void ResendUnseenResults(Transaction& transaction);

private:
    std::vector<std::shared_ptr<Game>> GamesOf(const Player& player) const;
    void Add(const std::shared_ptr<Game>& game);
    void ScheduleUpdate(const std::shared_ptr<Game>& game, double seconds);
    void SaveLastServerTime();

    LeagueServer& server_;
    const std::string lastRunFile_;  // path of a file that contains when the server last ran
    std::map<GameKind, UpdateHandler> updateHandlers_;
    std::map<std::tuple<std::int64_t, GameKind, std::int64_t>, std::shared_ptr<Game>> games_;  // by player, kind and id
    std::int64_t lastId_ = 0;
};
