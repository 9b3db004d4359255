// A piece of the shot screen, with its own fields and its own template. LGFightUI keeps the order of things and what
// all pieces share, and asks them in the order in which it lists them. A piece whose source includes LGFightUI.h may
// call the screen and the other pieces:
//     screen->EnterNextPlay(false);   screen->turnClock->ClearCountDownAnim();
#pragma once

#include "engine/scene/Component.h"
#include "league/play/NextPlay.h"
#include "league/play/PendingStrike.h"
#include "league/play/Shot.h"

class Image;
class LGFightUI;

// The hole as the screen sees it. What the server told stands in LGMatchManager and is read there.
struct FightState {
    HoleRow hole;
    std::optional<GolfBallistics::MapInfo> mapInfo;  // none for a hole that does not exist: no drag, no lines
    ExtraGame extra;                                 // the playoff
    PendingStrike strike;                            // the player's, between its release and the next turn
    ConfPvpGroundTypeEnum startGroundType = ConfPvpGroundTypeEnum::TEE_BOX;  // ... where that began
    ConfPvpClubEnum startClub = ConfPvpClubEnum::W1;                         // ... and with what

    // The player's ball as it is struck next; both ask for a map.
    Lie NowLie() const;
    ConfPvpClubEnum NowClub() const;
    bool IsOnGreen() const;  // never without a map

    // The hole amid its land, as large as its own picture has it.
    void ShowLand(Image* picture) const;
};
int GetClubStar(ConfPvpClubEnum club);  // the player's own
Reports::Strikes MyStrikes();           // so far; none without a game

class FightPart : public Component {
public:
    virtual void OnOpening() {}  // the game's data is there, nothing is drawn yet
    // Asked when nothing moves any more. True: no turn begins, this piece goes on from here.
    virtual bool TakeNextPlay(bool /*isWindowOpen*/) { return false; }
    virtual void BeforeStrike(int /*clubId*/) {}
    virtual void Clear() {}     // whatever is transient; also between two weekly holes
    virtual void OnHiding() {}  // before that, when the screen goes

    FightState* fight = nullptr;  // the screen's; both are set before the first call
    LGFightUI* screen = nullptr;
};
