// The leaderboard of golfers, used as a player would.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/sim/DayResultKinds.h"
#include "data/conf/ConfCalendarEnums.h"

using testing::ElementsAre;

namespace {
// Fixture for the leaderboard screen and its header. A test builds standings with MakeLeaderboard,
// opens BattlePlayersDataUI with them, presses its controls and lets time pass with Run, then
// reads the tabs and rows. Leaving the screen shows up as a higher nextPageCount_.
class GolferLeaderboard : public CareerScreensTest {
protected:
    // The screens have to be registered before a test can open one. The callback for the next
    // screen is replaced by a counter, so a test can leave the leaderboard and check how often
    // that happened.
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        ICheckNextPop::OpenNextScreenCallback() = [this] { ++nextPageCount_; };
    }
    // Joins the names of the active tabs with spaces and puts a star after a tab that is on: "ALL*
    // R 1" means two visible tabs with the first one selected. Hidden tabs are left out.
    static std::string VisibleTabs(const FieldList<Toggle>& toggles) {
        std::string tabs;
        for (const auto& toggle : toggles) {
            if (!toggle->GetNode()->IsActive()) continue;
            tabs += (tabs.empty() ? "" : " ") + toggle->GetNode()->Find("DarkBg/Name")->Get<Text>()->text.Get();
            if (toggle->on) tabs += "*";
        }
        return tabs;
    }
    int nextPageCount_ = 0;
};

// A leaderboard with golfers from the table and a tab for each round.
std::shared_ptr<VOBattlePlayersData> MakeLeaderboard(ConfMatchEnum matchId, int golferCount, int roundCount) {
    auto data = std::make_shared<VOBattlePlayersData>();
    data->matchId = matchId;
    for (int round = 0; round <= roundCount; ++round) {
        // Pass 0 fills the list for all rounds, so a roundCount of 3 gives four lists.
        auto& rows = data->RoundPlayerDatas[round == 0 ? RankAnim::kAllRounds : round];
        for (int rank = 1; rank <= golferCount; ++rank) {
            PlayerData player;
            // The player's golfer has rank 2 and so sits at index 1 of each list. The tests below
            // count on that index.
            player.playerId = rank == 2 ? FastLink::RoleId() : 100000 + rank;
            player.teamId = 300046;
            rows.push_back(std::make_shared<BattlePlayerDataItemData>(player));
            rows.back()->SetRank(rank, false);
        }
    }
    return data;
}
}  // namespace

TEST_F(GolferLeaderboard, HasRoundTabsAndMovesPlayersRowOnce) {
    const auto data = MakeLeaderboard(ConfMatchEnum::Tier_B, 40, 3);
    // The player's row starts at index 30 and has to end at index 1, its place in the new
    // standings.
    data->RankAnim = RankAnim(3, 1, 30);
    auto& screen = Open<BattlePlayersDataUI>(data);
    BattlePlayersDataOSA& list = *screen.roundPlayerDataItemOSA;
    EXPECT_EQ(VisibleTabs(screen.roundToggles), "ALL* R 1 R 2 R 3");
    EXPECT_EQ(list.PlayerRowIndex(), 30);
    list.LocateSelf();  // does nothing while the player's row is moving
    Run(6);
    EXPECT_EQ(list.PlayerRowIndex(), 1);
    EXPECT_TRUE(list.RowAt(0));
    // Going to round 2 and back must not play the move again, so the index is checked before
    // another frame runs.
    screen.roundToggles[2]->on = true;
    Run(1);
    screen.roundToggles[0]->on = true;
    EXPECT_EQ(list.PlayerRowIndex(), 1) << "it has arrived";
    Run(1);
    // Showing the last of 40 rows takes index 1 out of the live rows, which gives the locate
    // button something to do.
    list.JumpTo(39);
    EXPECT_FALSE(list.RowAt(1));
    screen.locateSelfButton->Click();
    Run(1);
    EXPECT_TRUE(list.RowAt(1));

    screen.nextBtn->Click();
    screen.nextBtn->Click();
    Run(0.1);
    EXPECT_EQ(nextPageCount_, 1) << "the second press does nothing";
    EXPECT_FALSE(IsActive(&screen));
}

