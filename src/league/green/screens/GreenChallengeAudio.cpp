/*
 * Plays the sounds of a putt on two channels, so that rim, cup and clicks do not cut off the roll.
 * BeginShot plays the stroke, and repeated calls of UpdateRolling start the roll after it, once
 * per shot, which rollStarted_ ensures. OnCreate has to run before a shot begins.
 */
#include "league/green/screens/GreenChallengeAudio.h"

#include "core/AudioManager.h"

namespace {
bool SoundSet() { return AudioManager::Instance().SoundSet(); }
SoundClipPtr LoadGreenSound(const char* name) {
    return Sounds::Load(std::string("Audio/Sound/GreenChallenge/") + name);
}
}  // namespace

void GreenChallengeAudio::OnCreate() {
    putt_ = LoadGreenSound("green_challenge_putt");
    roll_ = LoadGreenSound("green_challenge_roll");
    rim_ = LoadGreenSound("green_challenge_rim");
    hole_ = LoadGreenSound("green_challenge_hole");
    powerStep_ = LoadGreenSound("jiaozhun");
    movement_ = GetNode()->Add<SoundChannel>();
    impact_ = GetNode()->Add<SoundChannel>();
}

void GreenChallengeAudio::OnFrame() {
    // Sound that is switched off during a putt falls silent in the next frame.
    if (!SoundSet()) StopSounds();
}

void GreenChallengeAudio::BeginShot() {
    StopSounds();
    // Must follow StopSounds, which sets the flag. With sound off it stays set, so this shot gets
    // no roll later either.
    rollStarted_ = !SoundSet();
    if (rollStarted_) return;
    movement_->SetClip(putt_);
    movement_->Play();
}

void GreenChallengeAudio::UpdateRolling(double elapsed) {
    // The roll waits for the stroke's full length and for a silent channel.
    if (rollStarted_ || elapsed < (putt_ ? putt_->seconds : 0) || movement_->IsPlaying()) return;
    rollStarted_ = true;
    movement_->SetClip(roll_);
    movement_->Play();
}

void GreenChallengeAudio::PlayOneShot(const SoundClipPtr& clip) {
    if (SoundSet()) impact_->PlayOneShot(clip);
}
void GreenChallengeAudio::PlayRim() { PlayOneShot(rim_); }
void GreenChallengeAudio::PlayPowerSteps(int count) {
    if (count > 1) impact_->SetVolume(1 / static_cast<float>(count));  // all clicks together are as loud as one
    for (int i = 0; i < count; ++i) PlayOneShot(powerStep_);
    impact_->SetVolume(1);
}
void GreenChallengeAudio::PlayHole() {
    StopSounds();
    PlayOneShot(hole_);
}
void GreenChallengeAudio::StopRolling() {
    rollStarted_ = true;
    // The channels are still null if this is called before OnCreate.
    if (movement_) movement_->Stop();
}
void GreenChallengeAudio::StopSounds() {
    StopRolling();
    if (impact_) impact_->Stop();
}
