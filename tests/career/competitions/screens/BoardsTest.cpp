// The leaderboards of teams and of golfers, as a player leafs through them.
#include <gmock/gmock.h>

#include <random>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/BattleComTopInfoItem.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/competitions/screens/CGLBattleTeamsDataUI.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/sim/DayResultKinds.h"

using testing::ElementsAre;

namespace {
// Opens the leaderboards with just the screens of competitions registered, and counts how often a
// board is left.
class Boards : public CareerScreensTest {
protected:
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
        ICheckNextPop::Continue() = [this] { ++left_; };
    }
    // Describes the tabs in one string, with a star behind each one that is on, such as "ALL* R 1
    // R 2". Hidden tabs are left out, so the string also tells how many tabs are offered.
    static std::string Tabs(const FieldList<Toggle>& toggles) {
        std::string tabs;
        for (const auto& toggle : toggles) {
            if (!toggle->GetNode()->Active()) continue;
            tabs += (tabs.empty() ? "" : " ") + toggle->GetNode()->Find("DarkBg/Name")->Get<Text>()->text.Get();
            if (toggle->on) tabs += "*";
        }
        return tabs;
    }
    int left_ = 0;
};

// Teams T1 to T8 with their golfers; the user's is T3.
CGLBattleTeamPlayerData::List Teams(std::mt19937& dice) {
    CGLBattleTeamPlayerData::List teams;
    for (int id = 1; id <= 8; ++id) {
        auto team = std::make_shared<CGLBattleTeamPlayerData>();
        team->depth = 1;
        team->Id = team->TeamId = id;
        team->ItemName = "T" + std::to_string(id);
        team->TeamIcon = "300090";
        team->IsMine = id == 3;
        // The sizes differ on purpose of the check: sixteen golfers in team 5, none in team 6 and
        // five in each other team.
        for (int golfer = 1; golfer <= (id == 5 ? 16 : id == 6 ? 0 : 5); ++golfer) {
            auto player = std::make_shared<CGLBattleTeamPlayerData>();
            player->depth = 2;
            // Team 3's second golfer is 302, so no golfer shares an id with another one or with a
            // team.
            player->Id = id * 100 + golfer;
            player->TeamId = id;
            player->ItemName = team->ItemName + "." + std::to_string(golfer);
            team->Players.push_back(std::move(player));
        }
        teams.push_back(std::move(team));
    }
    std::ranges::shuffle(teams, dice);
    // This has to follow the shuffle, or the ranks would not rise from 1 to 8 down the list.
    for (int i = 0; i < 8; ++i) teams[i]->SetRank(i + 1, false);
    return teams;
}

// Turns the teams into the names that the list should show from top to bottom. Golfers count only
// below a team that is expanded, so eight folded teams give eight names.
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

