// Duels of two golfers: the badges and the strip of holes.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/BattleTeamRecordUI.h"
#include "career/competitions/screens/BattleTeamResultUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/sim/Entrants.h"

namespace {
// Opens the list of duels and the record of a single duel with scores from MakeDuel, then reads
// the widgets back as short strings.
class TeamDuels : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        // Counting replaces the callback's own action, so a click on nextBtn can be checked by the
        // number of calls.
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    // `blueMargins`: strokes by which blue wins each hole. The remaining holes are level.
    static std::shared_ptr<BattleTeamPlayerResultData> MakeDuel(std::vector<int> blueMargins, bool isMine = false) {
        // Holes that aren't given become 0, so {1, 1, 1} means three holes won by blue and fifteen
        // level ones. Entries after the 18th would be cut off.
        blueMargins.resize(18);
        PlayerData blue = MakePlayer(isMine ? FastLink::RoleId() : 100001, 300046, 0),
                   red = MakePlayer(100002, 300074, 0);
        // Strokes are relative to par here. Blue stays at 0 and red gets the margin: with par 4, a
        // margin of -1 gives red 3 strokes against blue's 4, so red wins that hole.
        red.holeStrokes = blueMargins;
        blue.holeStrokes.assign(18, 0);
        return std::make_shared<BattleTeamPlayerResultData>(std::vector<int>(18, 4), blue, red);
    }
    // The figures on a badge are pictures, so they are read from the sprite's name: the part after
    // the last '/', or the whole name if it has none, because npos + 1 is 0. The side that lost
    // has no active node, which gives "".
    static std::string BadgeText(const PointInfoItem& badge) {
        const auto numberOf = [](const Image* image) {
            const std::string name = image->sprite.Get()->name;
            return name.substr(name.rfind('/') + 1);
        };
        return badge.tied->IsActive()      ? "TIED"
               : badge.upNode->IsActive()  ? numberOf(badge.upLeft) + " UP"
               : badge.andNode->IsActive() ? numberOf(badge.andLeft) + " & " + numberOf(badge.andRight)
                                           : "";
    }
    // Joins both sides into one string, so that a case also proves that the other side shows
    // nothing: "3up|" is a lead of blue, "|" a level or unplayed hole.
    static std::string LeadTexts(const HoleUpItem& cell) {
        return cell.blueUp->text.Get() + "|" + cell.redUp->text.Get();
    }
    int nextPageCount_ = 0;
};

TEST_F(TeamDuels, ResultBadgesMatchTheHoleScores) {
    struct Case {
        std::vector<int> blueMargins;
        const char *blue, *red, *hole7, *hole18;
    };
    // A duel ends as soon as the lead is larger than the number of holes left. Three wins and then
    // level holes: after hole 16 the lead is 3 with 2 to play, hence "3 & 2". Ten wins in a row:
    // after hole 9 it is 9 with 9 left, which is still open, and after hole 10 it is 10 with 8
    // left, hence "10 & 8".
    const std::vector<Case> cases = {
        {{1, 1, 1}, "3 & 2", "", "3up|", "|"},
        {{-1}, "", "1 UP", "|1up", "|1up"},
        {{}, "TIED", "TIED", "|", "|"},
        {{1, 1, 1, 1, 1, 1, 1}, "7 & 6", "", "7up|", "|"},
        {{-1, -1, -1, -1, -1, -1, -1}, "", "7 & 6", "|7up", "|"},
        {{1, 1, 1, 1, 1, 1, 1, 1, 1, 1}, "10 & 8", "", "7up|", "|"},
    };
    auto data = std::make_shared<VOBattleTeamResultData>();
    data->BlueTeamId = data->RedTeamId = 300046;
    for (const Case& c : cases) {
        data->PlayerDatas = {MakeDuel(c.blueMargins)};
        auto& screen = Open<BattleTeamResultUI>(data);
        Run(2);
        const auto& row = *screen.battleTeamPlayerOSA->FindViewsHolder(0)->Item();
        EXPECT_EQ(BadgeText(*row.sides->bluePointInfo), c.blue);
        EXPECT_EQ(BadgeText(*row.sides->redPointInfo), c.red);
        EXPECT_EQ(LeadTexts(*row.holesInfo[6]), c.hole7);
        EXPECT_EQ(LeadTexts(*row.holesInfo[17]), c.hole18);
        // An '&' in either expected badge means that the duel ended before the 18th hole, which
        // must then be marked as unplayed.
        const bool isDecidedEarly = (std::string(c.blue) + c.red).find('&') != std::string::npos;
        EXPECT_EQ(row.holesInfo[17]->unplayed->IsActive(), isDecidedEarly);
        ui().HidePanel<BattleTeamResultUI>();
    }
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
}

TEST_F(TeamDuels, ListOpensOnThePlayersDuel) {
    const auto data = std::make_shared<VOBattleTeamResultData>();
    data->BlueTeamId = data->RedTeamId = 300046;
    data->BlueTeamPoint = 2.5f;
    data->RedTeamPoint = 1.5f;
    // The golfer's own duel is the fourth of five. The list has to scroll there by itself, or
    // FindViewsHolder(3) may find no row.
    for (int i = 0; i < 5; ++i) data->PlayerDatas.push_back(MakeDuel({0, 1, -1, 1}, i == 3));
    auto& screen = Open<BattleTeamResultUI>(data);
    Run(2);
    EXPECT_EQ(screen.pointText->text.Get(), "2.5 -- 1.5");
    EXPECT_FALSE(IsActive(screen.expDotsItem));
    const auto* myDuel = screen.battleTeamPlayerOSA->FindViewsHolder(3);
    ASSERT_TRUE(myDuel);
    EXPECT_EQ(myDuel->Item()->battleIndex->text.Get(), "Match 4");
    EXPECT_EQ(myDuel->Item()->sides->bluePlayerName->text.Get(), "Ann");

    myDuel->Item()->recordBtn->Click();
    Run(0.5);
    auto& record = *ui().GetPanel<BattleTeamRecordUI>();
    // Index 2 is the third hole, with a margin of -1: red needs 4 - 1 = 3 strokes and wins it.
    // Blue won the hole before, so the duel is level again and `halved` is shown.
    const auto& hole = *record.blueRedResultOSA->FindViewsHolder(2)->Item();
    EXPECT_TRUE(hole.holeRedWinImage->IsActive());
    EXPECT_EQ(hole.redGrossItem->num->text.Get(), "3");
    EXPECT_TRUE(hole.upNumItem->halved->IsActive());
    // Leaves the strip at its end before another duel is opened. The same panel is used for both,
    // so a position kept from the first duel would show up below.
    record.blueRedResultOSA->JumpTo(17);
    record.closeBtn->Click();
    screen.battleTeamPlayerOSA->FindViewsHolder(4)->Item()->recordBtn->Click();
    Run(0.5);
    EXPECT_TRUE(record.blueRedResultOSA->FindViewsHolder(0)) << "each duel is shown from its first hole";
    record.closeBtn->Click();
    EXPECT_TRUE(IsActive(&screen) && !IsActive(&record));
    screen.nextBtn->Click();
    EXPECT_EQ(nextPageCount_, 1);
}
}  // namespace
