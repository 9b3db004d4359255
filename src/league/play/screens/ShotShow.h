// Shows a stroke, with its sounds: the swing, the ball flying off, and its landing. The clips of swings and landings
// play in the strip, a window at the bottom of the screen. ShotTimes.h names them, and has all times that the server
// must know.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"
#include "league/play/screens/LandBall.h"

class ShotShow final : public FightPart {
public:
    Field<RectTransform> stripWindow{this, "stripWindow"};  // large while nothing else needs the space
    Field<ClipPlayer> strip{this, "strip"};                 // the widget ShotStrip
    Ref<LandBall> landBall;                                 // shows the flight; set by the screen

    Field<RectTransform> flyDataMovePanel{this, "flyDataMovePanel"};
    Field<Text> flyDataYardsNumText{this, "flyDataYardsNumText"}, flyDataRpmNumText{this, "flyDataRpmNumText"};
    Field<Text> flyDataHeightNumText{this, "flyDataHeightNumText"};

    void TintLongGrass(Color grass);  // in the strip: to the colour that the hole's grass has
    // Shows a stroke from its release until the ball has flown off. On the green, it shows only the swing.
    void PlayShootAnim(std::function<void()> onEnded);
    // The same for a putt that the screen shows rolling on the green: `roll` replaces the swing. It must call `rolled`
    // when the ball rests, or when the ball has dropped and the score was shown.
    void PlayShootAnim(const std::function<void(std::function<void()> rolled)>& roll, std::function<void()> onEnded);
    // `onRested` is called half a second before `onLanded`.
    void PlayLandAnim(bool isFormGreen, std::function<void()> onLanded, std::function<void()> onRested = nullptr);
    void PlayWaitAnim();  // plays a clip while the player waits
    void HideClipPlayer();
    void PlayDataChangeAnim();  // shows spin and height; the yards count up to the carry, then to the total
    void PlaySpeakerSoundOnShoot(int strength);  // `strength`: millionths of a percent
    void Clear() override;

    void OnCreate() override { Clear(); }

private:
    void PlayClip(const char* name, bool loops = false);
    void ResizeClipPlayer(bool isLarge, float seconds);
    void PlaySoundAfter(double seconds, const char* name);
    int FlightHeight(const HoleReport::Strikes& strikes) const;  // of the last of these strokes, in yards
    void FlyBallAway();
    void PlaceFlag(const HoleReport::Strikes& strikes);
    Tween AnimateNumber(Text* label, double from, double to, float seconds);

    Sequence shootSeq_, landSeq_, dataChangeSeq_;
    std::vector<Tween> pendingSounds_;  // not part of the sequences, so they go on when one is replaced
};
