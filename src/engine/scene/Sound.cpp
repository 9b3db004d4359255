#include "engine/scene/Sound.h"

#include <cstring>
#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"

namespace {
std::shared_ptr<Sounds::Output>& TheOutput() {
    static std::shared_ptr<Sounds::Output> output;
    return output;
}

// Seconds of a plain WAV file: bytes of sound through bytes a second; -1 for anything else.
double WavSeconds(const std::string& bytes) {
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        std::memcpy(&value, bytes.data() + at, sizeof value);
        return value;
    };
    if (bytes.size() < 44 || bytes.compare(0, 4, "RIFF") != 0 || bytes.compare(8, 4, "WAVE") != 0) return -1;
    double perSecond = 0;
    for (std::size_t at = 12; at + 8 <= bytes.size(); at += 8 + std::size_t{number(at + 4)}) {
        if (bytes.compare(at, 4, "fmt ") == 0 && at + 20 <= bytes.size()) perSecond = number(at + 16);
        if (bytes.compare(at, 4, "data") == 0) return perSecond > 0 ? number(at + 4) / perSecond : -1;
    }
    return -1;
}
}  // namespace

SoundClipPtr Sounds::Load(const std::string& path) {
    static std::unordered_map<std::string, SoundClipPtr> loaded;
    const std::string file = Resources::Find(path, ResourceKind::Sound);
    if (file.empty()) return nullptr;
    if (const auto found = loaded.find(file); found != loaded.end()) return found->second;
    auto clip = std::make_shared<SoundClip>(SoundClip{path.substr(path.rfind('/') + 1), file, 0});
    clip->seconds = WavSeconds(Files::Read(file).value_or(""));
    if (clip->seconds < 0) {
        Log::Warning("Damaged sound, silence instead: " + file);
        clip = nullptr;
    }
    return loaded[file] = clip;
}

void Sounds::SetOutput(std::shared_ptr<Output> output) { TheOutput() = std::move(output); }

void SoundChannel::SetClip(SoundClipPtr clip) {
    Stop();
    clip_ = std::move(clip);
}

void SoundChannel::Play() {
    Stop();
    if (!clip_ || !ActiveAndEnabled()) return;
    endsAt_ = Clock::UnscaledTime() + clip_->seconds / pitch_;
    if (const auto& output = TheOutput()) voice_ = output->Start(*clip_, loop_, volume_, pitch_);
}

void SoundChannel::Stop() {
    if (voice_ >= 0 && TheOutput()) TheOutput()->Stop(voice_);
    voice_ = -1;
    endsAt_ = -1;
}

bool SoundChannel::Playing() const { return endsAt_ >= 0 && (loop_ || Clock::UnscaledTime() < endsAt_); }

void SoundChannel::SetVolume(float volume) {
    volume_ = volume;
    if (voice_ >= 0 && TheOutput()) TheOutput()->Change(voice_, volume);
}
