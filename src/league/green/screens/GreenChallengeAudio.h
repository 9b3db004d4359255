// The sounds of a putt: the stroke, then the roll. On a second channel: the rim, the cup, and a click for each cell of
// power.
#pragma once

#include "engine/scene/Sound.h"

class GreenChallengeAudio final : public Component {
public:
    void BeginShot();
    void UpdateRolling(double elapsed);  // seconds since the stroke
    void PlayRim();
    void PlayPowerSteps(int count);  // plays `count` clicks at the same time
    void PlayHole();
    void StopRolling();
    void StopSounds();

    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { StopSounds(); }

private:
    void PlayOneShot(const SoundClipPtr& clip);

    SoundClipPtr putt_, roll_, rim_, hole_, powerStep_;
    SoundChannel *movement_ = nullptr, *impact_ = nullptr;  // components of this node
    bool rollStarted_ = true;
};
