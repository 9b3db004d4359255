// How a stroke looks and sounds: club and ball meet, the ball flies off, and it lands. The clips' names and seconds are
// those of ShotTimes.h.
#pragma once

#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Tween.h"
#include "league/play/screens/FightPart.h"

class ShotShow final : public FightPart {
public:
    Field<RectTransform> stripWindow{this, "stripWindow"};  // large while nothing else wants the room
    Field<ClipPlayer> strip{this, "strip"};                 // a ShotStrip
    Field<RectTransform> flyingBallRoot{this, "flyingBallRoot"};
    Field<Image> flyingBallImage{this, "flyingBallImage"};

    Field<RectTransform> flyDataMovePanel{this, "flyDataMovePanel"};
    Field<Text> flyDataYardsNumText{this, "flyDataYardsNumText"}, flyDataRpmNumText{this, "flyDataRpmNumText"};
    Field<Text> flyDataHeightNumText{this, "flyDataHeightNumText"};

    // From the release until the ball has flown off. `roll` takes the place of the swing for a putt that is rolled on
    // the green; it calls back when the ball has come to rest, or dropped and been cheered.
    void PlayShootAnim(std::function<void()> ended);
    void PlayShootAnim(const std::function<void(std::function<void()> rolled)>& roll, std::function<void()> ended);
    void PlayLandAnim(bool isFormGreen, std::function<void()> landed);
    void PlayWaitAnim();  // until somebody else has played
    void HideStrip();
    void PlayDataChangeAnim();                   // carry, total, spin and height count up
    void PlaySpeakerSoundOnShoot(int strength);  // as it was sent
    void Clear() override;

    void OnCreate() override { Clear(); }

private:
    void PlayClip(const char* name, bool loops = false);
    void OpenStrip(bool isLarge, float seconds);
    void PlaySoundIn(double seconds, const char* name);
    void FlyOff();
    Tween ChangeNumber(Text* label, double from, double to, float seconds);

    Sequence shootSeq_, landSeq_, dataChangeSeq_;
    std::vector<Tween> sounds_;  // they go on when a sequence is replaced
};
