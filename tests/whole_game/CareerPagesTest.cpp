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
// Plays a career through console commands, then opens pages by their tabs and compares the texts
// on them. The fixed seed makes each run play the same career. The flushing switch is static and
// outlives the fixture, so TearDown has to turn it on again for the tests that follow.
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
    // Commands are separated by line breaks. The console's own output is dropped, so a failed
    // command shows up only through the result of Run.
    static void RunCommands(const std::string& commands) {
        std::istringstream input(commands);
        EXPECT_TRUE(Console([](const std::string&) {}).Run(input, "career"));
    }
    // The tab is passed as a pointer to a member of NavigationUI, so one function serves all tabs.
    // The second of frames gives the page time to open before it is looked up and dereferenced.
    template <class Page>
    static Page& OpenTab(Field<NavigationBtnItem> NavigationUI::* tab) {
        (Screens().GetPanel<NavigationUI>()->*tab)->selBtn->Click();
        RunSeconds(1);
        return *Screens().GetPanel<Page>();
    }
    // Reads the leading digits and gives 0 for a text that does not start with a number, such as
    // "--".
    static int ParseNumber(const Text* text) { return std::atoi(text->text.Get().c_str()); }
    // The sum of the points in the rows of all events.
    static int SumOfEventPoints(const DataUI& seasonPage) {
        int sum = 0;
        for (const Node* row : seasonPage.schedulesPanel->Children()) {
            // Inactive rows are not on the screen, so their texts must not count towards the sum.
            if (row->IsActiveSelf()) sum += ParseNumber(row->Get<DataScheduleItem>()->score);
        }
        return sum;
    }
    // Opens the standings from the season page and closes them again, so that the next tab can be
    // pressed. The golfer must have a row there. The result refers to the list's own data, so
    // callers read it at once.
    static const RankItemData& PlayersRow(DataUI& seasonPage) {
        seasonPage.seasonDataButton->Click();
        RunSeconds(0.5);
        SeasonRankUI& standingsPage = *Screens().GetPanel<SeasonRankUI>();
        const auto& rows = standingsPage.seasonRankOSA->listData();
        const auto playersRow = std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
        standingsPage.closeBtn->Click();
        return **playersRow;
    }
};

TEST_F(CareerPages, ShowTheSamePoints) {
    ShowHome();
    // The second set of commands continues the career of the first, so the pages are compared
    // early in a career and again years later.
    for (const char* const commands : {"next 20", "years 4\nnext\nclock +1d\nnext 20"}) {
        RunCommands(commands);
        DataUI& seasonPage = OpenTab<DataUI>(&NavigationUI::dataBtn);
        const int points = ParseNumber(seasonPage.pointValue);
        EXPECT_EQ(SumOfEventPoints(seasonPage), points) << commands;
        // Compared as text, so the pages must agree in the format of the number as well as in its
        // value.
        EXPECT_EQ(PlayersRow(seasonPage).Figures.at(0), seasonPage.pointValue->text.Get()) << commands;
        const UserUI& profile = OpenTab<UserUI>(&NavigationUI::userBtn);
        EXPECT_EQ(profile.pointsValue_->text.Get(), seasonPage.pointValue->text.Get()) << commands;
        EXPECT_EQ(profile.seasonName->text.Get(), seasonPage.seasonNameValue->text.Get()) << commands;
    }
    EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
}
}  // namespace
