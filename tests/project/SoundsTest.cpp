// The generated sounds: complete, all different, not too quiet, too loud or distorted, without silence at the start,
// and without a break where a loop begins again.
#include <gmock/gmock.h>

#include <cmath>
#include <cstdint>
#include <cstring>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Resources.h"

namespace {
std::vector<double> ReadLeftChannel(const std::string& path) {
    const std::string bytes = Files::Read(Resources::Find(path, ResourceKind::Sound)).value_or("");
    std::vector<double> left;
    for (std::size_t at = 44; at + 4 <= bytes.size(); at += 4) {
        std::int16_t value = 0;
        std::memcpy(&value, bytes.data() + at, sizeof value);
        left.push_back(value / 32768.0);
    }
    return left;
}

// The mean loudness (root mean square) of the loudest tenth of a second.
double MaxLoudness(const std::vector<double>& sound) {
    constexpr std::size_t kWindow = 4410;
    double sum = 0, loudest = 0;
    for (std::size_t i = 0; i < sound.size(); ++i) {
        sum += sound[i] * sound[i];
        if (i >= kWindow) sum -= sound[i - kWindow] * sound[i - kWindow];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / kWindow);
}

TEST(Sounds, AreDifferentAndAboutEquallyLoud) {
    const auto names = Resources::List("Audio/Sound", ResourceKind::Sound);
    EXPECT_EQ(names.size(), 68u);
    std::set<std::vector<double>> known;
    for (const auto& name : names) {
        const auto sound = ReadLeftChannel("Audio/Sound/" + name);
        SCOPED_TRACE(name);
        ASSERT_GT(sound.size(), 1000u);
        EXPECT_TRUE(known.insert(sound).second) << "is a copy of another";
        double peak = 0;
        for (const double value : sound) peak = std::max(peak, std::abs(value));
        EXPECT_LE(peak, 0.502);
        EXPECT_GT(MaxLoudness(sound), 0.05);
        EXPECT_LT(MaxLoudness(sound), 0.25);
        const auto firstAudible =
            std::find_if(sound.begin(), sound.end(), [&](double v) { return std::abs(v) > peak / 100; });
        EXPECT_LT(firstAudible - sound.begin(), 441) << "begins with silence";
    }
}

TEST(Sounds, LoopWithoutABreak) {
    EXPECT_THAT(Resources::List("Audio/Music", ResourceKind::Sound),
                testing::ElementsAre("AnnualReward", "ChristmasBGM", "MainBgm", "Nature"));
    for (const char* path : {"Audio/Music/MainBgm", "Audio/Music/AnnualReward", "Audio/Music/ChristmasBGM",
                             "Audio/Music/Nature", "Audio/Sound/zhongfeng", "Audio/Sound/dafeng"}) {
        const auto sound = ReadLeftChannel(path);
        ASSERT_GT(sound.size(), 5u * 44100) << path;
        // From the last sample to the first, the sound changes no more than between other samples near its beginning
        // and end.
        double maxChange = 0;
        for (std::size_t i = 1; i < 2000; ++i) {
            maxChange = std::max({maxChange, std::abs(sound[i] - sound[i - 1]),
                                  std::abs(sound[sound.size() - i] - sound[sound.size() - i - 1])});
        }
        EXPECT_LE(std::abs(sound.front() - sound.back()), maxChange) << path;
    }
}
}  // namespace
