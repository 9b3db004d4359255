/*
 * Plays sound clips through SDL_mixer. MakeSoundOutput opens the device and returns null when that
 * fails. Otherwise Start fetches a chunk from the cache or loads it, plays it on a free channel
 * and returns a voice number. SetVolume and Stop act on that number only until its channel is
 * given to a later voice.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/sdl/Backends.h"

namespace {
constexpr int kSampleRate = 44100;
constexpr int kChannelCount = 32;

struct ChunkDeleter {
    void operator()(Mix_Chunk* chunk) const {
        if (chunk) Mix_FreeChunk(chunk);
    }
};
using ChunkPtr = std::unique_ptr<Mix_Chunk, ChunkDeleter>;

// A copy of the clip at another pitch, which the mixer cannot change.
ChunkPtr Resample(const Mix_Chunk& clip, float pitch) {
    const auto* const from = reinterpret_cast<const Sint16*>(clip.abuf);
    // Four bytes a frame: two channels of 16 bits, as MakeSoundOutput requests.
    const std::size_t frames = clip.alen / 4;
    if (frames < 2) return nullptr;
    const auto length = static_cast<std::size_t>(static_cast<double>(frames) / pitch);
    auto* const to = static_cast<Sint16*>(SDL_malloc(length * 4 + 4));
    if (!to) return nullptr;
    for (std::size_t i = 0; i < length; ++i) {
        // At pitch 1.5, output frame 1 reads place 1.5, halfway between frames 1 and 2. The limit
        // keeps the second of the two frames inside the clip.
        const double at = std::min(static_cast<double>(i) * pitch, static_cast<double>(frames - 2));
        const auto frame = static_cast<std::size_t>(at);
        const double fraction = at - static_cast<double>(frame);
        for (int channel = 0; channel < 2; ++channel) {
            const double a = from[frame * 2 + channel], b = from[frame * 2 + 2 + channel];
            to[i * 2 + channel] = static_cast<Sint16>(std::lround(a + (b - a) * fraction));
        }
    }
    ChunkPtr chunk(Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(to), static_cast<Uint32>(length * 4)));
    // Mix_QuickLoad_RAW leaves the samples to the caller. This makes Mix_FreeChunk free them too,
    // which is why they come from SDL_malloc.
    if (chunk) chunk->allocated = 1;
    return chunk;
}

// Silences stderr: without a sound device, the system's sound library writes a page of errors.
class StderrSilencer {
public:
    StderrSilencer() : savedStderr_(dup(STDERR_FILENO)) {
        const int nullDevice = open("/dev/null", O_WRONLY);
        if (nullDevice >= 0) dup2(nullDevice, STDERR_FILENO);
        if (nullDevice >= 0) close(nullDevice);
    }
    ~StderrSilencer() {
        if (savedStderr_ >= 0) dup2(savedStderr_, STDERR_FILENO);
        if (savedStderr_ >= 0) close(savedStderr_);
    }

private:
    int savedStderr_;
};

class SdlSoundOutput final : public Sounds::Output {
public:
    int Start(const SoundClip& clip, bool loop, float volume, float pitch) override {
        Mix_Chunk* const chunk = LoadChunk(clip.file, pitch);
        const int channel = chunk ? Mix_PlayChannel(-1, chunk, loop ? -1 : 0) : -1;
        if (channel < 0) return -1;
        Mix_Volume(channel, ToMixerVolume(volume));
        // Counting starts at 1, so the zeros in channelVoices_ match no voice that was handed out.
        // If the first voice plays on channel 3, its number is 1 * 32 + 3 = 35; 35 / 32 and 35 %
        // 32 give both parts back.
        channelVoices_[channel] = ++lastVoice_;
        return lastVoice_ * kChannelCount + channel;
    }
    void SetVolume(int voice, float volume) override {
        if (HasChannel(voice)) Mix_Volume(voice % kChannelCount, ToMixerVolume(volume));
    }
    void Stop(int voice) override {
        if (HasChannel(voice)) Mix_HaltChannel(voice % kChannelCount);
    }

private:
    static int ToMixerVolume(float volume) { return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }
    // False once the voice's channel plays another one.
    bool HasChannel(int voice) const {
        return voice >= 0 && channelVoices_[voice % kChannelCount] == voice / kChannelCount;
    }

    Mix_Chunk* LoadChunk(const std::string& file, float pitch) {
        // Pitches are told apart in hundredths: 1.204 and 1.196 share one copy, made at whichever
        // came first. The reference survives the recursive call below, since a map's entries do
        // not move. A failed load leaves null, and the next call tries again.
        auto& chunk = chunks_[{file, std::lround(pitch * 100)}];
        if (chunk) return chunk.get();
        if (std::lround(pitch * 100) == 100) {
            chunk.reset(Mix_LoadWAV(file.c_str()));
        } else if (const Mix_Chunk* const plain = LoadChunk(file, 1); plain && pitch > 0.05f) {
            chunk = Resample(*plain, pitch);
        }
        return chunk.get();
    }

    std::map<std::pair<std::string, long>, ChunkPtr> chunks_;
    int channelVoices_[kChannelCount] = {};
    int lastVoice_ = 0;
};
}  // namespace

std::shared_ptr<Sounds::Output> MakeSoundOutput() {
    bool isOpen = false;
    {
        // Lives only in this block, so that stderr works again before the log line.
        const StderrSilencer quiet;
        isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(kSampleRate, AUDIO_S16SYS, 2, 1024) == 0;
    }
    if (!isOpen) {
        Log::Information(std::string("No sound device, the game stays silent: ") + SDL_GetError());
        return nullptr;
    }
    // channelVoices_ has one entry for each of these channels.
    Mix_AllocateChannels(kChannelCount);
    Application::OnPauseChanged().Attach([](bool paused) { paused ? Mix_Pause(-1) : Mix_Resume(-1); });
    return std::make_shared<SdlSoundOutput>();
}
