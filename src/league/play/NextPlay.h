// What follows when nothing moves on the shot screen any more.
#pragma once

#include <optional>
#include <string>

#include "league/LGMatchManager.h"

// The row of the hole being played; without one there is no map, no gauge and no par.
struct HoleRow {
    std::string mapId;
    int par = 0;
    int clubControlMoveTime = 0;  // milliseconds
};
HoleRow GetCurrentHole(const LGMatchManager& match);
// ... and that hole from above, with the grounds of a birdie stage.
std::optional<GolfBallistics::MapInfo> GetCurrentMap(LGMatchManager& match);

enum class NextPlay {
    MyTurn,
    Wait,       // for the opponent, or until the server lets the player go on
    ExtraWait,  // in the playoff its distances decide
    None,
};
NextPlay GetNextPlay(LGMatchManager& match, bool isExtraGame);

// The playoff as the player sees it: the opponent's distance comes with a delay, however early the stroke was made.
class ExtraGame {
public:
    // Whether it begins now. Asked only while no stroke of the player's is shown.
    bool Check(LGMatchManager& match) { return !isOn_ && (isOn_ = match.IsExtra()); }
    void EndDelay() { isEnemyExtraRevealReady_ = true; }
    // The stroke whose distance is to be shown now, or null; each comes once.
    const proto::StrikeData* RevealMine(LGMatchManager& match);
    const proto::StrikeData* RevealEnemy(LGMatchManager& match);

    bool IsOn() const { return isOn_; }
    bool IsWaiting() const { return isMyExtraYardShown_ && !isEnemyExtraYardShown_; }
    // Whether the result of a head-to-head match may be told, when no stroke of the player's is shown. An opponent who
    // never made his stroke holds nothing up.
    bool IsPlayEnd(LGMatchManager& match) const;

private:
    bool isOn_ = false, isEnemyExtraRevealReady_ = false, isMyExtraYardShown_ = false, isEnemyExtraYardShown_ = false;
};
