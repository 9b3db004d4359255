// A part of the shot screen, with its own fields and, if it draws something, its own template. LGFightUI controls the
// order of events, holds what all parts share, and calls the parts in the order of LGFightUI::Parts(). A part whose
// source file includes LGFightUI.h may call the screen and the other parts:
//     screen->EnterNextPlay(false);   screen->turnClock->ClearCountDownAnim();
#pragma once

#include "engine/scene/Component.h"
#include "league/play/NextPlay.h"
#include "league/play/PendingStrike.h"
#include "league/play/Shot.h"

class Image;
class LGFightUI;

// The hole as the screen shows it. What the server has sent is in LGMatchManager and is read from there.
struct FightState {
    HoleRow hole;
    std::optional<GolfBallistics::MapInfo> mapInfo;  // none when the hole does not exist: no drag, no lines
    ExtraGame extra;                                 // the play-off
    PendingStrike strike;                            // the player's stroke, between its release and the next turn
    ConfPvpGroundTypeEnum startGroundType = ConfPvpGroundTypeEnum::TEE_BOX;  // where that stroke began
    ConfPvpClubEnum startClub = ConfPvpClubEnum::W1;                         // its club

    // The ball's place and the club for the player's next stroke. Both need a map.
    Lie NowLie() const;
    ConfPvpClubEnum NowClub() const;
    bool IsOnGreen() const;  // false without a map

    // Shows the land around the hole, at the scale of the hole's own picture.
    void ShowLand(Image* picture) const;
};
int GetClubStar(ConfPvpClubEnum club);  // stars of the player's club
Reports::Strikes MyStrikes();           // the player's strokes so far; none without a game

class FightPart : public Component {
public:
    virtual void OnOpening() {}  // a hole is opened: its data is set, but nothing is drawn yet
    // Called when all animations have ended, or when a hole has just been opened (`isWindowOpen`). A part that returns
    // true decides what follows instead of the screen.
    virtual bool TakeNextPlay(bool /*isWindowOpen*/) { return false; }
    virtual void BeforeStrike(int /*clubId*/) {}
    virtual void Clear() {}     // back to the initial state: before each hole, and when the screen closes
    virtual void OnHiding() {}  // called before Clear when the screen closes

    FightState* fight = nullptr;  // the state of `screen`; both are set before the first call
    LGFightUI* screen = nullptr;
};