TEST_F(GolferLeaderboard, TabsWorkAfterTheMoveWasInterrupted) {
    const auto data = MakeLeaderboard(ConfMatchEnum::Tier_B, 40, 3);
    data->RankAnim = RankAnim(3, 1, 30);
    auto& screen = Open<BattlePlayersDataUI>(data);
    // The test above gives the same move six seconds, so after one second the press on the next
    // button cuts it short.
    Run(1);
    screen.nextBtn->Click();
    Run(0.1);
    Open<BattlePlayersDataUI>(MakeLeaderboard(ConfMatchEnum::CGL, 6, 3));  // a table instead of the list
    // The tabs must take touches again although the move was cut off. `screen` is still used here,
    // so the test relies on the second Open showing the same screen object.
    EXPECT_TRUE(screen.roundPlayerDataItemOSA->Tabs()->takesTouches);
}

TEST_F(GolferLeaderboard, OpensOnTheLeadersWithoutThePlayersGolfer) {
    auto& list = *Open<BattlePlayersDataUI>(MakeLeaderboard(ConfMatchEnum::Tier_B, 40, 1)).roundPlayerDataItemOSA;
    // Leaves the list at its end, so the last check fails if the old scroll position is kept for
    // the new data.
    list.JumpTo(39);
    const auto data = MakeLeaderboard(ConfMatchEnum::Tier_B, 40, 1);
    // Takes the player's golfer out of the list of each round.
    for (auto& [round, rows] : data->RoundPlayerDatas) rows.erase(rows.begin() + 1);
    Open<BattlePlayersDataUI>(data);
    EXPECT_TRUE(list.RowAt(0));
}

TEST_F(GolferLeaderboard, DraftOpensOnItsLastRound) {
    const auto data = MakeLeaderboard(ConfMatchEnum::Tier_B, 40, 2);
    data->draftResult = std::make_shared<DraftResult>(ConfEventEnum::Draft, ConfMatchEnum::Tier_B,
                                                      std::vector<PlayerData>(), 25, nullptr);
    EXPECT_EQ(VisibleTabs(Open<BattlePlayersDataUI>(data).roundToggles), "ALL R 1 R 2*");
}

TEST_F(GolferLeaderboard, CompetitionHeaderSlidesIn) {
    auto& header =
        *Templates::Make("BattleComTopInfoItem", Canvas::Main().Content()->GetNode())->Get<BattleComTopInfoItem>();
    ResultHeader data;
    data.StageName = "Playoffs";
    header.SetData(data);
    EXPECT_EQ(header.stageNameText->text.Get(), "Playoffs");
    header.SetStageName("Playoffs", 2);
    EXPECT_EQ(header.stageNameText->text.Get(), "Playoffs<color=#FFED52>  R2</color>");
    // The start values are checked before a frame runs, so PlayShowAnim has to set them itself:
    // the name's background is moved aside by exactly its own width, and the stage background is
    // still narrow.
    header.PlayShowAnim();
    EXPECT_EQ(header.matchNameBg->AnchoredPosition().x, -header.matchNameBg->Width());
    EXPECT_FLOAT_EQ(header.stageNameBg->Width(), 300);
    Run(1);
    EXPECT_EQ(header.matchNameBg->AnchoredPosition().x, 0);
    EXPECT_FLOAT_EQ(header.stageNameBg->Width(), 593);
}

using GolferLeaderboardErrors = GolferLeaderboard;
// The alias gives this test its own suite name with the same fixture. Seven rounds are given but
// four round tabs may show, and four golfers may fill just four rows. None of this may write to
// the log.
TEST_F(GolferLeaderboardErrors, MissingGolfersAndExtraRoundsAreHidden) {
    auto& screen = Open<BattlePlayersDataUI>(MakeLeaderboard(ConfMatchEnum::CGL, 4, 7));
    EXPECT_EQ(VisibleTabs(screen.roundToggles), "ALL* R 1 R 2 R 3 R 4");
    int visibleCount = 0;
    for (const auto& row : screen.battlePlayerCGLPlayoffDataItemList) visibleCount += IsActive(row.Get());
    EXPECT_EQ(visibleCount, 4);
    EXPECT_FALSE(IsActive(screen.locateSelfButton));
    screen.nextBtn->Click();
    Run(0.1);
    EXPECT_EQ(nextPageCount_, 1);
    EXPECT_THAT(log.TakeLines(), testing::IsEmpty());
}
