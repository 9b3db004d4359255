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
    std::shared_ptr<Game> Find(const Player& player, std::int64_t id) const;
    // The one that he came to last, unless he has read its result: a login leads back into it.
    std::shared_ptr<Game> Latest(const Player& player) const;
    std::vector<std::shared_ptr<Game>> All(GameKind kind) const;
    // He has come to this one: one hole at a time has a clock, and those that he plays alone wait meanwhile.
    void Rest(Turn& turn, const std::shared_ptr<Game>& now) const;
    // One that is over goes when everybody has read its result, or nobody came to do so.
    bool IsGone(const Game& game) const;

    // ── the server's part ──
    void Resume();
    // He is back, and hears once more of every end that he has not read of. The login itself tells of the latest.
    void Remind(Turn& turn);

private:
    std::vector<std::shared_ptr<Game>> AllOf(const Player& player) const;
    void Add(const std::shared_ptr<Game>& game);
    void LookAt(const std::shared_ptr<Game>& game, double seconds);
    void Live();

    LeagueServer& server_;
    const std::string diary_;  // when the server was last alive
    std::map<GameKind, Work> works_;
    std::map<std::tuple<std::int64_t, GameKind, std::int64_t>, std::shared_ptr<Game>> games_;  // by player, kind and id
    std::int64_t lastId_ = 0;
};
