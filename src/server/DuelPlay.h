// A head-to-head match from its start to its end.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "server/Strikes.h"
#include "server/Turn.h"

// Changes the player's cups, which also open new levels. Won cups count towards the reward of `level`, too.
void AddCups(Turn& turn, const std::shared_ptr<Player>& player, const ConfPvpMatch1vs1& level, int cups);

class DuelPlay {
public:
    explicit DuelPlay(LeagueServer& server);

    // The fee must have been paid. A single player gets a computer golfer as the opponent.
    void Begin(Turn& turn, const ConfPvpMatch1vs1& level, bool isGuide, std::vector<std::shared_ptr<Player>> players);
    std::shared_ptr<Game> Running(const Player& player) const;  // null once the player knows its end
    void Announce(Turn& turn, const Game& game, const std::shared_ptr<Player>& player) const;
    // Fills in the match as the player may see it now. Whatever happens later is pushed.
    void Show(Turn& turn, const std::shared_ptr<Game>& game, proto::Match1V1GameInfoData* data);
    proto::RetCode Strike(Turn& turn, const proto::Match1V1StrikeReq& request, proto::Match1V1StrikeResp& reply);
    // The player has reconnected, and gets some time to see how the match stands.
    void Welcome(Turn& turn, const std::shared_ptr<Game>& game);
    // When the player's next stroke is due; 0: no clock runs.
    static std::int64_t Until(const Game& game, const Player& player);

private:
    HoleInPlay HoleOf(const kept::Game& state) const;
    void SetScene(Turn& turn, const std::shared_ptr<Game>& game, const ConfPvpMatch1vs1& level);
    void InviteMachine(Turn& turn, const std::shared_ptr<Game>& game);

    std::int64_t GoOn(Turn& turn, const std::shared_ptr<Game>& game);
    // When the server strikes for this side; 0: not before a player acts.
    std::int64_t StrikesAt(const Game& game, const HoleInPlay& hole, int side) const;
    void StrikeAlone(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole, int side);
    void MachineStrikes(Game& game, const HoleInPlay& hole, int side);
    void Decide(Turn& turn, const std::shared_ptr<Game>& game, const HoleInPlay& hole);
    void BeginPlayoff(Turn& turn, Game& game);
    void End(Turn& turn, Game& game, const HoleInPlay& hole, int winner);
    std::int64_t Tell(Turn& turn, Game& game);  // returns when the next stroke will be over; 0: none is under way

    LeagueServer& server_;
};

// In the guided match a stroke must do what the guide has promised. Returns a swing near the wanted one that does, if
// it is played without random error, or the wanted one if there is none.
Swing GuidedSwing(const HoleInPlay& hole, const Lie& lie, const Swing& wanted);
