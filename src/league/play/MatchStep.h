// Finds the hole that is being played, and decides what follows on the shot screen when all animations have ended.
#pragma once

#include <optional>
#include <string>

#include "league/LGMatchManager.h"

// The current hole's data from the tables. If there is no row for the hole, it has no map, gauge or par.
struct HoleRow {
    std::string mapId;
    int par = 0;
    int clubControlMoveTime = 0;  // basis for the power gauge's speed, in milliseconds
};
HoleRow GetCurrentHole(const LGMatchManager& match);
// The current hole's map. For a birdie stage, it has the stage's own tee and friction.
std::optional<MapInfo> GetCurrentMap(LGMatchManager& match);

enum class MatchStep {
    MyTurn,
    Wait,       // for the opponent, or until the server lets the player go on
    ExtraWait,  // the play-off has begun; whether the player really has to wait is up to ExtraGame
    None,       // there is no game, or nobody plays on at this hole
};
MatchStep GetNextMatchStep(LGMatchManager& match, bool isPlayoff);

// The play-off as the player sees it: the opponent's distance is shown after a delay, however early the stroke was
// made.
class ExtraGame {
public:
    // Whether the play-off begins now. Call it only while no stroke of the player is being shown.
    bool BeginIfTied(LGMatchManager& match) { return !hasStarted_ && (hasStarted_ = match.IsExtra()); }
    void AllowShowingEnemyStrike() { isEnemyExtraRevealReady_ = true; }
    // The stroke whose distance is to be shown now, or null. Each stroke is returned only once.
    const proto::StrikeData* TakeMyStrikeToShow(LGMatchManager& match);
    const proto::StrikeData* TakeEnemyStrikeToShow(LGMatchManager& match);

    bool HasStarted() const { return hasStarted_; }
    bool IsWaitingForEnemy() const { return isMyExtraYardShown_ && !isEnemyExtraYardShown_; }
    // Whether the result of a head-to-head match may be shown, provided that no stroke of the player is being shown. An
    // opponent who never made their stroke in the play-off doesn't block it.
    bool CanShowResult(LGMatchManager& match) const;

private:
    bool hasStarted_ = false, isEnemyExtraRevealReady_ = false, isMyExtraYardShown_ = false,
         isEnemyExtraYardShown_ = false;
};
