// The pages behind the tabs show the career that was played, and agree with each other.
#include <numeric>
#include <sstream>

#include "career/competitions/screens/SeasonRankUI.h"
#include "career/console/Console.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/UserUI.h"
#include "core/RandUtil.h"
#include "engine/base/Files.h"
#include "whole_game/InProcessGame.h"

namespace {
class CareerPages : public InProcessGame {
protected:
    void SetUp() override {
        InProcessGame::SetUp();
        Files::SetFlushing(false);
        RandUtil::SeedAll(7);
    }
    void TearDown() override {
        Files::SetFlushing(true);
        InProcessGame::TearDown();
    }
    static void Play(const std::string& orders) {
        std::istringstream lines(orders);
        EXPECT_TRUE(Console([](const std::string&) {}).Run(lines, "career"));
    }
    template <class Page>
    static Page& OpenTab(Field<NavigationBtnItem> NavigationUI::* tab) {
        (Screens().GetPanel<NavigationUI>()->*tab)->selBtn->Click();
        Run(1);
        return *Screens().GetPanel<Page>();
    }
    static int Number(const Text* text) { return std::atoi(text->text.Get().c_str()); }
    // The sum of the points in the rows of all events.
    static int Points(const DataUI& season) {
        int sum = 0;
        for (const Node* row : season.schedulesPanel->Children()) {
            if (row->ActiveSelf()) sum += Number(row->Get<DataScheduleItem>()->score);
        }
        return sum;
    }
    static const RankItemData& PlayersRow(DataUI& season) {
        season.seasonDataButton->Click();
        Run(0.5);
        SeasonRankUI& standings = *Screens().GetPanel<SeasonRankUI>();
        const auto& rows = standings.seasonRankOSA->listData();
        const auto mine = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
        standings.closeBtn->Click();
        return **mine;
    }
};

TEST_F(CareerPages, ShowTheSamePoints) {
    ShowHome();
    for (const char* const years : {"next 20", "years 4\nnext\nclock +1d\nnext 20"}) {
        Play(years);
        DataUI& season = OpenTab<DataUI>(&NavigationUI::dataBtn);
        const int points = Number(season.pointValue);
        EXPECT_EQ(Points(season), points) << years;
        EXPECT_EQ(PlayersRow(season).Figures.at(0), season.pointValue->text.Get()) << years;
        const UserUI& profile = OpenTab<UserUI>(&NavigationUI::userBtn);
        EXPECT_EQ(profile.pointsValue_->text.Get(), season.pointValue->text.Get()) << years;
        EXPECT_EQ(profile.seasonName->text.Get(), season.seasonNameValue->text.Get()) << years;
    }
    EXPECT_THAT(log_.Take(), testing::IsEmpty());
}
}  // namespace
