/*
 * Finds and caches sound clips, and plays them on channels through one shared output. Loading
 * reads only the length of a clip, because a channel decides by the clock whether it still plays
 * and does not ask the output. Without an output, the same calls therefore still keep time.
 */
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
double ReadWavSeconds(const std::string& file) {
    std::ifstream in(file, std::ios::binary);
    const auto readNumber = [&in](std::uint32_t& number) { in.read(reinterpret_cast<char*>(&number), sizeof number); };
    char name[4];
    std::uint32_t size = 0, bytesPerSecond = 0;
    // Compares exactly four bytes, as chunk names have no terminating zero.
    const auto hasName = [&name](const char* expected) { return std::memcmp(name, expected, sizeof name) == 0; };
    in.read(name, sizeof name);
    readNumber(size);
    if (!in || !hasName("RIFF")) return -1;
    in.read(name, sizeof name);
    if (!in || !hasName("WAVE")) return -1;
    while (in.read(name, sizeof name)) {
        readNumber(size);
        // Needs the fmt chunk before the data: 176400 bytes at 88200 bytes per second give 2
        // seconds. Without a known rate the result is -1.
        if (hasName("data")) return in && bytesPerSecond > 0 ? static_cast<double>(size) / bytesPerSecond : -1;
        const auto start = in.tellg();
        if (hasName("fmt ")) {
            in.ignore(8);  // skips format, channels and sample rate
            readNumber(bytesPerSecond);
        }
        in.seekg(start + std::streamoff{size});
    }
    return -1;
}
}  // namespace

SoundClipPtr Sounds::Load(const std::string& path) {
    static std::unordered_map<std::string, SoundClipPtr> clips;
    const std::string file = Resources::Find(path, ResourceKind::Sound);
    if (file.empty()) return nullptr;
    if (const auto found = clips.find(file); found != clips.end()) return found->second;
    // For a path without a slash, rfind gives npos, and npos + 1 is 0, so the whole path becomes
    // the name.
    auto clip = std::make_shared<SoundClip>(SoundClip{path.substr(path.rfind('/') + 1), file, 0});
    clip->seconds = ReadWavSeconds(file);
    if (clip->seconds < 0) {
        Log::Warning("Damaged sound, silence instead: " + file);
        clip = nullptr;
    }
    // Null is stored as well, so a damaged file is read and reported only once.
    return clips[file] = clip;
}

void Sounds::SetOutput(std::shared_ptr<Output> output) { TheOutput() = std::move(output); }

void SoundChannel::SetClip(SoundClipPtr clip) {
    Stop();
    clip_ = std::move(clip);
}

void SoundChannel::Play() {
    Stop();
    if (!clip_ || !IsActiveAndEnabled()) return;
    // A clip of 3 seconds at pitch 2 ends after 1.5 seconds.
    endTime_ = Clock::UnscaledTime() + clip_->seconds / pitch_;
    if (const auto& output = TheOutput()) voice_ = output->Start(*clip_, loop_, volume_, pitch_);
}

void SoundChannel::PlayOneShot(const SoundClipPtr& clip) {
    if (!clip || !IsActiveAndEnabled()) return;
    // A short sound must not bring forward the end of a longer one.
    endTime_ = std::max(endTime_, Clock::UnscaledTime() + clip->seconds / pitch_);
    if (const auto& output = TheOutput())
        oneShotVoices_[oneShotCount_++ % oneShotVoices_.size()] = output->Start(*clip, false, volume_, pitch_);
}

void SoundChannel::Stop() {
    if (const auto& output = TheOutput()) {
        if (voice_ >= 0) output->Stop(voice_);
        // Visits only the slots filled so far, as the array starts uninitialised: 3 after 3 calls,
        // 8 after 20.
        for (std::size_t i = 0; i < std::min(oneShotCount_, oneShotVoices_.size()); ++i)
            output->Stop(oneShotVoices_[i]);
    }
    voice_ = -1;
    oneShotCount_ = 0;
    endTime_ = -1;
}

// A looping channel counts as playing until Stop sets the end time back to -1.
bool SoundChannel::IsPlaying() const { return endTime_ >= 0 && (loop_ || Clock::UnscaledTime() < endTime_); }

// Reaches only the voice of Play; sounds of PlayOneShot keep the volume they started with.
void SoundChannel::SetVolume(float volume) {
    volume_ = volume;
    if (voice_ >= 0 && TheOutput()) TheOutput()->SetVolume(voice_, volume);
}
