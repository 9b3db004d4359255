// The games that are being played, finished ones that are still kept, and how time passes in them. After a restart they
// go on as if the server had never been away.
#pragma once

#include <functional>
#include <map>

#include "server/Turn.h"

class LeagueServer;

class Games {
public:
    // Does whatever is due in a game. Returns the time at which something is due next; 0: not before a player acts.
    using Work = std::function<std::int64_t(Turn&, const std::shared_ptr<Game>&)>;

    Games(LeagueServer& server, const std::string& folder);
    void On(GameKind kind, Work work) { works_[kind] = std::move(work); }

    // Starts a game now. A null player stands for a computer golfer.
    std::shared_ptr<Game> Begin(Turn& turn, GameKind kind, std::vector<std::shared_ptr<Player>> players);
    // To be called whenever something has happened in a game.
    void GoOn(Turn& turn, const std::shared_ptr<Game>& game);
    // The player's latest game of this kind, even if it is over but still kept; null if there is none.
    std::shared_ptr<Game> Of(const Player& player, GameKind kind) const;
    std::shared_ptr<Game> Find(const Player& player, std::int64_t id) const;
    // The game that a login leads back into: the one opened last of those whose result the player has not seen.
    std::shared_ptr<Game> Latest(const Player& player) const;
    std::vector<std::shared_ptr<Game>> All(GameKind kind) const;
    // The player has opened the game `now`: stops the clocks of their other solo games. Head-to-head matches and green
    // challenges go on.
    void Rest(Turn& turn, const std::shared_ptr<Game>& now) const;
    // Whether a finished game can be deleted: its keptUntil has passed, and either all players have seen the result or
    // 30 more days have passed.
    bool IsGone(const Game& game) const;

    // ── the server's part ──
    void Resume();
    // After a login: reports once more the end of each finished game whose result the player has not seen, except for
    // the latest game, which is part of the reply. Also calls Rest, as the login leads back into that game.
    void Remind(Turn& turn);

private:
    std::vector<std::shared_ptr<Game>> AllOf(const Player& player) const;
    void Add(const std::shared_ptr<Game>& game);
    void LookAt(const std::shared_ptr<Game>& game, double seconds);
    void Live();

    LeagueServer& server_;
    const std::string diary_;  // a file that tells when the server last ran
    std::map<GameKind, Work> works_;
    std::map<std::tuple<std::int64_t, GameKind, std::int64_t>, std::shared_ptr<Game>> games_;  // by player, kind and id
    std::int64_t lastId_ = 0;
};
