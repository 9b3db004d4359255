/*
 * Checks, with an output that only keeps a list of voice numbers, that one channel plays several
 * one-shot sounds at once and that a single Stop ends them all.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/scene/Sound.h"

namespace {
struct FakeSoundOutput final : Sounds::Output {
    int Start(const SoundClip&, bool, float, float) override {
        // Numbers count up and are not reused, so Stop removes exactly one voice.
        playingVoices.push_back(++lastVoice);
        return lastVoice;
    }
    void SetVolume(int, float) override {}
    void Stop(int voice) override { std::erase(playingVoices, voice); }
    std::vector<int> playingVoices;
    int lastVoice = 0;
};
}  // namespace

TEST(SoundChannel, OneShotSoundsPlayAtTheSameTime) {
    const auto voices = std::make_shared<FakeSoundOutput>();
    Sounds::SetOutput(voices);
    auto* const channel = Node::Create("channel")->Add<SoundChannel>();
    Scene::RunFrame(0.02);
    const auto click = std::make_shared<SoundClip>(SoundClip{"click", "click.wav", 0.03});
    for (int i = 0; i < 3; ++i) channel->PlayOneShot(click);
    EXPECT_EQ(voices->playingVoices.size(), 3u);
    EXPECT_TRUE(channel->IsPlaying());
    channel->Stop();
    EXPECT_TRUE(voices->playingVoices.empty());
    EXPECT_FALSE(channel->IsPlaying());
    // Output and scene are global, so both are reset for later tests.
    Sounds::SetOutput(nullptr);
    Scene::Clear();
}
