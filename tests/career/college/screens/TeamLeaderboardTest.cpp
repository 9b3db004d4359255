// The leaderboard of college teams, used as a player would.
#include <gmock/gmock.h>

#include <random>

#include "../../CareerScreensTest.h"
#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/CompetitionScreens.h"

namespace {
// Adds the screens of competitions and of the college, which the leaderboard needs to open.
class TeamLeaderboard : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        RegisterCollegeScreens();
    }
};

// Teams T1 to T8 with their golfers; T3 is the player's.
CGLBattleTeamPlayerData::List MakeTeams(std::mt19937& generator) {
    CGLBattleTeamPlayerData::List teams;
    for (int id = 1; id <= 8; ++id) {
        auto team = std::make_shared<CGLBattleTeamPlayerData>();
        // Depth 1 is a team and depth 2 a golfer below it.
        team->depth = 1;
        team->Id = team->TeamId = id;
        team->ItemName = "T" + std::to_string(id);
        team->TeamIcon = "300090";
        team->IsMine = id == 3;
        // Team 5 has sixteen golfers, team 6 none and the others five, so that unfolding is tried
        // with a long and an empty team too.
        for (int golfer = 1; golfer <= (id == 5 ? 16 : id == 6 ? 0 : 5); ++golfer) {
            auto player = std::make_shared<CGLBattleTeamPlayerData>();
            player->depth = 2;
            // Golfer 16 of team 5 gets the id 516. Ids stay unique this way, also against the
            // teams' own ids 1 to 8.
            player->Id = id * 100 + golfer;
            player->TeamId = id;
            player->ItemName = team->ItemName + "." + std::to_string(golfer);
            team->Players.push_back(std::move(player));
        }
        teams.push_back(std::move(team));
    }
    std::ranges::shuffle(teams, generator);
    // Ranks are given after the shuffle, so that the team at index 0 has rank 1 and the order
    // agrees with the ranks.
    for (int i = 0; i < 8; ++i) teams[i]->SetRank(i + 1, false);
    return teams;
}

// Works out the expected rows from the data alone, without asking the list. An unfolded T5 gives
// 17 names, a folded one gives 1, and T6 gives 1 either way.
std::vector<std::string> UnfoldedNames(const CGLBattleTeamPlayerData::List& teams) {
    std::vector<std::string> names;
    for (const auto& team : teams) {
        names.push_back(team->ItemName);
        for (const auto& player : team->Players) {
            if (team->expanded) names.push_back(player->ItemName);
        }
    }
    return names;
}
}  // namespace

// After random presses at any time, the list has a row for each team, and below unfolded teams a row for each golfer.
TEST_F(TeamLeaderboard, TeamsAndUnfoldedGolfersHaveRowsAfterRandomPresses) {
    // The fixed seed lets a failing step be repeated.
    std::mt19937 generator(7);
    const auto randomBelow = [&](int limit) { return static_cast<int>(generator() % static_cast<unsigned>(limit)); };
    std::shared_ptr<VOCGLBattleTeamsData> data;
    CGLBattleTeamsDataUI* screen = nullptr;
    int tab = 0;
    for (int step = 0; step < 600; ++step) {
        // Step 0 has to open the screen, since there is none yet. Afterwards about one step in
        // twelve opens it anew, three try a tab and the rest press a row.
        const int action = step == 0 ? 0 : randomBelow(12);
        if (action == 0) {
            data = std::make_shared<VOCGLBattleTeamsData>();
            for (const int key : {RankAnim::kAllRounds, 1, 2}) data->RoundPlayerDatas[key] = MakeTeams(generator);
            const auto& allRounds = data->RoundPlayerDatas[RankAnim::kAllRounds];
            const auto playersTeam = std::ranges::find_if(allRounds, [](const auto& team) { return team->IsMine; });
            // The team travels from a random row to the one where it stands in the shuffled list.
            // Both may be the same.
            data->RankAnim = RankAnim(2, static_cast<int>(playersTeam - allRounds.begin()), randomBelow(8));
            if (screen) ui().HidePanel<CGLBattleTeamsDataUI>();
            ui().ShowPanel<CGLBattleTeamsDataUI>(data);
            // After the short run the next presses come while the screen is still busy opening.
            Run(randomBelow(2) ? 0.02 : 4);
            screen = ui().GetPanel<CGLBattleTeamsDataUI>();
            tab = 0;
        } else if (action < 4 && screen->cglBattleTeamsOSA->roundTogglesCanvasGroup->takesTouches) {
            tab = randomBelow(3);
            screen->roundToggles[tab]->on = true;
        } else {
            // Needs at least one visible row, because randomBelow(0) would divide by zero.
            const auto rows = screen->cglBattleTeamsOSA->VisibleRows();
            rows[static_cast<std::size_t>(randomBelow(static_cast<int>(rows.size())))]
                ->root->Get<CGLBattleTeamPlayerItem>()
                ->clickBtn->Click();
        }
        Run(0.02 * randomBelow(12));

        const CGLBattleTeamsOSA& list = *screen->cglBattleTeamsOSA;
        std::vector<std::string> names;
        for (const auto& row : list.flattenedVisibleHierarchy()) names.push_back(row->ItemName);
        // The count and the visible texts have to agree with the list's own rows even in the
        // middle of an animation.
        ASSERT_EQ(list.Count(), static_cast<int>(names.size()));
        for (const ListRow* row : list.VisibleRows()) {
            const auto& item = *row->root->Get<CGLBattleTeamPlayerItem>();
            const bool isTeam = item.cGLBattleTeamItem->GetNode()->IsActive();
            const auto& texts = isTeam ? item.cGLBattleTeamItem->texts : item.cGLBattlePlayerItem->texts;
            ASSERT_EQ(texts->player->text.Get(), names[static_cast<std::size_t>(row->index)]);
        }
        // The list may lag behind the data while it moves, so the two are compared when it has
        // come to rest.
        if (!list.BusyWithAnimation()) {
            ASSERT_EQ(names, UnfoldedNames(data->RoundPlayerDatas[tab == 0 ? RankAnim::kAllRounds : tab]))
                << "round " << step;
        }
    }
}
