// Checks what each of the five sound channels plays after calls of AudioManager, without a real sound device.
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/AudioManager.h"
#include "core/LocaleSaveUtil.h"
#include "engine/base/Resources.h"

namespace {
std::string SilentWav(int seconds) {
    // The length is given because the literal contains zero bytes, and a string built without it
    // would end at the first one.
    std::string bytes("RIFF\0\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0data", 40);
    const int size = 8000 * seconds;
    // Appends the number of sample bytes, lowest byte first: 8000 is 0x1F40, which becomes 0x40,
    // 0x1F, 0, 0. Samples of 0x80 are silence, as 8-bit WAV data is unsigned and centred there.
    for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(size >> shift);
    return bytes + std::string(size, '\x80');
}

class Sound : public testing::Test {
protected:
    // The clips are written to a temporary folder that becomes the one resource root. Music lasts
    // 9 seconds and sounds 1 second, so a frame of 1.5 seconds ends a sound that doesn't loop
    // while the music goes on.
    void SetUp() override {
        Scene::Clear();
        Resources::SetRoots({folder_ / ""});
        for (const char* name : {"MainBgm", "A", "B", "C"})
            Files::Replace(folder_ / ("Audio/Music/" + std::string(name) + ".wav"), SilentWav(9));
        for (const char* name : {"hit", "cheer", "dafeng"})
            Files::Replace(folder_ / ("Audio/Sound/" + std::string(name) + ".wav"), SilentWav(1));
    }
    void TearDown() override {
        Scene::Clear();
        Resources::SetRoots(roots_);
    }
    // Returns the clip on each channel, or "-" for none; "~" marks a loop.
    static std::string ChannelStates() {
        // The channels stand in the order of AudioManager::Channel, separated by spaces. "C~ hit -
        // A~ -" means that C loops on the first, "hit" plays once on the second, and A loops on
        // the fourth. A clip's name is read only while its channel plays.
        std::string state;
        for (int i = 0; i < AudioManager::kChannelCount; ++i) {
            const SoundChannel& channel = AudioManager::Instance().GetChannel(static_cast<AudioManager::Channel>(i));
            if (i) state += ' ';
            state += channel.IsPlaying() ? channel.Clip()->name + (channel.IsLooping() ? "~" : "") : "-";
        }
        return state;
    }