// Whatever a player presses, and however early: the rows are the flattened model.
TEST_F(Boards, TeamsUnfoldLikeAPlainList) {
    std::mt19937 dice(7);
    // Gives 0 to below - 1. The argument must be above 0, since it is the divisor.
    const auto random = [&](int below) { return static_cast<int>(dice() % static_cast<unsigned>(below)); };
    std::shared_ptr<VOCGLBattleTeamsData> data;
    CGLBattleTeamsDataUI* screen = nullptr;
    int tab = 0;
    for (int round = 0; round < 600; ++round) {
        // The first round opens the screen, which the other two actions need. Later values of 1 to
        // 3 choose a tab, but fall through to pressing a row while the tabs take no touches.
        const int action = round == 0 ? 0 : random(12);
        if (action == 0) {
            data = std::make_shared<VOCGLBattleTeamsData>();
            for (const int key : {RankAnim::kAll, 1, 2}) data->RoundPlayerDatas[key] = Teams(dice);
            const auto& all = data->RoundPlayerDatas[RankAnim::kAll];
            const auto mine = std::ranges::find_if(all, [](const auto& team) { return team->IsMine; });
            // The second number is the row where the user's team stands after the shuffle, and the
            // third is a random row from which it sets out.
            data->RankAnim = RankAnim(2, static_cast<int>(mine - all.begin()), random(8));
            if (screen) ui().HidePanel<CGLBattleTeamsDataUI>();
            ui().ShowPanel<CGLBattleTeamsDataUI>(data);
            // Either the opening has hardly begun when the next press comes, or it had plenty of
            // time to end.
            Run(random(2) ? 0.02 : 4);
            screen = ui().GetPanel<CGLBattleTeamsDataUI>();
            // A newly opened screen starts on the tab of all rounds, so the test's own record of
            // the tab goes back to 0 with it.
            tab = 0;
        } else if (action < 4 && screen->cglBattleTeamsOSA->roundTogglesCanvasGroup->takesTouches) {
            tab = random(3);
            screen->roundToggles[tab]->on = true;
        } else {
            const auto rows = screen->cglBattleTeamsOSA->SeenRows();
            rows[static_cast<std::size_t>(random(static_cast<int>(rows.size())))]
                ->root->Get<CGLBattleTeamPlayerItem>()
                ->clickBtn->Click();
        }
        // The pause lasts from 0 to 0.22, so some presses follow each other without any time
        // between them.
        Run(0.02 * random(12));

        const CGLBattleTeamsOSA& list = *screen->cglBattleTeamsOSA;
        std::vector<std::string> names;
        for (const auto& row : list.flattenedVisibleHierarchy()) names.push_back(row->ItemName);
        ASSERT_EQ(list.Count(), static_cast<int>(names.size()));
        // A row node has to show the name that belongs to its index. This would catch a row that
        // kept its old text after the list changed.
        for (const ListRow* row : list.SeenRows()) {
            const auto& item = *row->root->Get<CGLBattleTeamPlayerItem>();
            const bool team = item.cGLBattleTeamItem->GetNode()->Active();
            const auto& texts = team ? item.cGLBattleTeamItem->texts : item.cGLBattlePlayerItem->texts;
            ASSERT_EQ(texts->player->text.Get(), names[static_cast<std::size_t>(row->index)]);
        }
        if (!list.BusyWithAnimation()) {
            // Tab 0 stands for the board of all rounds, while tabs 1 and 2 are themselves the keys
            // of their boards.
            ASSERT_EQ(names, Flat(data->RoundPlayerDatas[tab == 0 ? RankAnim::kAll : tab])) << "round " << round;
        }
    }
}

namespace {
// A board of golfers by the table's ids, with a tab for each round.
std::shared_ptr<VOBattlePlayersData> Golfers(ConfMatchEnum matchId, int golfers, int rounds) {
    auto data = std::make_shared<VOBattlePlayersData>();
    data->matchId = matchId;
    // Round 0 fills the board of all rounds, so three rounds make four boards.
    for (int round = 0; round <= rounds; ++round) {
        auto& rows = data->RoundPlayerDatas[round == 0 ? RankAnim::kAll : round];
        for (int place = 1; place <= golfers; ++place) {
            PlayerData player;
            // The user is always in second place, which is row 1. The others get 100000 plus their
            // place, so the third golfer is 100003.
            player.playerId = place == 2 ? FastLink::RoleId() : 100000 + place;
            player.teamId = 300046;
            rows.push_back(std::make_shared<BattlePlayerDataItemData>(player));
            rows.back()->SetRank(place, false);
        }
    }
    return data;
}
}  // namespace

