// Configuration tables: how they are loaded, how their rows are found, and what is logged.
#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/MissingData.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfUtil.h"
#include "data/conf/OrderedRows.h"
#include "engine/base/Resources.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {
// Builds the table from text instead of a file and puts it into the shared ConfigManger, where
// ConfTable finds it. The path is passed on because log messages name it.
template <class Row>
void Load(std::string_view text) {
    const TableInfo& info = TableInfoOf<Row>();
    auto table = info.createTable(info);
    table->LoadText(text, "Config/Auto/" + info.name);
    ConfigManger::Instance().ReplaceTable(std::move(table));
}

// GoogleTest creates the fixture anew for each test, so the log is captured from before the first
// line of a test until after its last.
class Tables : public testing::Test {
protected:
    LogCapture log_;
};

TEST_F(Tables, FilesAreNamedAfterRowClassesInSnakeCase) {
    // Every capital starts a new word, even within abbreviations, so TV becomes t_v. Digits do not
    // start one: Match1vs1 stays together. A class name with different capitals therefore looks
    // for a different file.
    const std::pair<const char*, const char*> names[] = {{"ConfLiveTVDialog", "conf_live_t_v_dialog"},
                                                         {"ConfPvpMatch1vs1Npc", "conf_pvp_match1vs1_npc"},
                                                         {"ConfPvPGreenReward", "conf_pv_p_green_reward"},
                                                         {"ConfTalent2", "conf_talent2"}};
    for (const auto& [row, file] : names) EXPECT_EQ(SnakeCase(row), file);
    EXPECT_EQ(AllTables().size(), 120u);
    // Pins positions as well as names, because the tables are loaded in the order of this list.
    EXPECT_EQ(AllTables()[34].name, "conf_golf_shaft_star");
    EXPECT_EQ(AllTables()[119].name, "conf_pvp_notification");
}

TEST_F(Tables, OneTableIsLoadedPerFrame) {
    // The coroutine runs up to its first pause at once, so the first table is already loaded
    // before any frame has run. That is why the loop checks the log first and runs the frame
    // afterwards.
    AutoLoadConf::Instance().StartCoroutine(AutoLoadConf::LoadConf());
    for (std::size_t loaded = 1; loaded <= AllTables().size(); ++loaded) {
        const auto lines = log_.TakeLines(LogLevel::Information);
        EXPECT_THAT(lines, ElementsAre("GOLF: load table:" + AllTables()[loaded - 1].name));
        Scene::RunFrame(0.02);
    }
    // One more frame must load nothing: the coroutine has ended and does not start over.
    Scene::RunFrame(0.02);
    EXPECT_THAT(log_.TakeLines(LogLevel::Information), IsEmpty());
}

TEST_F(Tables, RowsAreFoundByTheirKey) {
    // The third row repeats id 1, and the id of the fourth is no number.
    Load<ConfPrestige>("Id,Name,FansMin\n1,cs_a,0\n2,cs_b,10\n1,cs_c,20\nx,cs_d,30\n");
    const auto& table = ConfTable<ConfPrestige>();
    // The list keeps all four rows, including the one with the repeated id; only the lookup by id
    // is limited to the first of them.
    EXPECT_EQ(table.GetList().size(), 4u);
    EXPECT_EQ(table.GetByID(1)->FansMin, 0);
    // The unreadable id "x" was read as 0, so its row is found under 0.
    EXPECT_EQ(table.GetByID(0)->FansMin, 30);
    EXPECT_EQ(table.GetByID(3), nullptr);
    EXPECT_THROW(table.GetOrThrow(3), MissingDataError);
    // The unreadable id is reported before the repeated one although it stands in a later row: the
    // ids are indexed only after all rows have been read.
    EXPECT_THAT(log_.TakeLines(),
                ElementsAre("ParseString error:\"x\" is no whole number",
                            "table Config/Auto/conf_prestige An item with the same id has already been added. id: 1"));
}

