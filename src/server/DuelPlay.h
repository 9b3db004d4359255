// Plays a head-to-head match from its start to its end.
#pragma once

#include "data/conf/ConfPvpMatches.h"
#include "server/Games.h"
#include "server/Strikes.h"
#include "server/Transaction.h"

// Changes the player's cups, which also open new levels. Won cups count towards the reward of `level`, too.
void AddCups(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpMatch1vs1& level, int cups);

class DuelPlay {
public:
    explicit DuelPlay(LeagueServer& server);

    // The fee must have been paid. A single player gets a computer golfer as the opponent.
    void Begin(Transaction& transaction, const ConfPvpMatch1vs1& level, bool isGuide,
               std::vector<std::shared_ptr<Player>> players);
    // Null if there is none, or once the player knows how it ended.
    std::shared_ptr<Game> RunningMatch(const Player& player) const;
    void NotifyMatchStart(Transaction& transaction, const Game& game, const std::shared_ptr<Player>& player) const;
    // Fills in the match as the player may see it now. Whatever happens later is pushed.
    void FillGameInfo(Transaction& transaction, const std::shared_ptr<Game>& game, proto::Match1V1GameInfoData* info);
    proto::RetCode Strike(Transaction& transaction, const proto::Match1V1StrikeReq& request,
                          proto::Match1V1StrikeResp& reply);
    // Gives a player who has reconnected some time to see how the match stands.
    void GiveTimeAfterReconnect(Transaction& transaction, const std::shared_ptr<Game>& game);
    // When the player must have made the next stroke; 0: there is no deadline.
    static std::int64_t StrokeDeadline(const Game& game, const Player& player);

private:
    HoleInPlay HoleOf(const stored::Game& state) const;
    void PickCourseAndWeather(Transaction& transaction, const std::shared_ptr<Game>& game,
                              const ConfPvpMatch1vs1& level);
    void AddComputerOpponent(Transaction& transaction, const std::shared_ptr<Game>& game);

    NextUpdateTime Update(Transaction& transaction, const std::shared_ptr<Game>& game);
    // When the server will strike for this side; 0: not until a player has done something.
    std::int64_t NextAutomaticStrikeTime(const Game& game, const HoleInPlay& hole, int side) const;
    void MakeServerStrike(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole,
                          int side);
    void StrikeForComputerGolfer(Game& game, const HoleInPlay& hole, int side);
    void EndIfDecided(Transaction& transaction, const std::shared_ptr<Game>& game, const HoleInPlay& hole);
    void BeginPlayoff(Transaction& transaction, Game& game);
    void End(Transaction& transaction, Game& game, const HoleInPlay& hole, int winner);
    // Returns when the next stroke will be over; 0: none is under way.
    NextUpdateTime SendFinishedStrokes(Transaction& transaction, Game& game);

    LeagueServer& server_;
};

// In the guided match a stroke must end as the guide has promised. Returns a swing near `requested` that does so when
// it is played without random error, or `requested` if there is none.
Swing AdjustSwingForGuide(const HoleInPlay& hole, const Lie& lie, const Swing& requested);
