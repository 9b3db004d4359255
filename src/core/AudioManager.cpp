/*
 * Plays clips on five channels that OnCreate adds to this node, so nothing can be played before it
 * has run. Music is loaded by name when it starts, while sounds come from a dictionary filled
 * once. The two switches are read from the preferences and checked before anything starts. A short
 * history of music names lets the previous track return.
 */
#include "core/AudioManager.h"

#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/ResManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

void AudioManager::OnCreate() {
    VantorSingleton::OnCreate();
    if (!GetNode()->Alive()) return;  // a duplicate: VantorSingleton has destroyed it
    // Only the stored value -1 means off; any other value leaves the music on.
    bgmSet_ = Preferences::GetInt("BgmSet") != SWITCH_CLOSE;
    soundSet_ = Preferences::GetInt("SoundSet") != SWITCH_CLOSE;
    for (int channel = 0; channel < kChannelCount; ++channel) {
        // Channels are added in the order of the enum, so a Channel value is also the index in the
        // list.
        _audioSources.push_back(GetNode()->Add<SoundChannel>());
        _audioSources.back()->SetLoop(channel == kMusic || channel == kMusicMixing || channel == kWind);
    }
    for (auto& clip : ResManager::LoadAll<SoundClip>(ResPath::AUDIO_SOUND)) _soundDic[clip->name] = clip;
}

void AudioManager::PlayBgm(const std::string& name, bool loop) {
    SoundChannel& music = *_audioSources[kMusic];
    if (!bgmSet_ || IsPlayingBgm(name)) return;
    music.SetClip(ResManager::Load<SoundClip>(ResPath::AUDIO_MUSIC + name));
    // The history keeps two names: after A, B and C it holds B and C.
    _playedBgmList.push_back(name);
    if (_playedBgmList.size() > 2) _playedBgmList.erase(_playedBgmList.begin());
    music.SetLoop(loop);
    music.Play();
}

bool AudioManager::IsPlayingBgm(const std::string& name) const {
    return _audioSources[kMusic]->IsPlaying() && !_playedBgmList.empty() && _playedBgmList.back() == name;
}

void AudioManager::StopBgm() { _audioSources[kMusic]->Stop(); }

void AudioManager::ResumeLastBgm() {
    if (_playedBgmList.empty()) return StartBgm();
    // A copy, because PlayBgm changes the list. With A and B in the list, A starts and the list
    // becomes B, A, so the next call returns to B.
    const std::string name = _playedBgmList.front();
    GolfDebug::Log("ResumeLastBgm:", name);
    PlayBgm(name, true);
}

void AudioManager::PlayBgmMixing(const std::string& name, float volume, bool loop) {
    if (!bgmSet_) return;
    SoundChannel& music = *_audioSources[kMusicMixing];
    music.SetClip(ResManager::Load<SoundClip>(ResPath::AUDIO_MUSIC + name));
    music.SetLoop(loop);
    music.Play();
    // The main music keeps playing, only more quietly.
    _audioSources[kMusic]->SetVolume(volume);
}

void AudioManager::StopBgmMixing() {
    _audioSources[kMusicMixing]->Stop();
    _audioSources[kMusic]->SetVolume(1);
}

SoundClipPtr AudioManager::FindSound(const std::string& name) const {
    const auto found = _soundDic.find(name);
    if (found != _soundDic.end()) return found->second;
    Log::Error("不存在的音效名:" + name);
    return nullptr;
}

void AudioManager::PlaySound(const std::string& name, bool loop, float pitch) {
    const auto clip = soundSet_ ? FindSound(name) : nullptr;
    if (!clip) return;
    SoundChannel& sound = *_audioSources[kSound];
    // Set on each call, so that the pitch of an earlier sound doesn't carry over.
    sound.SetPitch(pitch);
    sound.SetLoop(loop);
    sound.SetClip(clip);
    sound.Play();
}

void AudioManager::PlaySoundMixing(const std::string& name, bool loop) {
    const auto clip = soundSet_ ? FindSound(name) : nullptr;
    if (!clip) return;
    SoundChannel& sound = *_audioSources[kSoundMixing];
    sound.SetLoop(loop);
    sound.SetClip(clip);
    sound.Play();
}

void AudioManager::StopSound(const std::string& name) {
    const auto clip = soundSet_ ? FindSound(name) : nullptr;
    if (!clip) return;
    for (const Channel channel : {kSound, kSoundMixing}) {
        // Compares the clips, so a different sound that has since taken over the channel isn't cut
        // off.
        if (_audioSources[channel]->Clip() == clip) _audioSources[channel]->Stop();
    }
}

void AudioManager::PlayWindSound(const std::string& name) {
    const auto clip = soundSet_ ? FindSound(name) : nullptr;
    if (!clip) return;
    // No SetLoop here: OnCreate has already set this channel to repeat.
    _audioSources[kWind]->SetClip(clip);
    _audioSources[kWind]->Play();
}

void AudioManager::StopWindSound() { _audioSources[kWind]->Stop(); }

void AudioManager::SetBgmSet(bool on) {
    // Must come before StartBgm, because PlayBgm does nothing while this is false.
    bgmSet_ = on;
    if (on) {
        StartBgm();
    } else {
        StopBgm();
    }
    Preferences::SetInt("BgmSet", on ? SWITHC_OPEN : SWITCH_CLOSE);
}

void AudioManager::SetSoundSet(bool on) {
    soundSet_ = on;
    Preferences::SetInt("SoundSet", on ? SWITHC_OPEN : SWITCH_CLOSE);
}

template class VantorSingleton<AudioManager>;
