// Sound channels. Each plays one clip at a time; PlayOneShot plays others over it. Several channels can play at the
// same time. Without a sound device, and headless, a channel only counts the time.
#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

struct SoundClip {
    std::string name;  // the last part of its path
    std::string file;
    double seconds = 0;
};
using SoundClipPtr = std::shared_ptr<const SoundClip>;

namespace Sounds {
SoundClipPtr Load(const std::string& path);  // "Audio/Sound/hit"; null when missing or damaged

// The sound device. Set by the window layer.
class Output {
public:
    virtual ~Output() = default;
    // Returns the number of the new voice, or -1 when nothing plays.
    virtual int Start(const SoundClip& clip, bool loop, float volume, float pitch) = 0;
    virtual void SetVolume(int voice, float volume) = 0;
    virtual void Stop(int voice) = 0;
};
void SetOutput(std::shared_ptr<Output> output);
}  // namespace Sounds

class SoundChannel final : public Component {
public:
    void SetClip(SoundClipPtr clip);  // stops what is playing
    const SoundClipPtr& Clip() const { return clip_; }
    void Play();                                 // from the beginning
    void PlayOneShot(const SoundClipPtr& clip);  // once, over what is playing here already
    void Stop();                                 // also ends the sounds of PlayOneShot
    bool IsPlaying() const;
    void SetLoop(bool loop) { loop_ = loop; }
    bool IsLooping() const { return loop_; }
    void SetVolume(float volume);  // 0 to 1
    float Volume() const { return volume_; }
    void SetPitch(float pitch) { pitch_ = pitch; }  // for sounds that start later

    void OnDisable() override { Stop(); }

private:
    SoundClipPtr clip_;
    bool loop_ = false;
    float volume_ = 1, pitch_ = 1;
    int voice_ = -1;
    std::array<int, 8> oneShotVoices_;  // voices of the last PlayOneShot calls; older ones have most likely ended
    std::size_t oneShotCount_ = 0;
    double endTime_ = -1;  // Clock::UnscaledTime(); -1: silent
};
