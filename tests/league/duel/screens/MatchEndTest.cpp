/*
 * Checks the text that the result of a match shows next to each player. MakeMatch builds the
 * protocol data with the strokes of both sides, LGMatchEndData finds out which role is the
 * player's, and StrokesOrDistanceText turns one role into text. After a play-off this is a
 * distance and needs a map; otherwise it is the number of strokes. The texts are loaded first, so
 * the expected strings do not depend on the real translations.
 */
#include "core/i18nManager.h"
#include "data/conf/ConfPvpEnums.h"
#include "gtest/gtest.h"
#include "league/duel/screens/LGMatchEndData.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;
constexpr int kMyUid = 7, kOpponentUid = 8;

void AddStrike(proto::ReportData* report, Ground ground) { report->add_strikes()->set_m(static_cast<int>(ground)); }

// A match with this many strokes on each side. `isMyBallHoled` and `isOpponentsBallHoled`: whether the last one went
// into the hole.
LGMatchEndData MakeMatch(int myStrokes, bool isMyBallHoled, int opponentStrokes, bool isOpponentsBallHoled) {
    proto::Match1V1GameInfoData game;
    game.mutable_role1()->set_uid(kOpponentUid);  // the player may be role1 or role2
    game.mutable_role2()->set_uid(kMyUid);
    // Only the last stroke can be in the hole: four strokes with a holed ball become three on the
    // green and one in the hole.
    for (int i = 1; i <= opponentStrokes; ++i)
        AddStrike(game.mutable_report1(), i == opponentStrokes && isOpponentsBallHoled ? Ground::HOLE : Ground::GREEN);
    for (int i = 1; i <= myStrokes; ++i)
        AddStrike(game.mutable_report2(), i == myStrokes && isMyBallHoled ? Ground::HOLE : Ground::GREEN);
    return {game, {}, kMyUid, false};
}
}  // namespace

TEST(MatchEnd, ResultShowsStrokesAndWhoHoledOutInATie) {
    i18nManager::_LoadTxt("en", "cs_lg_match_end_item_strikes_text_prefab=Strokes {0}\ncs_lg_match_end_holed=(in)");
    // The mark for a holed ball appears only if the strokes are equal and just one side holed out.
    // With 4 against 5, both holed, there is none.
    const struct {
        int myStrokes;
        bool isMyBallHoled;
        int opponentStrokes;
        bool isOpponentsBallHoled;
        const char *myText, *opponentText;
    } cases[] = {
        {4, true, 5, true, "Strokes 4", "Strokes 5"},
        {4, true, 4, false, "Strokes 4(in)", "Strokes 4"},
        {3, false, 3, true, "Strokes 3", "Strokes 3(in)"},
        {0, false, 0, false, "Strokes 0", "Strokes 0"},  // nobody has played a stroke yet
    };
    for (const auto& [myStrokes, isMyBallHoled, opponentStrokes, isOpponentsBallHoled, myText, opponentText] : cases) {
        const LGMatchEndData data = MakeMatch(myStrokes, isMyBallHoled, opponentStrokes, isOpponentsBallHoled);
        EXPECT_EQ(StrokesOrDistanceText(data.MyRole(), data, nullptr), myText);
        EXPECT_EQ(StrokesOrDistanceText(data.EnemyRole(), data, nullptr), opponentText);
    }
}

TEST(MatchEnd, ResultShowsDistanceToHoleAfterPlayoff) {
    i18nManager::_LoadTxt("en", "cs_lg_extra_distance_yards={0} yards");
    MapInfo map;
    map.pixelPerMeter = 4;
    map.holePos = {100, 100};  // metres
    proto::Match1V1GameInfoData game = MakeMatch(4, true, 4, true).MatchInfo;
    // Positions in the report are thousandths of a pixel: 440'000 is 440 pixels, which is 110 m at
    // 4 pixels per metre. The hole is at 100 m, and 10 m are 10.9 yards.
    game.mutable_report2()->mutable_playoff()->set_x(400'000);
    game.mutable_report2()->mutable_playoff()->set_y(440'000);  // ten metres away
    // Without a stroke in the play-off, the last one counts instead.
    auto* const lastStrike = game.mutable_report1()->mutable_strikes(3);
    lastStrike->set_x(420'000);
    lastStrike->set_y(400'000);
    // Created after the changes to `game`, so that it contains them.
    const LGMatchEndData playoff(game, {}, kMyUid, true);
    EXPECT_EQ(StrokesOrDistanceText(playoff.MyRole(), playoff, &map), "10.9 yards");
    EXPECT_EQ(StrokesOrDistanceText(playoff.EnemyRole(), playoff, &map), "5.5 yards");
    // Without a map the position of the hole is unknown, and the text stays empty.
    EXPECT_EQ(StrokesOrDistanceText(playoff.MyRole(), playoff, nullptr), "");
}
