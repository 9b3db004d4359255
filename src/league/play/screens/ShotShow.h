// How a stroke looks and sounds: club and ball meet, the ball flies off, and it lands. The clips' names and seconds are
// those of ShotTimes.h.
#pragma once

#include "league/play/screens/FightPart.h"

class ShotShow final : public FightPart {
public:
    // From the release until the ball has flown off. `roll` takes the place of the swing for a putt that is rolled on
    // the green; it calls back when the ball has come to rest.
    void PlayShootAnim(std::function<void()> ended);
    void PlayShootAnim(const std::function<void(std::function<void()> rolled)>& roll, std::function<void()> ended);
    void PlayLandAnim(bool isFormGreen, std::function<void()> landed);
    void PlayDataChangeAnim();                   // carry, total, spin and height count up
    void PlaySpeakerSoundOnShoot(int strength);  // as it was sent
    void Clear() override;
};
