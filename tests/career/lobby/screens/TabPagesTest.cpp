// The pages behind the tabs: profile, season and record.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/lobby/screens/DataUI.h"
#include "career/lobby/screens/LobbyScreens.h"
#include "career/lobby/screens/UserRecordUI.h"
#include "career/lobby/screens/UserUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "career/sim/Seasons.h"
#include "core/ActionManager.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/Account.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using enum ConfMatchEnum;

namespace {
class TabPages : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        RegisterProgressionScreens();
        RegisterLobbyScreens();
    }
    // Adds one for each star whose light is switched on. It asks for the light's own switch, so
    // the result does not depend on what is visible around it.
    static int LitStars(const GolfShaftItem& club) {
        int litCount = 0;
        for (const Node* star : club.stars->Children()) litCount += star->Find("Light")->IsActiveSelf();
        return litCount;
    }
    static std::vector<int> LitStars(const UserUI& profile) {
        std::vector<int> stars;
        for (const auto& club : profile.golfShaftItems) stars.push_back(LitStars(*club));
        return stars;
    }
};

TEST_F(TabPages, ProfileShowsClubUpgradesWhileOpen) {
    auto& clubs = FastLink::GameData().golfShaft.allShaft;
    auto& profile = Open<UserUI>(std::make_shared<VOUserUIData>());
    EXPECT_THAT(LitStars(profile), ElementsAre(0, 0, 0, 0, 0));
    // Clubs are counted from 1 and the list from 0, so club 2 is the second number. A count of 5
    // lights one star.
    clubs[2].starCount2 = 5;
    // The page does not watch the data. It draws the club again when this signal names it.
    ActionManager::GolfShaft::Upgrade.Raise(2);
    EXPECT_THAT(LitStars(profile), ElementsAre(0, 1, 0, 0, 0));
    // 52 lights ten stars; the 2 left over light nothing. The star of club 2 must stay lit.
    clubs[4].starCount2 = 52;
    ActionManager::GolfShaft::Upgrade.Raise(4);
    EXPECT_THAT(LitStars(profile), ElementsAre(0, 1, 0, 10, 0));
}

TEST_F(TabPages, LockedFeaturesExplainThemselvesInCollege) {
    // The golfer starts in college, where neither the ball nor the talents are open yet.
    auto& profile = Open<UserUI>(std::make_shared<VOUserUIData>());
    EXPECT_EQ(profile.wordRankValue_->text.Get(), "Unranked");
    EXPECT_EQ(profile.weeklyExpensesValue->text.Get(), "0");
    EXPECT_TRUE(IsActive(profile.ballLockImage));
    EXPECT_TRUE(profile.lockImage->IsActive());
    profile.changeBallBtn->Click();
    // A tip needs a few frames before it can be read.
    Run(0.1f);
    EXPECT_THAT(NewestTip(), HasSubstr("Professionals choose their ball"));
    profile.talentTabButton->Click();
    Run(0.1f);
    EXPECT_THAT(NewestTip(), HasSubstr("homework"));

    FastLink::RoleMiniData().matchId = Tier_B;
    // Opens the same page object again, so the reference from above is still good and now shows
    // the new league.
    Open<UserUI>(std::make_shared<VOUserUIData>());
    EXPECT_FALSE(profile.lockImage->IsActive());
    profile.talentTabButton->Click();
    EXPECT_TRUE(IsActive(profile.talentPad));
    EXPECT_FALSE(profile.personalPad->IsActive());
}

TEST_F(TabPages, MissingAbilityHidesOnlyItsRow) {
    // One ability is taken away. The page still opens with the other eleven rows, and the log
    // names the missing one once.
    FastLink::RoleData().abilityDic.Remove(ConfAbilityEnum::Fade_Draw);
    const auto& profile = Open<UserUI>(std::make_shared<VOUserUIData>());
    int rows = 0;
    for (const Node* row : profile.abilityItemParent->Children()) rows += row->IsActiveSelf();
    EXPECT_EQ(rows, 11);
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("Fade_Draw")));
}

TEST_F(TabPages, TournamentRowFormatsScoreRankAndPoints) {
    struct Case {
        int strokes, rank, score;
        const char* text;
    };
    // All cases use the same row, so each has to overwrite the texts of the one before.
    auto& row = *Templates::Make("DataScheduleItem", Canvas::Main().Content()->GetNode())->Get<DataScheduleItem>();
    // Par is 288, so 291 strokes give +3, 286 give -2 and an equal number gives E. Strokes of -1
    // mean there is no result yet. A rank or score of 0 is shown as dashes as well.
    for (const Case& example :
         {Case{-1, 0, 0, "-- -- --"}, {288, 12, 40, "E 12 40"}, {291, 60, 0, "+3 60 --"}, {286, 1, 500, "-2 1 500"}}) {
        DataScheduleItemData data{Date(2025, 9, 18), 288, 1234500, example.strokes, example.rank, example.score};
        row.SetData(0, data);
        EXPECT_EQ(row.strokesAndPar->text.Get() + " " + row.rank->text.Get() + " " + row.score->text.Get(),
                  example.text);
    }
    EXPECT_EQ(row.bonus->text.Get(), "$1,234,500");
    EXPECT_EQ(row.date->text.Get(), "2025/09/18");
}

