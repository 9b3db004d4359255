// From the release of a stroke to the next turn, the player always has something to look at.
#include <SDL_image.h>
#include <gmock/gmock.h>

#include <cmath>
#include <memory>
#include <sstream>

#include "whole_game/Program.h"

namespace {
constexpr double kSecondsBetweenPictures = 0.25;
// Together 8.5 seconds for each stroke, just over the 8 that a stroke may last, so one that takes
// too long is noticed.
constexpr int kPicturesPerStroke = 34;

using Picture = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Gives a null picture if the file cannot be loaded or converted, which callers have to check. The
// conversion makes each pixel one 32-bit value, whatever the format of the file, as
// CountChangedPixels needs.
Picture LoadPixels(const std::string& file) {
    const Picture loaded(IMG_Load(file.c_str()), &SDL_FreeSurface);
    return {loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr, &SDL_FreeSurface};
}

// Both pictures must have the same size and 32 bits per pixel, since the size of the first sets
// the range for both.
int CountChangedPixels(const SDL_Surface& a, const SDL_Surface& b) {
    int changes = 0;
    for (int y = 0; y < a.h; ++y) {
        // The pitch is the length of a row in bytes and may include padding, so the row is found
        // with a byte pointer before it is read as pixels.
        const auto* const left = reinterpret_cast<const Uint32*>(static_cast<const char*>(a.pixels) + y * a.pitch);
        const auto* const right = reinterpret_cast<const Uint32*>(static_cast<const char*>(b.pixels) + y * b.pitch);
        for (int x = 0; x < a.w; ++x) changes += left[x] != right[x];
    }
    return changes;
}

// Steps until a player who needs no introduction stands on the tee.
const std::string kStepsToTee =
    "clock 2026-03-02T09:00:00Z\nseed 3\n" + kUnlockLeagueSteps + R"(expect log "InitVantorServices"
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
    // How far each stroke is dragged sideways: the first one goes to the side, the others
    // straight.
    const char* const horizontalDrags[kStrokes] = {"95", "0", "0"};
    for (int stroke = 0; stroke < kStrokes; ++stroke) {
        steps << "grab ShotControls.bigBallDragActionComponent\nmove " << horizontalDrags[stroke]
              << " -170 0.3\nrun 0.5\nlift\n";
        // Pictures start right after the release. Each is followed by a quarter of a second and
        // then a reading of the stroke count, so reading i tells the state just after picture i.
        for (int i = 0; i < kPicturesPerStroke; ++i) {
            // Files are numbered 0 to 33, 100 to 133 and 200 to 233, so the strokes do not
            // overwrite each other.
            steps << "picture " << folder / (std::to_string(stroke * 100 + i) + ".png") << "\nrun "
                  << kSecondsBetweenPictures << "\nread ShotTalk.myShotCountText\n";
        }
    }
    const ProgramResult result = Program().Drive(steps.str());
    ASSERT_EQ(result.exitCode, 0) << result.output;

    std::vector<std::string> strokeCounts;  // the stroke count shown after each picture
    const std::string countPrefix = "ShotTalk.myShotCountText: ";
    std::istringstream lines(result.output);
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with(countPrefix)) strokeCounts.push_back(line.substr(countPrefix.size()));
    }
    // Three strokes with 34 readings make 102. With one missing, the slices below would mix
    // readings of different strokes.
    ASSERT_EQ(strokeCounts.size(), std::size_t{kStrokes * kPicturesPerStroke}) << result.output;
    for (int stroke = 0; stroke < kStrokes; ++stroke) {
        SCOPED_TRACE("stroke " + std::to_string(stroke + 1));
        const auto begin = strokeCounts.begin() + stroke * kPicturesPerStroke, end = begin + kPicturesPerStroke;
        // The stroke lasts until the count first shows its number. If that happens at reading 20,
        // it took 5 seconds. If the count never changes, the result is 34 pictures or 8.5 seconds,
        // which breaks the upper limit below.
        const auto pictures = static_cast<int>(std::find(begin, end, std::to_string(stroke + 1)) - begin);
        EXPECT_GE(pictures * kSecondsBetweenPictures, 3);
        EXPECT_LE(pictures * kSecondsBetweenPictures, 8);
        Picture previous = LoadPixels(folder / (std::to_string(stroke * 100) + ".png"));
        ASSERT_TRUE(previous);
        int unchangedPictures = 0;
        for (int i = 1; i < pictures; ++i) {
            Picture current = LoadPixels(folder / (std::to_string(stroke * 100 + i) + ".png"));
            ASSERT_TRUE(current);
            constexpr int kMinVisiblePixels = 400;  // of 921,600 pixels
            // Counts the unchanged pictures in a row and starts again at 0 after a visible change.
            // One of them means 0.25 seconds and passes, while two reach 0.5 and fail.
            unchangedPictures = CountChangedPixels(*previous, *current) < kMinVisiblePixels ? unchangedPictures + 1 : 0;
            EXPECT_LT(unchangedPictures * kSecondsBetweenPictures, 0.5)
                << "still since " << (i - unchangedPictures) * kSecondsBetweenPictures << " s";
            previous = std::move(current);
        }
    }
}
}  // namespace