TEST_F(Tables, RowsAreFoundByKeysOfSeveralColumns) {
    // The file has Hole before CourseId, but the key is CourseId, then Hole. The order of the key
    // parts does not follow the columns of the file.
    Load<ConfPvpCourseMap>("Hole,CourseId,Par\n3,2101,4\n3,2101,5\n");
    Load<ConfPvpBirdieCourseMap>("CourseId,Hole,OldTag,Par\n5,3,1,3\n5,3,0,4\n-5,3,0,5\n");
    const auto& holes = ConfTable<ConfPvpCourseMap>();
    EXPECT_EQ(holes.GetByIDS({2101, 3})->Par, 4);
    // A key matches only with its parts in the right order and number: swapped, too short or too
    // long ones find nothing rather than a near match.
    EXPECT_EQ(holes.GetByIDS({3, 2101}), nullptr);
    EXPECT_EQ(holes.GetByIDS({2101}), nullptr);
    EXPECT_EQ(holes.GetByIDS({2101, 3, 0}), nullptr);
    Load<ConfScheduleStage>("MatchId,Stage,Name\n1004,1,cs_a\n1004,2,cs_b\n");
    // The enum value stands for the match id 1004 in the key, and Stage 2 picks the second row.
    EXPECT_EQ(ConfTable<ConfScheduleStage>().GetByIDS({ConfMatchEnum::Tier_S, 2})->Name.Key(), "cs_b");
    EXPECT_EQ(ConfTable<ConfPvpBirdieCourseMap>().GetByIDS({5, 3, 0})->Par, 4);
    // The sign counts as part of the key: 5 and -5 lead to different rows, and no duplicate is
    // logged for them.
    EXPECT_EQ(ConfTable<ConfPvpBirdieCourseMap>().GetOrThrow({-5, 3, 0}).Par, 5);
    EXPECT_THROW(holes.GetOrThrow({1, 2}), MissingDataError);
    EXPECT_THAT(log_.TakeLines(),
                ElementsAre("table Config/Auto/conf_pvp_course_map An item with the same composite key has "
                            "already been added. Key: 2101,3"));
}

TEST_F(Tables, MissingFileGivesAnEmptyTableThatIsNotReloaded) {
    // The roots are shared by the whole program, so they are kept here and put back below.
    const auto roots = Resources::Roots();
    TempFolder folder;
    Resources::SetRoots({folder / ""});
    // A manager of its own starts without tables, whatever the shared one has loaded in other
    // tests.
    ConfigManger tables;
    // Null means not loaded yet; after a failed load there is an empty table instead, so callers
    // can tell the two apart.
    EXPECT_EQ(tables.GetTable<ConfRoles>(), nullptr);
    tables.LoadTable<ConfRoles>("conf_roles");
    ASSERT_NE(tables.GetTable<ConfRoles>(), nullptr);
    EXPECT_THAT(tables.GetTable<ConfRoles>()->GetList(), IsEmpty());
    EXPECT_THAT(log_.TakeLines(),
                ElementsAre("Load , t == null , path is Config/Auto/conf_roles",
                            StartsWith("load local data table <Config/Auto/conf_roles> with exception:")));
    Resources::SetRoots(roots);
    // The failed load counts as done: with the roots back in place, a second call neither reads
    // the file nor logs anything.
    tables.LoadTable<ConfRoles>("conf_roles");
    EXPECT_THAT(tables.GetTable<ConfRoles>()->GetList(), IsEmpty());
    // Shows that the roots do work again, so the empty table above is not due to them.
    tables.LoadTable<ConfAge>("conf_age");
    EXPECT_EQ(tables.GetTable<ConfAge>()->GetList().size(), 43u);
    EXPECT_THAT(log_.TakeLines(), IsEmpty());
}

