// The games that are being played, and how time passes in them. After a restart they go on as if the server had never
// been away.
#pragma once

#include <functional>
#include <map>

#include "server/Turn.h"

class LeagueServer;

class Games {
public:
    // Does in a game whatever is due by now, and gives the moment at which to look again; 0 for not before somebody
    // does something.
    using Work = std::function<std::int64_t(Turn&, const std::shared_ptr<Game>&)>;

    Games(LeagueServer& server, const std::string& folder);
    void On(GameKind kind, Work work) { works_[kind] = std::move(work); }

    // Starts now. A null player is a golfer of the machine.
    std::shared_ptr<Game> Begin(Turn& turn, GameKind kind, std::vector<std::shared_ptr<Player>> players);
    // To be called whenever something has happened in a game.
    void GoOn(Turn& turn, const std::shared_ptr<Game>& game);
    // The last one that he has begun, also when it is over and still kept; null for none.
    std::shared_ptr<Game> Of(const Player& player, GameKind kind) const;
    // The one that he came to last, unless he has seen its end: a login leads back into it.
    std::shared_ptr<Game> Latest(const Player& player) const;
    std::vector<std::shared_ptr<Game>> All(GameKind kind) const;

    // ── the server's part ──
    void Resume();
    void Leave(Turn& turn, int msgId);  // whoever asks for something else has seen the end of his game

private:
    void Add(const std::shared_ptr<Game>& game);
    void LookAt(const std::shared_ptr<Game>& game, double seconds);
    void Live();

    LeagueServer& server_;
    const std::string diary_;  // when the server was last alive
    std::map<GameKind, Work> works_;
    std::map<std::pair<std::int64_t, GameKind>, std::shared_ptr<Game>> games_;  // by player
    std::int64_t lastId_ = 0;
};
