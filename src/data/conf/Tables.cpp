/*
 * Builds the description of each config table from a single list of row classes. TABLES is
 * expanded several times with different macros: into an enumeration that numbers the classes, a
 * map from class to number, the TableInfo objects, and the instantiations of TableInfoOf. As the
 * expansions share one order, a class's number is also its index in AllTables. The descriptions
 * are made on the first call of AllTables; look-ups by class go through TableInfoOf, those by name
 * through FindTable.
 */
#include "data/conf/Tables.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "core/ColumnList.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfPvpMatches.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"

// All tables, in the order of loading. A NAMED table has a row for each name of its enumeration, and may have more.
#define TABLES(PLAIN, NAMED)                                                        \
    NAMED(ConfCountry, ConfCountryEnum)                                             \
    PLAIN(ConfAge)                                                                  \
    PLAIN(ConfRoles)                                                                \
    PLAIN(ConfBaseProp)                                                             \
    PLAIN(ConfName)                                                                 \
    PLAIN(ConfShop)                                                                 \
    PLAIN(ConfShopBox)                                                              \
    PLAIN(ConfBoxReward)                                                            \
    PLAIN(ConfBattlePassReward)                                                     \
    PLAIN(ConfTriggerShop)                                                          \
    NAMED(ConfTriggerShopType, ConfTriggerShopTypeEnum)                             \
    PLAIN(ConfSpecialTrain)                                                         \
    PLAIN(ConfPersonalTrian)                                                        \
    PLAIN(ConfHofNpc)                                                               \
    PLAIN(ConfLiveTVDialog)                                                         \
    PLAIN(ConfExchange)                                                             \
    NAMED(ConfTourBuyTicket, ConfTourBuyTicketEnum)                                 \
    PLAIN(ConfRetireText)                                                           \
    PLAIN(ConfTalent2)                                                              \
    PLAIN(ConfTalentLevelUp)                                                        \
    PLAIN(ConfTalentGroupLevelUp)                                                   \
    NAMED(ConfTalentGroup, ConfTalentGroupEnum)                                     \
    NAMED(ConfTalentEffect, ConfTalentEffectEnum)                                   \
    PLAIN(ConfLuckyWheel)                                                           \
    PLAIN(ConfLuckWheelMilestone)                                                   \
    NAMED(ConfXmasTask, ConfXmasTaskEnum)                                           \
    PLAIN(ConfXmasExchange)                                                         \
    PLAIN(ConfXmasRewardPool)                                                       \
    NAMED(ConfPlayStyle, ConfPlayStyleEnum)                                         \
    NAMED(ConfCoreAbility, ConfCoreAbilityEnum)                                     \
    NAMED(ConfAbility, ConfAbilityEnum)                                             \
    PLAIN(ConfAbilityLevel)                                                         \
    NAMED(ConfTalent, ConfTalentEnum)                                               \
    NAMED(ConfGolfBall, ConfGolfBallEnum)                                           \
    PLAIN(ConfGolfShaftStar)                                                        \
    NAMED(ConfGolfShaft, ConfGolfShaftEnum)                                         \
    PLAIN(ConfGolfShaftInfo)                                                        \
    PLAIN(ConfGolfShaftAttribute)                                                   \
    NAMED(ConfMainMsg, ConfMainMsgEnum)                                             \
    PLAIN(ConfTimeline)                                                             \
    PLAIN(ConfGameEventUser)                                                        \
    PLAIN(ConfGameEventUserChoose)                                                  \
    PLAIN(ConfEventContent)                                                         \
    NAMED(ConfEvent, ConfEventEnum)                                                 \
    NAMED(ConfNCAAArea, ConfNCAAAreaEnum)                                           \
    PLAIN(ConfNpc)                                                                  \
    PLAIN(ConfIndividualTourRule)                                                   \
    PLAIN(ConfIndividualTourRankReward)                                             \
    PLAIN(ConfIndividualTourStatsReward)                                            \
    NAMED(ConfIndividualFestivalRewardGroup, ConfIndividualFestivalRewardGroupEnum) \
    PLAIN(ConfRankErning)                                                           \
    PLAIN(ConfRankBattlePassPoint)                                                  \
    PLAIN(ConfRankPoint)                                                            \
    PLAIN(ConfCourse)                                                               \
    PLAIN(ConfCourseRecord)                                                         \
    PLAIN(ConfTeam)                                                                 \
    PLAIN(ConfMatchCD)                                                              \
    NAMED(ConfMatch, ConfMatchEnum)                                                 \
    PLAIN(ConfMatchNPCWeight)                                                       \
    NAMED(ConfMatchType, ConfMatchTypeEnum)                                         \
    PLAIN(ConfMatchTalent)                                                          \
    PLAIN(ConfMatchTalentRandom)                                                    \
    PLAIN(ConfMatchTalentRandomDesc)                                                \
    PLAIN(ConfMatchEligibility)                                                     \
    PLAIN(ConfTarget)                                                               \
    PLAIN(ConfSchedule)                                                             \
    NAMED(ConfScheduleType, ConfScheduleTypeEnum)                                   \
    PLAIN(ConfScheduleStage)                                                        \
    NAMED(ConfCelebrityNpcType, ConfCelebrityNpcTypeEnum)                           \
    PLAIN(ConfCelebrityNpc)                                                         \
    PLAIN(ConfCelebrityRankReward)                                                  \
    PLAIN(ConfHoleShaft)                                                            \
    PLAIN(ConfSigleHoleRange)                                                       \
    PLAIN(ConfAchv)                                                                 \
    PLAIN(ConfAchvPointReward)                                                      \
    PLAIN(ConfAchvGroup)                                                            \
    NAMED(ConfAchvTrigger, ConfAchvTriggerEnum)                                     \
    NAMED(ConfHonor, ConfHonorEnum)                                                 \
    PLAIN(ConfPrestige)                                                             \
    PLAIN(ConfShaftChip)                                                            \
    NAMED(ConfResource, ConfResourceEnum)                                           \
    NAMED(ConfItemType, ConfItemTypeEnum)                                           \
    NAMED(ConfGoods, ConfGoodsEnum)                                                 \
    PLAIN(ConfPvpQuest)                                                             \
    NAMED(ConfPvpQuestTrigger, ConfPvpQuestTriggerEnum)                             \
    PLAIN(ConfPvpShop)                                                              \
    PLAIN(ConfPvpBattlePassReward)                                                  \
    PLAIN(ConfPvpPrestige)                                                          \
    PLAIN(ConfPvpBoxReward)                                                         \
    NAMED(ConfPvpBox, ConfPvpBoxEnum)                                               \
    PLAIN(ConfPvpAchv)                                                              \
    PLAIN(ConfPvpAchvPointReward)                                                   \
    PLAIN(ConfPvpAchvGroup)                                                         \
    NAMED(ConfPvpAchvTrigger, ConfPvpAchvTriggerEnum)                               \
    PLAIN(ConfPvPMatchWeeklyReward)                                                 \
    NAMED(ConfPvpGroundType, ConfPvpGroundTypeEnum)                                 \
    PLAIN(ConfPvpBirdieCourseMap)                                                   \
    PLAIN(ConfPvpConquestCourse)                                                    \
    PLAIN(ConfPvpMatch1vs1Npc)                                                      \
    PLAIN(ConfPvpMatch1vs1)                                                         \
    PLAIN(ConfPvpConquestCourseMap)                                                 \
    NAMED(ConfPvpConquestCoursePass, ConfPvpConquestCoursePassEnum)                 \
    PLAIN(ConfPvpFightMessage1v1)                                                   \
    PLAIN(ConfPvpGreenCourseMap)                                                    \
    PLAIN(ConfPvPGreenReward)                                                       \
    PLAIN(ConfPvpGreenCourse)                                                       \
    PLAIN(ConfPvpCourse)                                                            \
    PLAIN(ConfPvpCourseMap)                                                         \
    PLAIN(ConfPvpOfflineRule)                                                       \
    PLAIN(ConfPvpDailyReward)                                                       \
    NAMED(ConfPvpBall, ConfPvpBallEnum)                                             \
    PLAIN(ConfPvpClubStar)                                                          \
    NAMED(ConfPvpClub, ConfPvpClubEnum)                                             \
    PLAIN(ConfPvpClubAttribute)                                                     \
    NAMED(ConfPvpClubType, ConfPvpClubTypeEnum)                                     \
    NAMED(ConfPvpResource, ConfPvpResourceEnum)                                     \
    NAMED(ConfPvpItemType, ConfPvpItemTypeEnum)                                     \
    NAMED(ConfPvpGoods, ConfPvpGoodsEnum)                                           \
    NAMED(ConfPvpGoodsType, ConfPvpGoodsTypeEnum)                                   \
    PLAIN(ConfPvpNotification)

