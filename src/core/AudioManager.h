// All sound of the game, on five channels. Clips are called by the names in SoundId.h.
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

    void PlayBgm(const std::string& name, bool loop = true);  // goes on when it plays already
    void StartBgm() { PlayBgm(MusicId::MAIN_BGM, true); }
    bool PlaysBgm(const std::string& name) const;
    void StopBgm();
    void ResumeLastBgm();  // the track before the present one
    // A second track over the music, which goes down to `volume` meanwhile.
    void PlayBgmMixing(const std::string& name, float volume, bool loop);
    void StopBgmMixing();

    void PlaySound(const std::string& name, bool loop = false, float pitch = 1);  // cuts off the last one
    void PlaySoundMixing(const std::string& name, bool loop = false);             // over what PlaySound plays
    void StopSound(const std::string& name);
    void PlayWindSound(const std::string& name);  // until StopWindSound
    void StopWindSound();

    bool BgmSet() const { return bgmSet_; }
    bool SoundSet() const { return soundSet_; }
    void SetBgmSet(bool on);  // on: the main music starts
    void SetSoundSet(bool on);

    void OnCreate() override;

    enum Channel { kMusic, kSound, kSoundMixing, kMusicMixing, kWind, kChannels };
    const SoundChannel& GetChannel(Channel channel) const { return *_audioSources[channel]; }

private:
    SoundClipPtr FindSound(const std::string& name) const;  // null with an error line

    std::vector<std::string> _playedBgmList;   // the last two tracks, the older first
    std::vector<SoundChannel*> _audioSources;  // components of the own node
    std::unordered_map<std::string, SoundClipPtr> _soundDic;
    bool bgmSet_ = true, soundSet_ = true;
};

// Made once, in AudioManager.cpp.
extern template class VantorSingleton<AudioManager>;
