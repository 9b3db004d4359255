// Rankings: what a row shows, who is in which ranking, and which tab and rows are visible when a ranking opens.
#include <gmock/gmock.h>

#include "../../CareerScreensTest.h"
#include "career/competitions/screens/CompetitionScreens.h"
#include "career/competitions/screens/HistoryRank.h"
#include "career/competitions/screens/SeasonRankUI.h"
#include "career/competitions/screens/WorldRankUI.h"
#include "career/flow/CareerQueries.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "engine/template/Theme.h"

using testing::ElementsAre;
using testing::IsEmpty;
using enum ConfMatchEnum;

namespace {
// Fixture for the ranking rows and screens. MakeGolfer and MakeSeason build the input, from which
// the VO classes make the ranking rows. RowText and RankTexts turn rows into short texts, so one
// comparison covers a whole row or ranking.
class Rankings : public CareerScreensTest {
protected:
    static constexpr int kMyCollegeId = 300046;
    void SetUp() override {
        CareerScreensTest::SetUp();
        RegisterCompetitionScreens();
    }

    // World points are ten times the points, so an expected text shows which of the two a row has
    // used. With 4 matches, 1250 points give an average of 312.50.
    static PlayerData MakeGolfer(int id, int team, int rank, int points) {
        PlayerData player = MakePlayer(id, team, 0);
        player.rank = rank;
        AddMatchData(player.stats, MatchDataId::POINT, points);
        AddMatchData(player.stats, MatchDataId::WORLD_POINT, 10 * points);
        AddMatchData(player.stats, MatchDataId::MATCH_COUNT, 4);
        AddMatchData(player.stats, MatchDataId::TOTAL, -3);
        return player;
    }

    // The visible parts of a row as text: stripe, band of the player's row, medal, badge, then all texts; "!" marks
    // white ones.
    template <class Record>
    static std::string RowText(const char* templateName, int index, Record record, const char* rankT = "") {
        // The record is a copy, so the fixed name and the rank prefix do not reach the caller's
        // data.
        record.PlayerName = "N";
        record.RankT = rankT;
        RankItem& row = *Templates::Make(templateName, Canvas::Main().Content()->GetNode())->Get<RankItem>();
        row.SetData(index, record);
        std::string text = row.stripes->isLight ? "light" : "dark";
        if (IsActive(row.ownBand->Get<RectTransform>())) text += " own";
        // Not all row templates have a medal and a badge, so the fields are tested for null before
        // they are used.
        for (const auto* image : {&row.medal, &row.badge}) {
            // The common start of the sprite name is cut off, which leaves texts such as
            // "rankIcon/2_blank".
            if (*image && IsActive(*image))
                text += " " + (*image)->sprite.Get()->name.substr(std::string("SpriteAtlas/").size());
        }
        const auto addText = [&](const Text* label) {
            text += " " + label->text.Get() + (label->color.Get() == ThemeColor("white") ? "!" : "");
        };
        addText(row.rank);
        addText(row.playerName);
        for (const auto& figure : row.figures) addText(figure.Get());
        return text;
    }

