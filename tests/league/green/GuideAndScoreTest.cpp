/*
 * Checks two small parts of the green challenge without a screen or a server: the count of putter
 * guides, which must survive lost replies, and the packing of scores and choice of rewards.
 */
#include <gmock/gmock.h>

#include "league/green/GreenChallengeGuideState.h"
#include "league/green/GreenScore.h"

TEST(GreenGuide, IsUsedUpOnlyOnceWhenReplyIsLost) {
    GreenChallengeGuideState guide(3, 1);
    EXPECT_EQ(guide.Remaining(), 2);
    EXPECT_TRUE(guide.TryActivate());
    EXPECT_FALSE(guide.TryActivate());
    EXPECT_EQ(guide.Remaining(), 1);
    guide.Synchronize(0, 1);  // nothing was sent yet
    EXPECT_TRUE(guide.IsActive());
    EXPECT_EQ(guide.Remaining(), 1);

    const struct {
        const char* name;
        int strokes, uses;
        bool active;
    } rows[] = {{"the server never got it", 0, 1, true}, {"only the reply was lost", 1, 2, false}};
    // Both rows use the same guide in this order: the first leaves it active, and the second needs
    // that to see it used up.
    for (const auto& row : rows) {
        guide.Submitted(0, 1);
        guide.Synchronize(row.strokes, row.uses);
        EXPECT_EQ(guide.IsActive(), row.active) << row.name;
        EXPECT_EQ(guide.Remaining(), 1) << row.name;
    }
    EXPECT_TRUE(guide.TryActivate());
    guide.CompleteStroke();
    EXPECT_FALSE(guide.TryActivate());
    // A plain difference would be -2 - -5 = 3 guides, so negative counts have to be cut off first.
    EXPECT_EQ(GreenChallengeGuideState(-2, -5).Remaining(), 0);
}

TEST(GreenScore, DecodesScoresAndPicksSeasonReward) {
    using namespace GreenScore;
    // A record is the negated sum of the first number times 1e9 and the second. Fractions are
    // dropped; zero, positive, huge and NaN records give an empty score.
    const std::pair<double, Score> records[] = {
        {-3'000'000'045.0, {3, 45}}, {-3'000'000'045.7, {3, 45}}, {0, {}}, {12, {}}, {-1e300, {}}, {std::nan(""), {}}};
    for (const auto& [record, score] : records) EXPECT_EQ(DecodeScore(record), score) << record;
    EXPECT_EQ(DecodeScore(EncodeScore({1, 17})), (Score{1, 17}));
    EXPECT_EQ(FormatTime(-5), "00:00");
    EXPECT_EQ(FormatTime(6005), "100:05");

    ConfPvPGreenReward row;
    row.Reward = "1:1:5";
    row.RewardPool = " ";
    EXPECT_EQ(GetRewardString(row, 7), "1:1:5");
    row.RewardPool = "a;b;c";
    EXPECT_EQ(GetRewardString(row, 7) + GetRewardString(row, -1), "bc");
}
