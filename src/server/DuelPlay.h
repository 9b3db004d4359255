// A head-to-head match from its first stroke to its end.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "server/Strikes.h"
#include "server/Turn.h"

// The player's own, with the level that they open, and those that the reward of this level waits for.
void AddCups(Turn& turn, const std::shared_ptr<Player>& player, const ConfPvpMatch1vs1& level, int cups);

class DuelPlay {
public:
    explicit DuelPlay(LeagueServer& server);

    // The fee has been paid. A match of one is played against a golfer of the machine.
    void Begin(Turn& turn, const ConfPvpMatch1vs1& level, bool isGuide, std::vector<std::shared_ptr<Player>> players);
    std::shared_ptr<Game> Running(const Player& player) const;  // that he still has to hear the end of
    void Announce(Turn& turn, const Game& game, const std::shared_ptr<Player>& player) const;
    // The match as this player may see it. What comes later is pushed, from here on.
    void Show(Turn& turn, const std::shared_ptr<Game>& game, proto::Match1V1GameInfoData* data);
    proto::RetCode Strike(Turn& turn, const proto::Match1V1StrikeReq& request, proto::Match1V1StrikeResp& reply);
    // He is back, and has time to look round.
    void Welcome(Turn& turn, const std::shared_ptr<Game>& game);
    static std::int64_t Until(const Game& game, const Player& player);  // when his next stroke is due; 0: no clock runs

private:
    HoleInPlay HoleOf(const kept::Game& state) const;
    void SetScene(Turn& turn, const std::shared_ptr<Game>& game, const ConfPvpMatch1vs1& level);
    void InviteMachine(Turn& turn, const std::shared_ptr<Game>& game);

    std::int64_t GoOn(Turn& turn, const std::shared_ptr<Game>& game);
    // When something is struck without a request; 0: never.
    std::int64_t StrikesAt(const Game& game, const HoleInPlay& hole, int side) const;
    void StrikeAlone(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole, int side);
    void MachineStrikes(Game& game, const HoleInPlay& hole, int side);
    void Decide(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole);
    void BeginPlayoff(Turn& turn, Game& game);
    void End(Turn& turn, Game& game, const HoleInPlay& hole, int winner);
    std::int64_t Tell(Turn& turn, Game& game);  // when there is more to tell; 0 for not yet

    LeagueServer& server_;
};

// In the guided match a stroke does what the guide has promised: a swing near the wanted one, truly played.
Swing GuidedSwing(const HoleInPlay& hole, const Lie& lie, const Swing& wanted);
