// The screens of the nations cup: who leads, holes that were not played, and what follows.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/pro/screens/NBattleHolesGradeUI.h"
#include "career/pro/screens/NScheduleResultUI.h"
#include "career/pro/screens/ProScreens.h"
#include "career/progression/screens/ProgressionScreens.h"

namespace {
class NationsCupScreens : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterProgressionScreens();
        RegisterCompetitionScreens();
        RegisterProScreens();
        ICheckNextPop::Continue() = [this] { ++left_; };
        log.Take();
    }
    static CupGolfers Golfers(int mine) {
        CupGolfers golfers{{{"A"}, {"B"}, {"C"}, {"D"}}};
        golfers.at(static_cast<std::size_t>(mine)).IsMine = true;
        return golfers;
    }
    int left_ = 0;
};

TEST_F(NationsCupScreens, PlayersMatchIsShownHoleByHole) {
    auto match = std::make_shared<VONBattleHolesGradeData>();
    match->countrys = {ConfCountryEnum::INT, ConfCountryEnum::US};
    match->HoleDatas = {
        std::make_shared<NBattleHoleGradeData>(NBattleHoleGradeData{Golfers(3), 4, 406, true, -2, {{{}, {}, 3, 3}}}),
        std::make_shared<NBattleHoleGradeData>(NBattleHoleGradeData{Golfers(3), 4, 406, false, 0, {}})};
    const auto& screen = Open<NBattleHolesGradeUI>(match);
    EXPECT_EQ(screen.sides->blueNationName->text.Get(), "INT");
    EXPECT_FALSE(Shown(screen.expDotsItem));
    const NBattleHoleGradeItem& played = *screen.nBattleHoleGradeOSA->HolderOf(0)->Item();
    EXPECT_TRUE(played.upNumItem->redWin->Active());
    EXPECT_EQ(played.upNumItem->countText->text.Get(), "2UP");
    EXPECT_EQ(played.grossItems[1]->num->text.Get(), "--");
    EXPECT_EQ(played.grossItems[2]->num->text.Get(), "3");
    EXPECT_TRUE(played.players->playerNames[3]->bold);
    EXPECT_FALSE(played.players->playerNames[0]->bold);
    const NBattleHoleGradeItem& spared = *screen.nBattleHoleGradeOSA->HolderOf(1)->Item();
    EXPECT_TRUE(spared.notUseHoleImage->Active());
    EXPECT_FALSE(Shown(spared.upNumItem));

    FastLink::RoleData().freeExp = 100;
    Open<NBattleHolesGradeUI>(match);
    EXPECT_TRUE(Shown(screen.expDotsItem));
    screen.nextBtn->onClick.Raise();
    EXPECT_EQ(left_, 1);
    EXPECT_FALSE(Shown(&screen));
}

TEST_F(NationsCupScreens, ResultListShowsTheWinnerOfEachMatch) {
    auto data = std::make_shared<VONScheduleResultData>();
    data->countryPoints = {6.5, 5.5};
    const std::tuple<int, int, const char*, bool, bool> matches[] = {
        {3, 2, "3&2", true, false}, {-1, 0, "1UP", false, true}, {0, 0, "TIED", true, true}};
    for (const auto& [lead, left, text, blue, red] : matches) {
        data->ScheduleResultDatas.push_back(
            std::make_shared<NScheduleResultData>(NScheduleResultData{Golfers(0), lead, left}));
    }
    const auto& screen = Open<NScheduleResultUI>(data);
    EXPECT_EQ(screen.bluePoint->text.Get(), "6.5");
    for (int i = 0; const auto& [lead, left, text, blue, red] : matches) {
        const NScheduleResultItem& row = *screen.nScheduleResultOSA->HolderOf(i++)->Item();
        EXPECT_EQ(row.pointResult->text.Get(), text);
        EXPECT_EQ(Shown(row.blueWinOrLoseIcon), blue);
        EXPECT_EQ(Shown(row.redWinOrLoseIcon), red);
    }
}
}  // namespace
