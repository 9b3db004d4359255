// The screens of the nations cup: who leads, holes that were not played, and what follows.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/pro/screens/NBattleHolesGradeUI.h"
#include "career/pro/screens/NScheduleResultUI.h"
#include "career/pro/screens/ProScreens.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
// Tests build the data of a screen by hand, open it and read the texts and icons. The request for
// the next screen is only counted, so pressing the next button ends at the screen under test.
class NationsCupScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterProScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
        log.TakeLines();
    }
    // Makes the four golfers of a pairs match and marks one as the player's. The index runs from 0
    // to 3; at() throws for anything else.
    static NationsCupGolfers MakeGolfers(int myIndex) {
        NationsCupGolfers golfers{{{"A"}, {"B"}, {"C"}, {"D"}}};
        golfers.at(static_cast<std::size_t>(myIndex)).IsMine = true;
        return golfers;
    }
    int nextPageCount_ = 0;
};

TEST_F(NationsCupScreens, PlayersMatchIsShownHoleByHole) {
    auto match = std::make_shared<VONBattleHolesGradeData>();
    match->countrys = {ConfCountryEnum::INT, ConfCountryEnum::US};
    // The first hole was played and has a lead of -2, with scores for the last two golfers only.
    // The second was not played and has no scores.
    match->HoleDatas = {
        std::make_shared<NBattleHoleGradeData>(
            NBattleHoleGradeData{MakeGolfers(3), 4, 406, true, -2, {{{}, {}, 3, 3}}}),
        std::make_shared<NBattleHoleGradeData>(NBattleHoleGradeData{MakeGolfers(3), 4, 406, false, 0, {}})};
    const auto& screen = Open<NBattleHolesGradeUI>(match);
    EXPECT_EQ(screen.sides->blueNationName->text.Get(), "INT");
    // The dots stay hidden while there is no free experience to spend. They are checked again
    // after 100 points are added and the screen is reopened.
    EXPECT_FALSE(IsActive(screen.expDotsItem));
    const NBattleHoleGradeItem& playedHole = *screen.nBattleHoleGradeOSA->FindViewsHolder(0)->Item();
    // A negative lead belongs to the red side. The text shows its size without the sign, so -2
    // reads "2UP".
    EXPECT_TRUE(playedHole.upNumItem->redWin->IsActive());
    EXPECT_EQ(playedHole.upNumItem->countText->text.Get(), "2UP");
    // A golfer without a score gets dashes, not a zero.
    EXPECT_EQ(playedHole.grossItems[1]->num->text.Get(), "--");
    EXPECT_EQ(playedHole.grossItems[2]->num->text.Get(), "3");
    // Bold type marks the player's own golfer, who has index 3 here.
    EXPECT_TRUE(playedHole.players->playerNames[3]->bold);
    EXPECT_FALSE(playedHole.players->playerNames[0]->bold);
    const NBattleHoleGradeItem& unplayedHole = *screen.nBattleHoleGradeOSA->FindViewsHolder(1)->Item();
    EXPECT_TRUE(unplayedHole.notUseHoleImage->IsActive());
    // A lead of 0 would otherwise look like a tied hole, so the item is hidden when the hole was
    // not played.
    EXPECT_FALSE(IsActive(unplayedHole.upNumItem));

    FastLink::RoleData().freeExp = 100;
    Open<NBattleHolesGradeUI>(match);
    EXPECT_TRUE(IsActive(screen.expDotsItem));
    screen.nextBtn->onClick.Raise();
    EXPECT_EQ(nextPageCount_, 1);
    // The button both asks for the next screen and closes this one.
    EXPECT_FALSE(IsActive(&screen));
}

TEST_F(NationsCupScreens, ResultListShowsTheWinnerOfEachMatch) {
    auto data = std::make_shared<VONScheduleResultData>();
    data->countryPoints = {6.5, 5.5};
    // Each row holds the lead, the holes left, and the expected text and icons. A lead of 3 with 2
    // holes left reads "3&2"; with none left only the lead is shown, as in "1UP". A positive lead
    // is blue's, a negative one red's, and a tie shows both icons.
    const std::tuple<int, int, const char*, bool, bool> matches[] = {
        {3, 2, "3&2", true, false}, {-1, 0, "1UP", false, true}, {0, 0, "TIED", true, true}};
    for (const auto& [lead, remainingHoles, text, hasBlueIcon, hasRedIcon] : matches) {
        data->ScheduleResultDatas.push_back(
            std::make_shared<NScheduleResultData>(NScheduleResultData{MakeGolfers(0), lead, remainingHoles}));
    }
    const auto& screen = Open<NScheduleResultUI>(data);
    EXPECT_EQ(screen.bluePoint->text.Get(), "6.5");
    // The list keeps the order in which the results were added, so row i belongs to match i.
    for (int i = 0; const auto& [lead, remainingHoles, text, hasBlueIcon, hasRedIcon] : matches) {
        const NScheduleResultItem& row = *screen.nScheduleResultOSA->FindViewsHolder(i++)->Item();
        EXPECT_EQ(row.pointResult->text.Get(), text);
        EXPECT_EQ(IsActive(row.blueWinOrLoseIcon), hasBlueIcon);
        EXPECT_EQ(IsActive(row.redWinOrLoseIcon), hasRedIcon);
    }
}
}  // namespace
