#include "engine/scene/Sound.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <unordered_map>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"

namespace {
std::shared_ptr<Sounds::Output>& TheOutput() {
    static std::shared_ptr<Sounds::Output> output;
    return output;
}

// The length of a plain WAV file in seconds, or -1 for any other file. Reads nothing but the headers of its chunks.
double WavSeconds(const std::string& file) {
    std::ifstream in(file, std::ios::binary);
    const auto next = [&in](std::uint32_t& number) { in.read(reinterpret_cast<char*>(&number), sizeof number); };
    char name[4];
    std::uint32_t size = 0, perSecond = 0;
    const auto is = [&name](const char* what) { return std::memcmp(name, what, sizeof name) == 0; };
    in.read(name, sizeof name);
    next(size);
    if (!in || !is("RIFF")) return -1;
    in.read(name, sizeof name);
    if (!in || !is("WAVE")) return -1;
    while (in.read(name, sizeof name)) {
        next(size);
        if (is("data")) return in && perSecond > 0 ? static_cast<double>(size) / perSecond : -1;
        const auto start = in.tellg();
        if (is("fmt ")) {
            in.ignore(8);  // skips format, channels and sample rate
            next(perSecond);
        }
        in.seekg(start + std::streamoff{size});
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
    clip->seconds = WavSeconds(file);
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

void SoundChannel::PlayOneShot(const SoundClipPtr& clip) {
    if (!clip || !ActiveAndEnabled()) return;
    endsAt_ = std::max(endsAt_, Clock::UnscaledTime() + clip->seconds / pitch_);
    if (const auto& output = TheOutput()) over_[overs_++ % over_.size()] = output->Start(*clip, false, volume_, pitch_);
}

void SoundChannel::Stop() {
    if (const auto& output = TheOutput()) {
        if (voice_ >= 0) output->Stop(voice_);
        for (std::size_t i = 0; i < std::min(overs_, over_.size()); ++i) output->Stop(over_[i]);
    }
    voice_ = -1;
    overs_ = 0;
    endsAt_ = -1;
}

bool SoundChannel::Playing() const { return endsAt_ >= 0 && (loop_ || Clock::UnscaledTime() < endsAt_); }

void SoundChannel::SetVolume(float volume) {
    volume_ = volume;
    if (voice_ >= 0 && TheOutput()) TheOutput()->Change(voice_, volume);
}
