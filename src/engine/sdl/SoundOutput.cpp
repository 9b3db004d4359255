#include <SDL.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/sdl/Ports.h"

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
    const std::size_t frames = clip.alen / 4;
    if (frames < 2) return nullptr;
    const auto length = static_cast<std::size_t>(static_cast<double>(frames) / pitch);
    auto* const to = static_cast<Sint16*>(SDL_malloc(length * 4 + 4));
    if (!to) return nullptr;
    for (std::size_t i = 0; i < length; ++i) {
        const double at = std::min(static_cast<double>(i) * pitch, static_cast<double>(frames - 2));
        const auto whole = static_cast<std::size_t>(at);
        const double part = at - static_cast<double>(whole);
        for (int side = 0; side < 2; ++side) {
            const double a = from[whole * 2 + side], b = from[whole * 2 + 2 + side];
            to[i * 2 + side] = static_cast<Sint16>(std::lround(a + (b - a) * part));
        }
    }
    ChunkPtr chunk(Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(to), static_cast<Uint32>(length * 4)));
    if (chunk) chunk->allocated = 1;
    return chunk;
}

// Silences stderr: without a sound device, the system's sound library writes a page of errors.
class StderrSilencer {
public:
    StderrSilencer() : kept_(dup(STDERR_FILENO)) {
        const int nowhere = open("/dev/null", O_WRONLY);
        if (nowhere >= 0) dup2(nowhere, STDERR_FILENO);
        if (nowhere >= 0) close(nowhere);
    }
    ~StderrSilencer() {
        if (kept_ >= 0) dup2(kept_, STDERR_FILENO);
        if (kept_ >= 0) close(kept_);
    }

private:
    int kept_;
};

class Output final : public Sounds::Output {
public:
    int Start(const SoundClip& clip, bool loop, float volume, float pitch) override {
        Mix_Chunk* const chunk = Find(clip.file, pitch);
        const int channel = chunk ? Mix_PlayChannel(-1, chunk, loop ? -1 : 0) : -1;
        if (channel < 0) return -1;
        Mix_Volume(channel, ToMixerVolume(volume));
        owner_[channel] = ++last_;
        return last_ * kChannelCount + channel;
    }
    void Change(int voice, float volume) override {
        if (HasChannel(voice)) Mix_Volume(voice % kChannelCount, ToMixerVolume(volume));
    }
    void Stop(int voice) override {
        if (HasChannel(voice)) Mix_HaltChannel(voice % kChannelCount);
    }

private:
    static int ToMixerVolume(float volume) { return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }
    // False once the voice's channel plays another one.
    bool HasChannel(int voice) const { return voice >= 0 && owner_[voice % kChannelCount] == voice / kChannelCount; }

    Mix_Chunk* Find(const std::string& file, float pitch) {
        auto& chunk = chunks_[{file, std::lround(pitch * 100)}];
        if (chunk) return chunk.get();
        if (std::lround(pitch * 100) == 100) {
            chunk.reset(Mix_LoadWAV(file.c_str()));
        } else if (const Mix_Chunk* const plain = Find(file, 1); plain && pitch > 0.05f) {
            chunk = Resample(*plain, pitch);
        }
        return chunk.get();
    }

    std::map<std::pair<std::string, long>, ChunkPtr> chunks_;
    int owner_[kChannelCount] = {};
    int last_ = 0;
};
}  // namespace

std::shared_ptr<Sounds::Output> MakeSoundOutput() {
    bool open = false;
    {
        const StderrSilencer quiet;
        open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(kSampleRate, AUDIO_S16SYS, 2, 1024) == 0;
    }
    if (!open) {
        Log::Information(std::string("No sound device, the game stays silent: ") + SDL_GetError());
        return nullptr;
    }
    Mix_AllocateChannels(kChannelCount);
    Application::OnPause().Attach([](bool paused) { paused ? Mix_Pause(-1) : Mix_Resume(-1); });
    return std::make_shared<Output>();
}