namespace {
// TABLES applies its first argument to the PLAIN entries and its second to the NAMED ones, so each
// use of the list needs a pair of macros like these two.
#define NUMBER_PLAIN(Row) kNumberOf##Row,
#define NUMBER_NAMED(Row, Enum) kNumberOf##Row,
// Numbers the tables from 0 in list order: kNumberOfConfCountry is 0, kNumberOfConfAge 1,
// kNumberOfConfRoles 2. Moving a line in the list changes these numbers and the order of loading
// together, so they can't get out of step.
enum { TABLES(NUMBER_PLAIN, NUMBER_NAMED) };

// Gives the number of a row class at compile time. The general template has no definition, so only
// the specializations made from the list have a kValue; using it with another class doesn't
// compile.
template <class Row>
struct TableIndexOf;
#define NUMBER_OF_PLAIN(Row)                          \
    template <>                                       \
    struct TableIndexOf<Row> {                        \
        static constexpr int kValue = kNumberOf##Row; \
    };
#define NUMBER_OF_NAMED(Row, Enum) NUMBER_OF_PLAIN(Row)
TABLES(NUMBER_OF_PLAIN, NUMBER_OF_NAMED)

template <class Row>
TableInfo DescribeTable(const char* className, const std::vector<EnumEntry>& (*names)()) {
    // The table's name comes from the text of the class name, so renaming a row class also renames
    // its table: ConfMatchCD gives "conf_match_c_d". The function that creates the table is set
    // further down, and loadIndex in DescribeTables.
    TableInfo info{.name = SnakeCase(className), .columns = ColumnsOf<Row>(), .rowNames = names};
    // kKey names the key columns, separated by commas, with or without spaces. Their order is the
    // order in which look-ups by several columns must pass the numbers.
    std::string_view remainingKey = Row::kKey;
    while (!remainingKey.empty()) {
        const std::string_view columnName = remainingKey.substr(0, remainingKey.find(','));
        const TableColumn* column = info.FindColumn(columnName);
        // A key column that doesn't exist is an error in the program, not in the data. The
        // exception leaves the static list in AllTables uninitialized, so a later call would try
        // again and throw again.
        if (!column) throw std::logic_error(std::string(className) + " has no key column " + std::string(columnName));
        // Stored as an index, not as a pointer: the TableInfo is copied into the vector of all
        // tables, and a pointer would still refer to the columns of the object it was copied from.
        info.key.push_back(static_cast<int>(column - info.columns.data()));
        // Skips the name and the commas and spaces after it. With a key "Group, Order" the search
        // starts at 5 and finds the "O" at 7, so 7 characters go and "Order" is left. After the
        // last column the search returns npos; min then limits the removal to what is left, which
        // empties the text and ends the loop.
        remainingKey.remove_prefix(
            std::min(remainingKey.size(), remainingKey.find_first_not_of(", ", columnName.size())));
    }
    // Code that walks over all tables doesn't know Row, so the way to create a ConfigTable of the
    // right type is kept with the description. The lambda must not capture anything, or it could
    // not become a plain function pointer. The table keeps a reference to the TableInfo it is
    // given, which therefore has to outlive it.
    info.createTable = [](const TableInfo& tableInfo) -> std::unique_ptr<IConfigTable> {
        return std::make_unique<ConfigTable<Row>>(tableInfo);
    };
    return info;
}

std::vector<TableInfo> DescribeTables() {
// #Row turns the class name into text for SnakeCase. The comma at the end separates the entries of
// the braced list, which may end with one.
#define DESCRIBE_PLAIN(Row) DescribeTable<Row>(#Row, nullptr),
// Only the address of EnumList is stored here; the names are fetched when rowNames is called.
// Plain tables have a null pointer instead, so callers must check it first.
#define DESCRIBE_NAMED(Row, Enum) DescribeTable<Row>(#Row, &EnumList<Enum>),
    std::vector<TableInfo> tables = {TABLES(DESCRIBE_PLAIN, DESCRIBE_NAMED)};
    for (std::size_t i = 0; i < tables.size(); ++i) tables[i].loadIndex = static_cast<int>(i);
    return tables;
}
}  // namespace

