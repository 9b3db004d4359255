/*
 * Checks the texts and sounds that comment on strokes. The fixture replaces the message table with
 * five rows and builds stroke lists, so an expected text can be traced to its row; other tests
 * load the translations they need and check time-outs, play-off tips and voices.
 */
#include "league/play/Commentary.h"

#include <gmock/gmock.h>

#include "career/SmallTables.h"
#include "core/i18nManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpMatches.h"
#include "league/play/TestHole.h"

using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
class Commentary : public TestHole {
protected:
    static void SetUpTestSuite() {
        TestHole::SetUpTestSuite();
        SetTable<ConfPvpFightMessage1v1>(
            "Id,SpecialConditon,StartGroundType,EndGroundType,TextList\n"
            "1,,,1|0,any {yards}\n2,,!-1,2,later\n3,,-1,2,first|early\n4,,,99,in\n5,HOLE_IN_ONE,,99,ace\n");
    }
    std::string MessageFor(std::initializer_list<Ground> ends, int index) {
        HoleReport::Strikes strikes;
        for (const Ground end : ends) AddStrike(strikes, {400'000, 517'120, end});  // 91.44 m short of the hole
        return GetMessageText(map, strikes, index);
    }
};
}  // namespace

TEST_F(Commentary, UsesLastMatchingTableRow) {
    using enum ConfPvpGroundTypeEnum;
    EXPECT_EQ(MessageFor({FAIRWAY}, 0), "any 100.0");
    // Row 3 wants start -1, which fits a first stroke, and offers two texts split at the bar.
    // After a fairway stroke, row 2 with start !-1 applies instead.
    EXPECT_THAT(MessageFor({GREEN}, 0), AnyOf("first", "early"));
    EXPECT_EQ(MessageFor({FAIRWAY, GREEN}, 1), "later");
    // Rows 4 and 5 both accept ground 99 and the later one wins; after an earlier stroke the
    // hole-in-one condition fails, which leaves row 4.
    EXPECT_EQ(MessageFor({HOLE}, 0), "ace");
    EXPECT_EQ(MessageFor({GREEN, HOLE}, 1), "in");
    // Drops earlier log lines, because ElementsAre below accepts exactly two: one for sand, which
    // no row lists, and one for index 1 in a one-stroke list.
    log.TakeLines();
    EXPECT_EQ(MessageFor({SAND}, 0), "");
    EXPECT_EQ(MessageFor({SAND}, 1), "");
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("text = ''"), HasSubstr("index >= strikeDatas.Count")));
}

TEST_F(Commentary, VisibleTextIsNotRepeated) {
    // With two texts in row 3, a plain random pick would pass five rounds only once in 32 runs.
    for (int i = 0; i < 5; ++i) EXPECT_NE(MessageFor({Ground::GREEN}, 0), MessageFor({Ground::GREEN}, 0));
}

TEST_F(Commentary, TimeOutGetsTimeLimitText) {
    i18nManager::_LoadTxt("en", "cs_lg_fight_time_limit_text_tip=late");
    HoleReport::Strikes strikes;
    AddStrike(strikes, {0, 0, Ground::FAIRWAY}).set_error(proto::StrikeData::TIMEOUT);
    EXPECT_EQ(GetMessageText(map, strikes, 0), "late");
    strikes[0].set_v(0);
    strikes[0].clear_error();
    EXPECT_EQ(GetCommentOnLastStrike(map, strikes), "late");
}

TEST_F(Commentary, PlayoffTextsShowYards) {
    i18nManager::_LoadTxt("en",
                          "cs_lg_extra_distance_yards={0} yards\ncs_lg_fight_enemy_win_extra_tip=lost to {0}\n"
                          "cs_lg_fight_enemy_win_normal_tip=lost\ncs_lg_fight_self_win_tip=won");
    HoleReport::Strikes strikes;
    const auto& strike = AddStrike(strikes, {400'000, 517'120, Ground::FAIRWAY});
    EXPECT_EQ(FormatDistanceToHole(map, strike), "100.0 yards");
    // The tip takes the bare number, 91.44 m / 0.9144 = 100.0, not the text with the unit.
    EXPECT_EQ(GetMatchEndTip(map, false, &strike), "lost to 100.0");
    EXPECT_EQ(GetMatchEndTip(map, false, nullptr), "lost");
    EXPECT_EQ(GetMatchEndTip(map, true, &strike), "won");
}

TEST_F(Commentary, AnnouncementDependsOnStrokes) {
    using enum ConfPvpGroundTypeEnum;
    // The voice follows from the score if the next putt drops: one stroke at par 3 would make 2, a
    // birdie. Above par, the ground before the green decides, and a ball already on the green gets
    // no voice.
    const struct {
        std::vector<Ground> ends;
        int par;
        const char* voice;
    } greens[] = {{{GREEN}, 3, "pvp_birdie_try"},
                  {{GREEN}, 4, "pvp_eagle_chance"},
                  {{GREEN}, 6, "pvp_albatrosses_chance"},
                  {{FAIRWAY, GREEN}, 3, "pvp_for_par"},
                  {{SAND, FAIRWAY, GREEN}, 3, "pvp_nice_approach"},
                  {{FAIRWAY, SAND, GREEN}, 3, "pvp_on_the_green"},
                  {{SAND, GREEN, GREEN}, 3, ""}};
    for (const auto& green : greens) {
        HoleReport::Strikes strikes;
        for (const Ground end : green.ends) AddStrike(strikes, {0, 0, end});
        EXPECT_STREQ(GetGreenAnnouncementSound(strikes, green.par), green.voice);
    }
    const std::pair<int, const char*> shots[] = {{98'400'000, "pvp_nice_shot"},
                                                 {98'600'000, "pvp_perfect_shot"},
                                                 {109'400'000, "pvp_nice_shot"},
                                                 {110'000'000, ""},
                                                 {90'000'000, ""}};
    for (const auto& [strength, voice] : shots) EXPECT_STREQ(GetShotAnnouncementSound(strength), voice) << strength;
}