TEST_F(Boards, GolfersHaveATabForEachRoundAndTravelOnce) {
    const auto data = Golfers(ConfMatchEnum::Tier_B, 40, 3);
    // The user's row starts at index 30 and has to arrive at index 1, where the data has it.
    data->RankAnim = RankAnim(3, 1, 30);
    auto& screen = Open<BattlePlayersDataUI>(data);
    BattlePlayersDataOSA& list = *screen.roundPlayerDataItemOSA;
    EXPECT_EQ(Tabs(screen.roundToggles), "ALL* R 1 R 2 R 3");
    EXPECT_EQ(list.MyIndex(), 30);
    list.LocateSelf();  // not on the way
    Run(6);
    EXPECT_EQ(list.MyIndex(), 1);
    EXPECT_TRUE(list.RowAt(0));
    // Visiting another tab and returning must not send the row travelling from 30 again.
    screen.roundToggles[2]->on = true;
    Run(1);
    screen.roundToggles[0]->on = true;
    EXPECT_EQ(list.MyIndex(), 1) << "it has arrived";
    Run(1);
    // Jumping to the last of the 40 rows moves the user's row out of view, and RowAt then gives
    // nothing for it. The button has to bring it back.
    list.JumpTo(39);
    EXPECT_FALSE(list.RowAt(1));
    screen.locateSelfButton->Click();
    Run(1);
    EXPECT_TRUE(list.RowAt(1));

    screen.nextBtn->Click();
    // The second press comes before any time has passed, when the board is already on its way out.
    screen.nextBtn->Click();
    Run(0.1);
    EXPECT_EQ(left_, 1) << "one press counts";
    EXPECT_FALSE(Shown(&screen));
}

TEST_F(Boards, ADraftOpensOnItsLastRound) {
    const auto data = Golfers(ConfMatchEnum::Tier_B, 40, 2);
    // With a draft result in the data, the board opens on the last round, here round 2, instead of
    // on all rounds.
    data->draftResult = std::make_shared<DraftResult>(ConfEventEnum::Draft, ConfMatchEnum::Tier_B,
                                                      std::vector<PlayerData>(), 25, nullptr);
    EXPECT_EQ(Tabs(Open<BattlePlayersDataUI>(data).roundToggles), "ALL R 1 R 2*");
}

TEST_F(Boards, TheHeadOfACompetitionSlidesIn) {
    auto& head =
        *Templates::Make("BattleComTopInfoItem", Canvas::Main().Content()->GetNode())->Get<BattleComTopInfoItem>();
    // The last argument is the round. With 0 the stage name stands alone, and with 2 a coloured R2
    // is added behind it.
    head.SetData(Date(2025, 10, 16), "Copper Pin", "Playoffs", 0);
    EXPECT_EQ(head.stageNameText->text.Get(), "Playoffs");
    head.SetStageName("Playoffs", 2);
    EXPECT_EQ(head.stageNameText->text.Get(), "Playoffs<color=#FFED52>  R2</color>");
    head.PlayShowAnim();
    // Right after the start the name's background is moved left by its full width, and it ends at
    // 0. Meanwhile the stage's background widens from 300 to 593.
    EXPECT_EQ(head.matchNameBg->AnchoredPosition().x, -head.matchNameBg->Width());
    EXPECT_FLOAT_EQ(head.stageNameBg->Width(), 300);
    Run(1);
    EXPECT_EQ(head.matchNameBg->AnchoredPosition().x, 0);
    EXPECT_FLOAT_EQ(head.stageNameBg->Width(), 593);
}

using RoundFaults = Boards;
TEST_F(RoundFaults, FewerGolfersAndMoreRoundsThanThereIsRoomFor) {
    // Seven rounds are given, but the tabs end with the fourth.
    auto& screen = Open<BattlePlayersDataUI>(Golfers(ConfMatchEnum::CGL, 4, 7));
    EXPECT_EQ(Tabs(screen.roundToggles), "ALL* R 1 R 2 R 3 R 4");
    int shown = 0;
    // Adds 1 for each item that is shown, which must come to one for each of the four golfers.
    for (const auto& row : screen.battlePlayerCGLPlayoffDataItemList) shown += Shown(row.Get());
    EXPECT_EQ(shown, 4);
    EXPECT_FALSE(Shown(screen.locateSelfButton));
    screen.nextBtn->Click();
    Run(0.1);
    EXPECT_EQ(left_, 1);
    // Too many rounds and few golfers are handled without a warning.
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}