// The list is built once, on the first call; other threads that call this meanwhile wait for it.
// As the vector never changes afterwards, references and pointers to its elements stay valid,
// which tables and look-ups depend on.
const std::vector<TableInfo>& AllTables() {
    static const std::vector<TableInfo> tables = DescribeTables();
    return tables;
}

// Uses the class's number as an index, without a search by name, as this runs on every call of
// ConfTable. Since the body is not in the header, other source files depend on the instantiations
// made below.
template <class Row>
const TableInfo& TableInfoOf() {
    return AllTables()[TableIndexOf<Row>::kValue];
}
// An explicit instantiation makes the compiler emit the function for a class, so that other source
// files can link against it. A new table thus needs its line in TABLES before ConfTable can be
// used with it.
#define TABLE_OF_PLAIN(Row) template const TableInfo& TableInfoOf<Row>();
#define TABLE_OF_NAMED(Row, Enum) TABLE_OF_PLAIN(Row)
TABLES(TABLE_OF_PLAIN, TABLE_OF_NAMED)

const TableInfo* FindTable(std::string_view name) {
    const auto& tables = AllTables();
    const auto found = std::find_if(tables.begin(), tables.end(), [&](const TableInfo& t) { return t.name == name; });
    return found == tables.end() ? nullptr : &*found;
}