TEST_F(TabPages, SeasonPageIsEmptyBeforeTheFirstSeason) {
    auto& screen = Open<DataUI>(std::make_shared<VODataUIData>());
    EXPECT_TRUE(screen.emptyPanel->IsActive());
    EXPECT_FALSE(IsActive(screen.scrollView));
}

TEST_F(TabPages, SeasonPageListsOnlyThatSeasonsTournaments) {
    for (const ConfMatchEnum league : {Tier_B, CGL}) {
        FastLink::RoleMiniData().matchId = league;
        StartSeason(*CreateMatch(FastLink::RoleData().matchData, league, 1), false);
        // The data has to be made after the season has started, so that it finds the new
        // tournaments.
        const auto data = std::make_shared<VODataUIData>();
        const auto& screen = Open<DataUI>(data);
        // The page is used twice, and rows left from the first league may remain as inactive
        // nodes. Only active ones count.
        EXPECT_EQ(std::ranges::count_if(screen.schedulesPanel->Children(), &Node::IsActiveSelf),
                  std::ssize(data->GetSchedulesDatas()));
    }
}

TEST_F(TabPages, EachKindOfCompetitionHasItsOwnRecord) {
    auto& logs = FastLink::RoleData().careerData.matchLogs;
    // Rank 0 means that there is no place yet, which the row shows as dashes.
    logs[CGL][2026].rank = 0;
    logs[CGL][2026].matchData = {
        {MatchDataId::MATCH_COUNT, 11}, {MatchDataId::CHAMPION_COUNT, 2}, {MatchDataId::EAGLE, 4}};
    // This season has a rank but no other numbers, so its counts have to appear as 0.
    logs[Tier_B][2027].rank = 7;
    logs[The_Masters][2027].rank = 5;  // fifth by points, but the record shows the value of RANK
    logs[The_Masters][2027].matchData = {{MatchDataId::RANK, 3}};
    logs[P_CUP][2027].rank = 2;
    logs[P_CUP][2027].matchData = {{MatchDataId::MATCH_COUNT, 1}};
    logs[ConfMatchEnum(4711)][2027].rank = 1;  // this competition is no longer in the tables

    auto& record = Open<UserRecordUI>();
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("4711")));
    // The rows of a tab: year, competition, and the texts on the tiles.
    const auto rows = [&](int tab) {
        // Switching the toggle on fills the list for that tab, so rows read earlier are no longer
        // good afterwards.
        record.areaToggles[tab]->on = true;
        std::vector<std::string> lines;
        // A tab without entries hides the list and shows the empty node instead.
        if (!IsActive(record.userRecordOSA)) return lines;
        for (const ListRow* holder : record.userRecordOSA->VisibleRows()) {
            const auto& row = *holder->root->Get<UserRecordItem>();
            std::string line = row.seasonYearText->text.Get() + " " + row.matchNameText->text.Get();
            for (const Text* text : {row.fightCountNumText.Get(), row.winCountNumText.Get(), row.winCountCaption.Get(),
                                     row.rankNumText.Get(), row.rankCaption.Get(), row.winSideNumText.Get()}) {
                // Hidden tiles are left out, so a line also tells which tiles a kind of
                // competition uses.
                if (IsActive(text)) line += "|" + text->text.Get();
            }
            lines.push_back(line);
        }
        return lines;
    };
    // The newest season comes first.
    EXPECT_THAT(rows(0), ElementsAre("2027 Copper Pin Tour|0|0|Wins|7|Playoff place",
                                     "2026 Collegiate Greens League|11|2|Team wins|--|Playoff place"));
    // Has to be read before the next tab is chosen. Row 1 is the college season, with its 4
    // eagles.
    const auto& college = *record.userRecordOSA->FindViewsHolder(1)->Item();
    EXPECT_EQ(college.dataValueTextListLine3[2]->text.Get(), "4");
    // These averages would divide by zero, because the season has no holes. They must show zeros
    // in their usual formats.
    EXPECT_EQ(college.dataValueTextListLine4[0]->text.Get() + " " + college.dataValueTextListLine4[1]->text.Get() +
                  " " + college.dataValueTextListLine4[2]->text.Get(),
              "0.0 0.0% 0.000")
        << "no holes, no greens";
    // The place is 3, from the value of RANK, and not the 5 by points.
    EXPECT_THAT(rows(1), ElementsAre("2027 The Bellwick|3|Place"));
    // The cup has no name to show here and uses a single tile.
    EXPECT_THAT(rows(2), ElementsAre("2027 |INT"));
    EXPECT_THAT(rows(3), IsEmpty());
    EXPECT_TRUE(record.emptyNode->IsActive());

    // The last tab is still chosen when the page closes, so the first one can only come from
    // opening it again.
    ui().HidePanel<UserRecordUI>();
    Open<UserRecordUI>();
    EXPECT_TRUE(record.areaToggles[0]->on) << "it opens on the tours again";
    EXPECT_TRUE(IsActive(record.userRecordOSA));
}
}  // namespace
