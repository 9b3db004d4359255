// The leaderboard of college teams, used as a player would.
#include <gmock/gmock.h>

#include <random>

#include "../../CareerScreensTest.h"
#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/college/screens/CollegeScreens.h"
#include "career/competitions/screens/CompetitionScreens.h"

namespace {
class TeamLeaderboard : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        RegisterCollegeScreens();
    }
};

// Teams T1 to T8 with their golfers; T3 is the player's.
CGLBattleTeamPlayerData::List Teams(std::mt19937& dice) {
    CGLBattleTeamPlayerData::List teams;
    for (int id = 1; id <= 8; ++id) {
        auto team = std::make_shared<CGLBattleTeamPlayerData>();
        team->depth = 1;
        team->Id = team->TeamId = id;
        team->ItemName = "T" + std::to_string(id);
        team->TeamIcon = "300090";
        team->IsMine = id == 3;
        for (int golfer = 1; golfer <= (id == 5 ? 16 : id == 6 ? 0 : 5); ++golfer) {
            auto player = std::make_shared<CGLBattleTeamPlayerData>();
            player->depth = 2;
            player->Id = id * 100 + golfer;
            player->TeamId = id;
            player->ItemName = team->ItemName + "." + std::to_string(golfer);
            team->Players.push_back(std::move(player));
        }
        teams.push_back(std::move(team));
    }
    std::ranges::shuffle(teams, dice);
    for (int i = 0; i < 8; ++i) teams[i]->SetRank(i + 1, false);
    return teams;
}

std::vector<std::string> Flat(const CGLBattleTeamPlayerData::List& teams) {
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
TEST_F(TeamLeaderboard, RowsStayCorrectAfterRandomPresses) {
    std::mt19937 dice(7);
    const auto random = [&](int below) { return static_cast<int>(dice() % static_cast<unsigned>(below)); };
    std::shared_ptr<VOCGLBattleTeamsData> data;
    CGLBattleTeamsDataUI* screen = nullptr;
    int tab = 0;
    for (int round = 0; round < 600; ++round) {
        const int action = round == 0 ? 0 : random(12);
        if (action == 0) {
            data = std::make_shared<VOCGLBattleTeamsData>();
            for (const int key : {RankAnim::kAllRounds, 1, 2}) data->RoundPlayerDatas[key] = Teams(dice);
            const auto& all = data->RoundPlayerDatas[RankAnim::kAllRounds];
            const auto mine = std::ranges::find_if(all, [](const auto& team) { return team->IsMine; });
            data->RankAnim = RankAnim(2, static_cast<int>(mine - all.begin()), random(8));
            if (screen) ui().HidePanel<CGLBattleTeamsDataUI>();
            ui().ShowPanel<CGLBattleTeamsDataUI>(data);
            Run(random(2) ? 0.02 : 4);
            screen = ui().GetPanel<CGLBattleTeamsDataUI>();
            tab = 0;
        } else if (action < 4 && screen->cglBattleTeamsOSA->roundTogglesCanvasGroup->takesTouches) {
            tab = random(3);
            screen->roundToggles[tab]->on = true;
        } else {
            const auto rows = screen->cglBattleTeamsOSA->VisibleRows();
            rows[static_cast<std::size_t>(random(static_cast<int>(rows.size())))]
                ->root->Get<CGLBattleTeamPlayerItem>()
                ->clickBtn->Click();
        }
        Run(0.02 * random(12));

        const CGLBattleTeamsOSA& list = *screen->cglBattleTeamsOSA;
        std::vector<std::string> names;
        for (const auto& row : list.flattenedVisibleHierarchy()) names.push_back(row->ItemName);
        ASSERT_EQ(list.Count(), static_cast<int>(names.size()));
        for (const ListRow* row : list.VisibleRows()) {
            const auto& item = *row->root->Get<CGLBattleTeamPlayerItem>();
            const bool team = item.cGLBattleTeamItem->GetNode()->Active();
            const auto& texts = team ? item.cGLBattleTeamItem->texts : item.cGLBattlePlayerItem->texts;
            ASSERT_EQ(texts->player->text.Get(), names[static_cast<std::size_t>(row->index)]);
        }
        if (!list.BusyWithAnimation()) {
            ASSERT_EQ(names, Flat(data->RoundPlayerDatas[tab == 0 ? RankAnim::kAllRounds : tab])) << "round " << round;
        }
    }
}