// The result points into this object's own columns and is valid only as long as they are.
// DescribeTable subtracts the start of the vector from it to get the column's index.
const TableColumn* TableInfo::FindColumn(std::string_view column) const {
    const auto equalIgnoringCase = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
    for (const TableColumn& c : columns) {
        const std::string_view name = c.name;
        // With both ends given, std::equal also compares the lengths, so "Order" doesn't match a
        // longer name that begins with it.
        if (std::equal(name.begin(), name.end(), column.begin(), column.end(), equalIgnoringCase)) return &c;
    }
    return nullptr;
}

// With the default separator, the text is also the key of the composite index and has to equal
// what JoinKey in ConfigTable.cpp makes of a look-up. `row` must point to a row of the class that
// `info` describes, as void* leaves no way to check it.
std::string KeyText(const TableInfo& info, const void* row, std::string_view separator) {
    std::string key;
    for (const int columnIndex : info.key) {
        if (!key.empty()) key += separator;
        key += std::to_string(CSVService::GetNumber(info.columns[columnIndex], row));
    }
    return key;
}

// Treats each capital on its own, so abbreviations fall apart: "ConfNCAAArea" becomes
// "conf_n_c_a_a_area". Digits get no underscore: "ConfTalent2" becomes "conf_talent2". A change
// here alters the names of all tables, and the table files would have to be renamed with it.
std::string SnakeCase(std::string_view name) {
    std::string snake;
    for (const char c : name) {
        if (std::isupper(c) && !snake.empty()) snake += '_';
        snake += static_cast<char>(std::tolower(c));
    }
    return snake;
}
