// Plays the game's music and sounds, on five channels. SoundId.h has the names of the clips. While the player has
// switched music or sounds off, none are started.
//     AudioManager::Instance().PlaySound(SoundId::HIT);
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/SoundId.h"
#include "core/VantorSingleton.h"
#include "engine/scene/Sound.h"

class AudioManager : public VantorSingleton<AudioManager> {
public:
    static constexpr int SWITCH_CLOSE = -1;
    static constexpr int SWITHC_OPEN = 1;

    void PlayBgm(const std::string& name, bool loop = true);  // does nothing if it is playing already
    void StartBgm() { PlayBgm(MusicId::MAIN_BGM, true); }
    bool IsPlayingBgm(const std::string& name) const;
    void StopBgm();
    void ResumeLastBgm();  // plays the previous track again, or the main music when none has played yet
    // Plays a second track and turns the music down to `volume` until StopBgmMixing.
    void PlayBgmMixing(const std::string& name, float volume, bool loop);
    void StopBgmMixing();

    void PlaySound(const std::string& name, bool loop = false, float pitch = 1);  // replaces the previous call's sound
    void PlaySoundMixing(const std::string& name, bool loop = false);             // doesn't stop PlaySound's sound
    void StopSound(const std::string& name);      // does nothing while sounds are switched off
    void PlayWindSound(const std::string& name);  // repeats until StopWindSound
    void StopWindSound();

    bool BgmSet() const { return bgmSet_; }
    bool SoundSet() const { return soundSet_; }
    void SetBgmSet(bool on);    // true: starts the main music; false: stops it, but not PlayBgmMixing's track
    void SetSoundSet(bool on);  // false: sounds that are already playing continue

    void OnCreate() override;

    enum Channel { kMusic, kSound, kSoundMixing, kMusicMixing, kWind, kChannelCount };
    const SoundChannel& GetChannel(Channel channel) const { return *_audioSources[channel]; }

private:
    SoundClipPtr FindSound(const std::string& name) const;  // logs an unknown name and returns null

    std::vector<std::string> _playedBgmList;   // the last two tracks, the older first
    std::vector<SoundChannel*> _audioSources;  // components on this node, by Channel
    std::unordered_map<std::string, SoundClipPtr> _soundDic;
    bool bgmSet_ = true, soundSet_ = true;
};

// Instantiated once, in AudioManager.cpp.
extern template class VantorSingleton<AudioManager>;
