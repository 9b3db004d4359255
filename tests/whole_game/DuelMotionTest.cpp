// From the release of a stroke to the next turn, the player always has something to look at.
#include <SDL_image.h>
#include <gmock/gmock.h>

#include <cmath>
#include <memory>
#include <sstream>

#include "whole_game/Program.h"

namespace {
constexpr double kSecondsBetweenPictures = 0.25;
constexpr int kPictures = 34;

using Picture = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Picture Load(const std::string& file) {
    const Picture loaded(IMG_Load(file.c_str()), &SDL_FreeSurface);
    return {loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr, &SDL_FreeSurface};
}

int Changes(const SDL_Surface& a, const SDL_Surface& b) {
    int changes = 0;
    for (int y = 0; y < a.h; ++y) {
        const auto* const left = reinterpret_cast<const Uint32*>(static_cast<const char*>(a.pixels) + y * a.pitch);
        const auto* const right = reinterpret_cast<const Uint32*>(static_cast<const char*>(b.pixels) + y * b.pitch);
        for (int x = 0; x < a.w; ++x) changes += left[x] != right[x];
    }
    return changes;
}

// Steps until a player who needs no introduction stands on the tee.
const std::string kStepsToTee =
    "clock 2026-03-02T09:00:00Z\nseed 3\n" + kUnlockLeague + R"(expect log "InitVantorServices"
press LoadingUI.pvpEnterButton
wait LGMainUI
answer league played
answer league course 2004
answer league wind 0:0
run 1
press LGDailyRewardUI.claimBtn
run 0.5
press LGMainUI.lGMainMatchOSA[0].enterMainMatchButton
wait LGFightUI 30
run 2.5
)";

TEST(DuelMotion, ScreenKeepsMovingDuringStroke) {
    const TempFolder folder;
    std::ostringstream steps;
    steps << kStepsToTee;
    constexpr int kStrokes = 3;
    const char* const aims[kStrokes] = {"95", "0", "0"};
    for (int stroke = 0; stroke < kStrokes; ++stroke) {
        steps << "grab ShotControls.bigBallDragActionComponent\nmove " << aims[stroke] << " -170 0.3\nrun 0.5\nlift\n";
        for (int i = 0; i < kPictures; ++i) {
            steps << "picture " << folder / (std::to_string(stroke * 100 + i) + ".png") << "\nrun "
                  << kSecondsBetweenPictures << "\nread ShotTalk.myShotCountText\n";
        }
    }
    const ProgramResult ended = Program().Drive(steps.str());
    ASSERT_EQ(ended.code, 0) << ended.text;

    std::vector<std::string> counts;  // the stroke count shown after each picture
    const std::string read = "ShotTalk.myShotCountText: ";
    std::istringstream lines(ended.text);
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with(read)) counts.push_back(line.substr(read.size()));
    }
    ASSERT_EQ(counts.size(), std::size_t{kStrokes * kPictures}) << ended.text;
    for (int stroke = 0; stroke < kStrokes; ++stroke) {
        SCOPED_TRACE("stroke " + std::to_string(stroke + 1));
        const auto begin = counts.begin() + stroke * kPictures, end = begin + kPictures;
        const auto pictures = static_cast<int>(std::find(begin, end, std::to_string(stroke + 1)) - begin);
        EXPECT_GE(pictures * kSecondsBetweenPictures, 3);
        EXPECT_LE(pictures * kSecondsBetweenPictures, 8);
        Picture before = Load(folder / (std::to_string(stroke * 100) + ".png"));
        ASSERT_TRUE(before);
        int still = 0;
        for (int i = 1; i < pictures; ++i) {
            Picture now = Load(folder / (std::to_string(stroke * 100 + i) + ".png"));
            ASSERT_TRUE(now);
            constexpr int kMinVisiblePixels = 400;  // of 921,600 pixels
            still = Changes(*before, *now) < kMinVisiblePixels ? still + 1 : 0;
            EXPECT_LT(still * kSecondsBetweenPictures, 0.5)
                << "still since " << (i - still) * kSecondsBetweenPictures << " s";
            before = std::move(now);
        }
    }
}
}  // namespace