    // Initialized when the fixture is built, so it holds the roots from before SetUp replaces
    // them.
    const std::vector<std::string> roots_ = Resources::Roots();
    TempFolder folder_;
    LogCapture log_;
};

TEST_F(Sound, EachChannelPlaysTheExpectedClip) {
    auto& audio = AudioManager::Instance();
    const auto volume = [&] { return audio.GetChannel(AudioManager::kMusic).Volume(); };
    // The rows are steps of one session: each state follows from all calls before it, so a row
    // can't be moved or removed alone. ResumeLastBgm, for example, depends on the tracks played so
    // far. After A, B and C it goes back to B, and the next call returns to C.
    const struct {
        std::function<void()> call;
        const char* state;
    } rows[] = {
        {[&] { audio.PlayBgm("A"); }, "A~ - - - -"},
        {[&] { audio.PlayBgm("A"); }, "A~ - - - -"},
        {[&] { audio.PlayBgm("B", false); }, "B - - - -"},
        {[&] { audio.PlayBgm("C"); }, "C~ - - - -"},
        {[&] { audio.ResumeLastBgm(); }, "B~ - - - -"},
        {[&] { audio.ResumeLastBgm(); }, "C~ - - - -"},
        {[&] { audio.StopBgm(); }, "- - - - -"},
        {[&] { audio.PlayBgm("C"); }, "C~ - - - -"},
        {[&] { audio.ResumeLastBgm(); }, "C~ - - - -"},  // C is twice in the list of played tracks
        {[&] { audio.PlayBgmMixing("A", 0.25f, true); }, "C~ - - A~ -"},
        {[&] { audio.PlaySound("hit"); }, "C~ hit - A~ -"},
        {[&] { audio.PlaySound("cheer", true, 2); }, "C~ cheer~ - A~ -"},
        {[&] { audio.PlaySoundMixing("hit"); }, "C~ cheer~ hit A~ -"},
        {[&] { audio.PlayWindSound("dafeng"); }, "C~ cheer~ hit A~ dafeng~"},
        {[&] { Scene::RunFrame(1.5); }, "C~ cheer~ - A~ dafeng~"},
        {[&] { audio.PlaySoundMixing("cheer"); }, "C~ cheer~ cheer A~ dafeng~"},
        {[&] { audio.StopSound("cheer"); }, "C~ - - A~ dafeng~"},
        {[&] { audio.PlaySound("cheer", true); }, "C~ cheer~ - A~ dafeng~"},
        {[&] { audio.SetSoundSet(false); }, "C~ cheer~ - A~ dafeng~"},
        {[&] { audio.StopSound("cheer"); }, "C~ cheer~ - A~ dafeng~"},  // sounds are off: no effect
        {[&] { audio.PlaySoundMixing("hit"); }, "C~ cheer~ - A~ dafeng~"},
        {[&] { audio.StopWindSound(); }, "C~ cheer~ - A~ -"},
        {[&] { audio.SetBgmSet(false); }, "- cheer~ - A~ -"},
        {[&] { audio.PlayBgm("B"); }, "- cheer~ - A~ -"},
        {[&] { audio.StopBgmMixing(); }, "- cheer~ - - -"},
        {[&] { audio.PlayBgmMixing("B", 0.5f, true); }, "- cheer~ - - -"},
        {[&] { audio.SetBgmSet(true); }, "MainBgm~ cheer~ - - -"},
    };
    int number = 0;
    for (const auto& row : rows) {
        row.call();
        EXPECT_EQ(ChannelStates(), row.state) << "row " << ++number;
        // Mixing A in lowers the music channel to the 0.25 passed to PlayBgmMixing, and stopping
        // it restores 1. The state text tells which applies: " A~" with a space before it means A
        // is on a later channel, while "A~ " at the start means it is the music itself. "C~ hit -
        // A~ -" therefore expects 0.25 and "A~ - - - -" expects 1.
        EXPECT_EQ(volume(),
                  std::string(row.state).find("A~ ") == 0 || std::string(row.state).find(" A~") == std::string::npos
                      ? 1
                      : 0.25f);
    }
    // Calls that are ignored because music or sounds are off must not be logged as errors.
    EXPECT_EQ(log_.TakeLines(), std::vector<std::string>());
}

TEST_F(Sound, SwitchesAreSavedAndMissingClipsAreLogged) {
    EXPECT_TRUE(AudioManager::Instance().BgmSet() && AudioManager::Instance().SoundSet());
    AudioManager::Instance().SetBgmSet(false);
    // Off is stored as -1. The default of 7 would show up if nothing had been saved.
    EXPECT_EQ(LocaleSaveUtil::LoadInt("BgmSet", 7), -1);
    // Removes the manager, so the next Instance() creates one that has to read the saved switches,
    // as after a restart.
    Scene::Clear();
    EXPECT_FALSE(AudioManager::Instance().BgmSet());
    EXPECT_TRUE(AudioManager::Instance().SoundSet());
    AudioManager::Instance().SetBgmSet(true);
    log_.TakeLines();

    AudioManager::Instance().PlaySound("hit");
    AudioManager::Instance().PlaySound("none");
    AudioManager::Instance().PlayBgm("none");
    EXPECT_EQ(ChannelStates(), "- hit - - -");
    // The two kinds of clip report a missing file differently. The missing sound leaves "hit"
    // playing, while the music channel is silent after the missing track.
    EXPECT_EQ(log_.TakeLines(), (std::vector<std::string>{"不存在的音效名:none",
                                                          "ResManager , Load , t == null , path is Audio/Music/none"}));

    // A second component destroys its own node and leaves the first in place.
    Node* const second = Node::Create("second");
    // The Ref turns false once the node is destroyed. The plain pointer `second` must not be used
    // after Add, which destroys the node.
    const Ref<Node> secondNode = second;
    second->Add<AudioManager>();
    EXPECT_FALSE(secondNode);
    EXPECT_EQ(ChannelStates(), "- hit - - -");
}
}  // namespace
