// The ceremony for the golfer of the year ends whatever data the season has.
#include "career/flow/screens/ProSeasonMvpUI.h"

#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Lets a test measure when the ceremony ends: the screen opens the next result page at its end,
// and the fixture replaces that callback with a counter.
class GolferOfTheYear : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
        // Golfer 101 is the only one in the table, so 999 is a winner nobody can look up.
        SetTable<ConfNpc>("Id,Name,Age,Country\n101,Ann,18,840\n");
        // Drops what the setup logged, so the tests compare only the lines of the ceremony itself.
        log.TakeLines();
    }
    ProSeasonMvpUI& Show(int winnerId, const std::vector<int>& nomineeIds) {
        auto data = std::make_shared<VOMvpData>();
        data->MvpType = MvpType::SeasonMVP;
        data->Player.playerId = winnerId;
        for (const int id : nomineeIds) data->Candidates.push_back({.playerId = id});
        return Open<ProSeasonMvpUI>(data);
    }
    int nextPageCount_ = 0;
};

TEST_F(GolferOfTheYear, CeremonyEndsWithoutNominees) {
    const ProSeasonMvpUI& show = Show(101, {});
    EXPECT_THAT(log.TakeLines(LogLevel::Error), ElementsAre(HasSubstr("Candidates.Count < 1")));
    // Still running after 12.5 s and over by 13.3 s, which pins down the length of a ceremony
    // without nominees.
    Run(12.5);
    EXPECT_EQ(nextPageCount_, 0);
    EXPECT_EQ(show.playerNameText->text.Get(), "Ann");
    Run(0.8f);
    EXPECT_EQ(nextPageCount_, 1);
}

TEST_F(GolferOfTheYear, CeremonyEndsWhenWinnerIsUnknown) {
    const ProSeasonMvpUI& show = Show(999, {999, 101});
    EXPECT_EQ(show.playerNameText->text.Get(), "--");
    Run(20);
    EXPECT_EQ(nextPageCount_, 1);
    // The order matters to ElementsAre: the winner is looked up first. Nominee 101 is in the table
    // and logs nothing.
    EXPECT_THAT(log.TakeLines(LogLevel::Error), ElementsAre(HasSubstr("winner 999"), HasSubstr("nominee 999")));
}
}  // namespace
