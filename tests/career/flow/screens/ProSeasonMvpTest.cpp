// The ceremony for the golfer of the year ends whatever data the season has.
#include "career/flow/screens/ProSeasonMvpUI.h"

#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/flow/screens/FlowScreens.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
class GolferOfTheYear : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterFlowScreens();
        ICheckNextPop::Continue() = [this] { ++left_; };
        SetTable<ConfNpc>("Id,Name,Age,Country\n101,Ann,18,840\n");
        log.Take();
    }
    ProSeasonMvpUI& Show(int winner, const std::vector<int>& nominees) {
        auto data = std::make_shared<VOMvpData>();
        data->MvpType = MvpType::SeasonMVP;
        data->Player.playerId = winner;
        for (const int id : nominees) data->Candidates.push_back({.playerId = id});
        return Open<ProSeasonMvpUI>(data);
    }
    int left_ = 0;
};

TEST_F(GolferOfTheYear, NeedsNoNominees) {
    const ProSeasonMvpUI& show = Show(101, {});
    EXPECT_THAT(log.Take(LogLevel::Error), ElementsAre(HasSubstr("Candidates.Count < 1")));
    Run(12.5);
    EXPECT_EQ(left_, 0);
    EXPECT_EQ(show.playerNameText->text.Get(), "Ann");
    Run(0.8f);
    EXPECT_EQ(left_, 1);
}

TEST_F(GolferOfTheYear, MayBeUnknown) {
    const ProSeasonMvpUI& show = Show(999, {999, 101});
    EXPECT_EQ(show.playerNameText->text.Get(), "--");
    Run(20);
    EXPECT_EQ(left_, 1);
    EXPECT_THAT(log.Take(LogLevel::Error), ElementsAre(HasSubstr("winner 999"), HasSubstr("nominee 999")));
}
}  // namespace