TEST_F(Tables, RowIsFoundByRankAndGroup) {
    // RankPointId is the group, and Rank is the last rank a row covers. Group 2 has no Order 4,
    // and group 3 has no Order 1.
    Load<ConfRankPoint>(
        "RankPointId,Order,Rank,Pts\n1,1,1,100\n1,2,3,50\n1,3,10,20\n2,1,5,9\n2,2,4,8\n2,3,6,7\n2,5,9,6\n3,2,1,5\n");
    const auto points = [](int rank, int group) {
        const ConfRankPoint* const step = ConfigRowForRank<ConfRankPoint>(rank, group);
        return step ? step->Pts : 0;
    };
    // Rows are tried by Order from 1 until one covers the rank. Ranks 2 and 3 get the 50 points of
    // the row with Rank 3, and 11 is past the last row. In group 2, rank 7 gets nothing: the
    // search ends at the missing Order 4 and does not reach the row with Rank 9. Group 3 ends
    // before its first row for the same reason.
    const std::tuple<int, int, int> cases[] = {{1, 1, 100}, {2, 1, 50}, {3, 1, 50}, {10, 1, 20}, {11, 1, 0},
                                               {5, 2, 9},   {6, 2, 7},  {7, 2, 0},  {1, 3, 0},   {1, 4, 0}};
    for (const auto& [rank, group, expectedPoints] : cases)
        EXPECT_EQ(points(rank, group), expectedPoints) << rank << " in " << group;
    // Orders 1 to 3 are returned; the row after the gap is left out here, too.
    EXPECT_EQ(ConfigRowsByOrder<ConfRankPoint>(2).size(), 3u);
    Load<ConfCelebrityRankReward>("Order,Rank,Reward\n1,1,a\n2,2,b\n");
    // A table without a group column is searched by rank alone.
    EXPECT_EQ(ConfigRowForRank<ConfCelebrityRankReward>(2)->Reward, "b");
}

TEST_F(Tables, TextsFollowTheLanguage) {
    const TempFolder folder;
    i18nManager::_LoadI18NTxt("key,en,de\ncs_t_name,Spoon,Löffel\n");
    Load<ConfPrestige>("Id,Name\n1,cs_t_name\n");
    // The row is fetched once and kept: it holds the key of the text, and Text looks up the
    // current language at each call, so no reload is needed after a change.
    const ConfPrestige& row = ConfTable<ConfPrestige>().GetOrThrow(1);
    i18nManager::SetLanguageType("en");
    EXPECT_EQ(row.Name.Text(), "Spoon");
    i18nManager::SetLanguageType("de");
    EXPECT_EQ(row.Name.Text(), "Löffel");
    // The language is shared by all tests, so English is set again for those that follow.
    i18nManager::SetLanguageType("en");
}

TEST_F(Tables, GolferNamesFestivalsAndCountriesAreFound) {
    Load<ConfName>("Id,FirstName,LastName\n1,Ada,\u00a0Quill\n");
    // With a single row the random choice has one possible result. The names are joined without an
    // added space; the no-break space comes from the data and is not trimmed.
    EXPECT_EQ(NameGenerator::GetOneName(), "Ada\u00a0Quill");
    Load<ConfIndividualFestivalRewardGroup>("Id,StartTime,EndTime\n1,10,20\n2,15,30\n");
    // Start and end both belong to a festival. From 15 to 20 the two overlap and the first row
    // wins, so the second one shows only from 21 on.
    const std::pair<int, int> festivals[] = {{9, 0}, {10, 1}, {20, 1}, {21, 2}, {30, 2}, {31, 0}};
    for (const auto& [second, id] : festivals) {
        const auto* const festival = FestivalUtil::GetIndividualFestival(second);
        EXPECT_EQ(festival ? festival->Id : 0, id) << second;
    }
    i18nManager::_LoadI18NTxt("key,en\ncs_t_us,Home\ncs_t_se,Sweden\n");
    Load<ConfCountry>("Id,Name\n840,cs_t_us\n752,cs_t_se\n");
    EXPECT_EQ(i18nEnumTool::Name(ConfCountryEnum::SE), "Sweden");
    // FI has no row, so the name of row 840 is used and the missing country is logged.
    EXPECT_EQ(i18nEnumTool::Name(ConfCountryEnum::FI), "Home");
    EXPECT_THAT(log_.TakeLines(),
                ElementsAre("GOLF: i18nEnumTool , Name , confCountry != null , confCountryEnum = FI"));
}
}  // namespace