    static std::shared_ptr<MatchBase> MakeSeason(ConfMatchEnum matchId, const std::vector<PlayerData>& players) {
        auto season = std::make_shared<MatchBase>();
        season->matchId = matchId;
        season->stage = 1;
        // Players are stored by id, so a second golfer with the same id would replace the first.
        for (const PlayerData& player : players) season->players[player.playerId] = player;
        return season;
    }
    // Puts the prefix before the rank, so a shared second place reads "T2" and an unshared one
    // "2".
    static std::vector<std::string> RankTexts(const RankRows& rows) {
        std::vector<std::string> ranks;
        for (const auto& row : rows) ranks.push_back(row->RankT + std::to_string(row->Rank));
        return ranks;
    }
};

TEST_F(Rankings, RowShowsAllValuesOfItsRecord) {
    // The age is fixed because the last row below expects "20!".
    FastLink::RoleMiniData().age = 20;
    const int me = FastLink::RoleId();
    const PlayerData secondPlayer = MakeGolfer(100001, kMyCollegeId, 2, 1250),
                     mine = MakeGolfer(me, kMyCollegeId, 12, 50);
    const std::string flag = "country/" + std::to_string(static_cast<int>(Country(secondPlayer)));
    const auto age = std::to_string(Age(secondPlayer));

    EXPECT_EQ(RowText("RankItem", 0, SeasonRankItemData(secondPlayer), "T"),
              "dark rankIcon/2_blank " + flag + " T2 N 1,250 4 312.50");
    // The world ranking uses the world points: 10 * 50 = 500, and 500 / 4 = 125.00. Rank 12 gets
    // no medal.
    EXPECT_EQ(RowText("RankItem", 1, WorldRankItemData(mine, 12)), "light own country/840 12! N! 500! 4! 125.00!");
    // The rank comes from the second argument, 3, and not from the golfer's own rank of 12. On a
    // medal the rank is not white even in the player's row, hence "T3" without a mark.
    EXPECT_EQ(RowText("RankItem", 1, SeasonRankCGLItemData(mine, 3), "T"),
              "light own rankIcon/3_blank ncaaTeam/300046 T3 N! 50! 4! 12.50!");
    // A golfer without results has rank 0, shown as "--", and the average must be 0.00 although
    // there are no matches to divide by.
    EXPECT_EQ(RowText("RankItem", 0, SeasonRankItemData(MakePlayer(100001, 0, 0))), "dark " + flag + " -- N 0 0 0.00");
    EXPECT_EQ(RowText("ResultMyTeamPlayerItem", 0, ResultMyTeamPlayerData(secondPlayer)), "dark 2 N " + age + " -3");
    EXPECT_EQ(RowText("DataUICGLTeamPlayerItem", 1, DataUICGLTeamPlayerData(mine)), "light own 12! N! Third year!");
    // These rows start with the light stripe, unlike the others. The badge depends on the
    // competition: the college for CGL, the country for Tier_B.
    EXPECT_EQ(RowText("ScheduleEndPlayerRankItem", 0, ScheduleEndPlayerRankData(secondPlayer, CGL)),
              "light rankIcon/2_blank ncaaTeam/300046 2 N " + age + " -3");
    EXPECT_EQ(RowText("ScheduleEndPlayerRankItem", 1, ScheduleEndPlayerRankData(mine, Tier_B)),
              "dark own country/840 12! N! 20! -3!");
}

TEST_F(Rankings, PastSeasonsAppearOneAfterAnother) {
    auto& list = *Templates::Make("HistoryRankOSA", Canvas::Main().Content()->GetNode())->Get<HistoryRankOSA>();
    HistoryRankOSA::Datas seasons;
    for (const int rank : {3, 0, 11}) seasons.push_back(std::make_shared<HistoryRankData>(2030, rank, "Tour"));
    list.SetData(seasons);
    // The time is chosen so that the first row is fully open at a width of 220 while the third is
    // still opening, as the last two checks require.
    Run(0.36f);
    std::vector<std::string> cells;
    for (const ListRow* row : list.VisibleRows()) {
        const auto& cell = *row->root->Get<HistoryRankItem>();
        cells.push_back(cell.rankText->text.Get() + (IsActive(cell.rankIcon) ? "*" : ""));
    }
    // Rank 0 stands for no placing and is the one case here with an icon. The 11 checks that the
    // ending is not simply taken from the last digit.
    EXPECT_THAT(cells, ElementsAre("3rd", "--*", "11th"));
    EXPECT_EQ(list.FindViewsHolder(0)->Item()->mask->Width(), 220);
    EXPECT_LT(list.FindViewsHolder(2)->Item()->mask->Width(), 220);
}

// Four areas have no golfers, one golfer's college is in no area, and another golfer is in no table.
TEST_F(Rankings, CollegeRankingOpensOnPlayersArea) {
    std::vector<PlayerData> players = {MakeGolfer(100001, 1, 1, 90), MakeGolfer(100002, 7, 1, 80),
                                       MakeGolfer(7, 1, 2, 70)};
    // The ranks run 3, 3, 3, 3, 4, 5 and so on up to 39, with points falling from 60 to 21.
    for (int i = 0; i < 40; ++i) players.push_back(MakeGolfer(100010 + i, 3, std::max(3, i), 60 - i));
    players.push_back(MakeGolfer(FastLink::RoleId(), kMyCollegeId, 30, 30));
    const auto season = MakeSeason(CGL, players);
    // College 7 is left out, so golfer 100002 gets into no area.
    season->groupTeams = {{1, {1, 2}}, {3, {3, kMyCollegeId}}};

    const auto data = std::make_shared<VOSeasonRankData>(season);
    EXPECT_THAT(log.TakeLines(), ElementsAre(testing::HasSubstr("conf_npc has no row 7")));
    EXPECT_EQ(data->RankDatas.size(), 6u);
    // Golfer 7 has the same college but no table row and is left out, so the first place is not
    // shared.
    EXPECT_THAT(RankTexts(data->RankDatas[ConfNCAAAreaEnum::East_Region]), ElementsAre("1"));
    const auto& south = data->RankDatas[ConfNCAAAreaEnum::South_Region];
    ASSERT_EQ(south.size(), 41u);
    // Ranks are counted anew within the area: the four golfers with rank 3 share first place, and
    // the next one is fifth.
    EXPECT_THAT(RankTexts({south.begin(), south.begin() + 5}), ElementsAre("T1", "T1", "T1", "T1", "5"));

    auto& screen = Open<SeasonRankUI>(data);
    // The toggles count from 0, so the third one belongs to the area of the player's college.
    EXPECT_TRUE(screen.areaToggles[2]->on);
    EXPECT_EQ(screen.seasonRankOSA->listData().size(), 41u);
    // The place is searched for because another golfer also has rank 30 and 30 points, so the
    // player may come before or after that one.
    const auto mine = std::ranges::find_if(south, [](const auto& row) { return row->IsMine; }) - south.begin();
    EXPECT_TRUE(screen.seasonRankOSA->FindViewsHolder(static_cast<int>(mine))) << "the player's row is in sight";
    screen.areaToggles[0]->on = true;
    EXPECT_EQ(screen.seasonRankOSA->listData().size(), 1u);
    // An area without golfers still has its tab and shows the empty message.
    screen.areaToggles[5]->on = true;
    EXPECT_TRUE(IsActive(screen.emptyNode->Get<RectTransform>()));
}

TEST_F(Rankings, SharedRanksAreMarkedWithT) {
    std::vector<PlayerData> players;
    // The id grows with the size of the list, because MakeSeason keeps one golfer for each id.
    for (const int rank : {1, 2, 2, 2, 5})
        players.push_back(MakeGolfer(100001 + static_cast<int>(players.size()), 0, rank, 9));
    const auto data = std::make_shared<VOSeasonRankData>(MakeSeason(Tier_A, players));
    EXPECT_THAT(RankTexts(data->SeasonRankItemDatas), ElementsAre("1", "T2", "T2", "T2", "5"));
    auto& screen = Open<SeasonRankUI>(data);
    EXPECT_FALSE(IsActive(screen.cGLAreaTab->Get<RectTransform>()));
    EXPECT_TRUE(screen.seasonRankOSA->FindViewsHolder(0)) << "without the player's row it opens at the top";
}

TEST_F(Rankings, EmptyRankingShowsAMessage) {
    // Three ways to have no ranking: no season, a competition without a season ranking even though
    // it has a golfer, and a season without golfers. Just the second one is logged.
    for (const auto& season : {std::shared_ptr<MatchBase>(), MakeSeason(The_Masters, {MakeGolfer(100001, 0, 1, 1)}),
                               MakeSeason(Tier_B, {})}) {
        EXPECT_TRUE(
            IsActive(Open<SeasonRankUI>(std::make_shared<VOSeasonRankData>(season)).emptyNode->Get<RectTransform>()));
    }
    EXPECT_THAT(log.TakeLines(), ElementsAre(testing::HasSubstr("match.matchId = The_Masters")));
}

TEST_F(Rankings, WorldRankingListsFiftyProfessionals) {
    auto& world = FastLink::RoleData().worldPointData;
    world.week = 20;
    for (int golfer = 1; golfer <= 60; ++golfer) {
        // The integer division makes pairs: golfer 1 gets 100 a week, golfers 2 and 3 get 99,
        // golfers 4 and 5 get 98. This gives the ranks 1, 2, 2, 4 below, and shared ranks get no
        // "T" here.
        for (int week = 0; week < 12; ++week) world.pointDic[100000 + golfer][week] = 100 - golfer / 2;
    }
    // The world ranking stays empty for a college season and for no season, even though the points
    // are there.
    EXPECT_THAT(VOWorldRankData(MakeSeason(CGL, {})).WorldRankItemDatas, IsEmpty());
    EXPECT_THAT(VOWorldRankData(nullptr).WorldRankItemDatas, IsEmpty());
    const VOWorldRankData data(MakeSeason(Tier_B, {}));
    // Sixty golfers have points, so the list must be cut at fifty.
    ASSERT_EQ(data.WorldRankItemDatas.size(), 50u);
    EXPECT_THAT(RankTexts({data.WorldRankItemDatas.begin(), data.WorldRankItemDatas.begin() + 4}),
                ElementsAre("1", "2", "2", "4"));
}
}  // namespace
