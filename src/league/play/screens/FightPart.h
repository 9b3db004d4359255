// Base of the shot screen's parts. Each part has its own fields and, if it draws something, its own template. LGFightUI
// controls the order of events, holds the data that all parts share, and calls the parts in the order of
// LGFightUI::Parts(). A part whose source file includes LGFightUI.h may call the screen and the other parts:
//     screen->EnterNextPlay(false);   screen->turnClock->ClearCountDownAnim();
#pragma once

#include "data/conf/ConfPvpEnums.h"
#include "engine/scene/Component.h"
#include "league/play/MatchStep.h"
#include "league/play/PendingStrike.h"
#include "league/play/Shot.h"

class Image;
class LGFightUI;

// The hole as the screen shows it. What the server has sent is in LGMatchManager and is read from there.
struct FightState {
    HoleRow hole;
    std::optional<MapInfo> mapInfo;  // none when the hole doesn't exist; the player then can't play
    ExtraGame extraGame;             // the play-off
    PendingStrike pendingStrike;     // the player's stroke, between its release and the next turn
    ConfPvpGroundTypeEnum startGroundType = ConfPvpGroundTypeEnum::TEE_BOX;  // ground where the player's stroke started
    ConfPvpClubEnum startClub = ConfPvpClubEnum::W1;                         // club of the player's stroke
    SentSwing startSwing;                                                    // its strength and direction

    // The ball's position and the club for the player's next stroke. Both functions need a map.
    Lie CurrentLie() const;
    ConfPvpClubEnum CurrentClub() const;
    bool IsOnGreen() const;  // false without a map

    // Shows the land around the hole, at the scale of the hole's own picture.
    void ShowSurroundingLand(Image* picture) const;
};
int GetClubStar(ConfPvpClubEnum club);         // how many stars the player's club has
HoleReport::Strikes MyStrikesOnCurrentHole();  // none without a game

class FightPart : public Component {
public:
    virtual void OnHoleOpened() {}  // called when the hole's data is set, but before anything is drawn
    // Called when all animations have ended, or when a hole has just been opened (`isWindowOpen`). A part that returns
    // true decides what follows instead of the screen.
    virtual bool TryContinueGame(bool /*isWindowOpen*/) { return false; }
    virtual void BeforeStrike(ConfPvpClubEnum /*club*/) {}
    virtual void Clear() {}     // resets the part before each hole, and when the screen closes
    virtual void OnHiding() {}  // called before Clear when the screen closes

    FightState* fight = nullptr;  // the data of `screen`; both pointers are set before the first call
    LGFightUI* screen = nullptr;
};
