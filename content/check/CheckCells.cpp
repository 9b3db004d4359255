/*
 * Checks the cells of the configuration tables and adds what is wrong to a Report. CheckCells
 * walks the tables, their rows and their columns, and CheckCell picks the checks for a cell from
 * its TableColumn. The finders for items and texts know nothing of the report: they return the
 * first problem as text, or an empty text, which CheckCell leaves out. Repeated keys, rows that
 * code knows by name, and names shared between tables need more than one cell, so CheckCells looks
 * for them outside the cell checks.
 */
#include <algorithm>
#include <map>

#include "Check.h"
#include "core/CodecUtils.h"
#include "core/Csv.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfCourses.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/GoalRules.h"
#include "league/economy/Prizes.h"

namespace {
const IConfigTable& Table(const char* name) { return ConfigManger::Instance().Get(*FindTable(name)); }

// The types of items that a reward may have, each with the table that holds its ids. Boosts have none: null.
using TablesByItemType = std::map<int, const char*>;
// Keys become plain ints, so that two different enums can share one map type and FindItemError can
// take either map. If a type is listed twice, the later table wins.
template <class Type>
TablesByItemType MakeTablesByItemType(std::initializer_list<std::pair<Type, const char*>> tables) {
    TablesByItemType tablesByType;
    for (const auto& [type, table] : tables) tablesByType[static_cast<int>(type)] = table;
    return tablesByType;
}
// FindItemError recognises career items by the address of this map, so pass this object itself and
// not a copy. The null table for boosts skips the id lookup; IsBoostSold checks their id instead.
const TablesByItemType kCareerItems =
    MakeTablesByItemType<ConfItemTypeEnum>({{ConfItemTypeEnum::RESOUCE, "conf_resource"},
                                            {ConfItemTypeEnum::ABILITY, "conf_ability"},
                                            {ConfItemTypeEnum::GOODS, "conf_goods"},
                                            {ConfItemTypeEnum::GOLF_SHAFT, "conf_golf_shaft_info"},
                                            {ConfItemTypeEnum::SHAFT_CHIP, "conf_shaft_chip"},
                                            {ConfItemTypeEnum::BALL, "conf_golf_ball"},
                                            {ConfItemTypeEnum::EXP_BUFF, nullptr}});
const TablesByItemType kLeagueItems =
    MakeTablesByItemType<ConfPvpItemTypeEnum>({{ConfPvpItemTypeEnum::RESOURCE, "conf_pvp_resource"},
                                               {ConfPvpItemTypeEnum::GOODS, "conf_pvp_goods"},
                                               {ConfPvpItemTypeEnum::SHAFT, "conf_pvp_club"},
                                               {ConfPvpItemTypeEnum::BALL, "conf_pvp_ball"}});

// Whether the lucky ball's shop sells a boost of this many percent. While a boost runs, the shop only offers the next
// stronger one. So while one runs that the shop doesn't know, it could offer nothing.
bool IsBoostSold(int percent) {
    // A boost's id is its percent. For 20 percent the reward must begin with "6:20:"; the last
    // colon keeps 20 from matching 200. A boost further back in the reward doesn't count, nor does
    // an id without an exchange row.
    return std::ranges::any_of(ConfConst::LUCKYBALL_EXCHANGE_IDS, [&](int id) {
        const auto* const offer = ConfTable<ConfExchange>().GetByID(id);
        return offer && offer->Reward.starts_with(fmt::format("6:{}:", percent));
    });
}

// Types 3 and 5 can pay with whatever id they have, type 1 just with ids up to 3 and talent
// points. This doesn't test that the id exists: FindItemError looks it up before it asks.
bool CanPayWith(int type, int id) {
    if (type == 3 || type == 5) return true;
    return type == 1 && (id <= 3 || id == static_cast<int>(ConfResourceEnum::TALENT_POINT));
}

// Returns what is wrong with "type:id:count|...", or an empty text.
std::string FindItemError(const std::string& cell, const TablesByItemType& tables, bool isCost, int maxEntries) {
    const bool isCareer = &tables == &kCareerItems;
    std::set<std::pair<int, int>> seenItems;
    const auto parts = Split(cell, "|");
    // This limit has no value for "unlimited": with 0, a single entry is already too many.
    if (static_cast<int>(parts.size()) > maxEntries) return fmt::format("has more than {} entries", maxEntries);
    for (const std::string& part : parts) {
        const auto fields = Split(part, ":");
        int item[3];
        if (fields.size() != 3 || !TryParse(fields[0], item[0]) || !TryParse(fields[1], item[1]) ||
            !TryParse(fields[2], item[2])) {
            return "\"" + part + "\" is no type:id:count";
        }
        const auto [type, id, count] = item;
        const auto entry = tables.find(type);
        if (entry == tables.end()) return fmt::format("there is no item type {}", type);
        if (entry->second && Table(entry->second).FindIndex(id) < 0)
            return fmt::format("there is no {} {}", entry->second, id);
        if (count < 1) return "\"" + part + "\" gives nothing";
        // Only type and id make a repeat, whatever the counts: in "1:2:5|1:2:9" the second entry
        // is one. The insert stands before the rules for costs and clubs because both use its
        // result.
        const bool isRepeated = !seenItems.insert({type, id}).second;
        if (isCost && !CanPayWith(type, id)) return "\"" + part + "\" cannot be paid with";
        // Each entry could pass on its own while the sum is too much: with 100 in hand,
        // "1:1:60|1:1:60" passes twice but takes 120.
        if (isCost && isRepeated) return "\"" + part + "\" is taken twice, but each entry is checked alone";
        if (isCareer && entry->first == static_cast<int>(ConfItemTypeEnum::EXP_BUFF) && !IsBoostSold(id))
            return "\"" + part + "\" is a boost that the lucky ball's shop does not have";
        if (isCareer && !isCost && type == 2 && id < 3)
            return "experience of abilities 1 and 2 has the picture of money or diamonds";
        if (isCareer && !isCost && type == 4 && isRepeated) return "a club twice: its count would be its step";
    }
    return {};
}

// The names of the placeholders that a text may have.
using PlaceholderNames = std::vector<std::string>;
// Gives the names "0" up to count - 1, so 3 allows {0}, {1} and {2}, and 0 allows none.
PlaceholderNames NumberedPlaceholders(int count) {
    PlaceholderNames names;
    for (int i = 0; i < count; ++i) names.push_back(std::to_string(i));
    return names;
}

// The row comes without its type, and the table's name is what tells it. So each cast below must
// stand behind a comparison of info.name. An empty result means that the text may have no
// placeholder at all.
PlaceholderNames AllowedPlaceholders(const TableInfo& info, const void* row, const TableColumn& column) {
    const std::string_view name = column.name;
    if (info.name == "conf_main_msg") {
        static const std::map<int, int> placeholderCounts = {
            {2, 1},   {3, 1},   {4, 1},   {5, 1},   {6, 1},   {8, 3},   {9, 3},   {10, 3},  {11, 2},  {12, 1},
            {13, 2},  {14, 2},  {17, 1},  {18, 1},  {20, 1},  {21, 1},  {101, 1}, {102, 1}, {103, 1}, {104, 1},
            {105, 1}, {106, 1}, {107, 1}, {108, 1}, {201, 2}, {202, 2}, {203, 2}, {204, 2}};
        // A message id that isn't listed may have no placeholders. Id 8 has three, so {0}, {1} and
        // {2} are allowed and {3} is reported.
        const auto found = placeholderCounts.find(static_cast<const ConfMainMsg*>(row)->Id);
        return NumberedPlaceholders(found == placeholderCounts.end() ? 0 : found->second);
    }
    if (info.name == "conf_live_t_v_dialog") {
        const auto& line = *static_cast<const ConfLiveTVDialog*>(row);
        if (line.WinOrLose) return NumberedPlaceholders(2);
        // Counts the opening lines before `line`. The second opening line has a placeholder for the number of golfers;
        // the third has two, for a golfer's team or country and for their name.
        int opening = 0;
        // Finds the line by its address, so the row must be an element of this very list, and the
        // order of the rows decides the count.
        for (const auto& other : ConfTable<ConfLiveTVDialog>().GetList()) {
            if (other.Type != line.Type || other.Round != line.Round) continue;
            if (&other == &line) break;
            ++opening;
        }
        // The first opening line gets 0, the second 1 and the third 2. From the fourth on, and in
        // other rounds, none are allowed.
        return NumberedPlaceholders(line.Round == 0 && opening < 3 ? opening : 0);
    }
    if (info.name == "conf_retire_text") {
        switch (static_cast<const ConfRetireText*>(row)->Type) {
            case 0: return {};
            case 1: return {"playername", "matchname", "year"};
            case 2: return {"playername", "matchname", "num"};
            default: return {"playername", "matchname"};
        }
    }
    if (info.name == "conf_game_event_user_choose" && name == "Message") return {"propName", "value"};
    if (name == "Desc" && (info.name == "conf_achv" || info.name == "conf_pvp_achv")) return {"param1", "save"};
    if (info.name == "conf_pvp_quest_trigger") return {"0", "course"};
    if (info.name == "conf_pvp_fight_message1v1") return {"yards"};
    return {};
}

std::string FindTextError(const std::string& text, int maxLetters, const PlaceholderNames& placeholders,
                          bool allowsVariants) {
    if (text.find('"') != text.npos) return "holds a double quote";
    if (!allowsVariants && text.find('|') != text.npos) return "holds a \"|\", but only one text is shown";
    for (const std::string& variant : Split(text, "|")) {
        if (IsBlank(variant)) return "has an empty variant";
        // A limit of 0 means no limit. Placeholders count with their braces as they are written:
        // {yards} is 7 letters, however long the value is that fills it.
        if (maxLetters && static_cast<int>(CharacterCount(variant)) > maxLetters) {
            return fmt::format("\"{}\" has {} letters, {} at most", variant, CharacterCount(variant), maxLetters);
        }
        // Starts at either brace, so that a stray "}" is found too: it is its own close, and a
        // name of 1 letter is too short. "{}" fails in the same way with 2. For "{0}" the size is
        // 3 and "0" is looked up. An opening brace without a close takes the rest of the text into
        // the message.
        for (auto open = variant.find_first_of("{}"); open != variant.npos; open = variant.find_first_of("{}", open)) {
            const auto close = variant.find('}', open);
            const std::string name = variant.substr(open, close == variant.npos ? close : close - open + 1);
            if (close == variant.npos || name.size() < 3 ||
                std::find(placeholders.begin(), placeholders.end(), name.substr(1, name.size() - 2)) ==
                    placeholders.end()) {
                return "nothing fills " + name;
            }
            open = close + 1;
        }
    }
    return {};
}

bool HasVariants(const TableInfo& info, const TableColumn& column) {
    const std::string_view name = column.name;
    return (info.name == "conf_main_msg" && name == "Content") ||
           (info.name == "conf_game_event_user" && name == "Desc") ||
           (info.name == "conf_pvp_fight_message1v1" && name == "TextList");
}

void CheckCell(Report& report, const TableInfo& info, const void* row, const TableColumn& column) {
    const std::string cell = CSVService::CellText(column, row);
    // Leaves out empty texts, so that a finder's result can be passed on without a look at it.
    const auto addProblem = [&](const std::string& text) {
        if (!text.empty()) report.Add(info, row, column.name, text);
    };
    if (cell.find('"') != cell.npos) addProblem("holds a double quote");
    if (column.references && !cell.empty()) {
        // The id is what stands before the first colon, or the whole part without one: "12:5|7"
        // refers to 12 and 7. Parts whose id isn't a number are passed over here.
        for (const std::string& part : Split(cell, "|")) {
            int id = 0;
            if (!TryParse(part.substr(0, part.find(':')), id) || (id == 0 && column.allowsZero)) continue;
            if (Table(column.references).FindIndex(id) < 0)
                addProblem(fmt::format("there is no {} {}", column.references, id));
        }
    }
    if (column.kind == CellKind::Translated && !cell.empty()) {
        const std::string text = i18nManager::i18n(cell);
        // A text that equals its key counts as missing. Translated cells that aren't empty end
        // here, so their format is not looked at.
        if (text == cell) return addProblem("there is no text for " + cell);
        return addProblem(
            FindTextError(text, column.maxLetters, AllowedPlaceholders(info, row, column), HasVariants(info, column)));
    }
    if (column.maxLetters && !cell.empty()) addProblem(FindTextError(cell, column.maxLetters, {}, false));
    switch (column.format) {
        case CellFormat::Plain: break;
        case CellFormat::Reward:
        case CellFormat::Cost:
            if (!cell.empty())
                addProblem(FindItemError(cell, kCareerItems, column.format == CellFormat::Cost, column.maxEntries));
            break;
        case CellFormat::LeagueReward:
        case CellFormat::LeaguePool:
            if (cell.empty()) break;
            // A pool is several rewards separated by ";", and maxEntries holds for each of them,
            // not for the pool.
            for (const std::string& reward :
                 column.format == CellFormat::LeaguePool ? Split(cell, ";") : std::vector{cell})
                addProblem(FindItemError(reward, kLeagueItems, false, column.maxEntries));
            break;
        case CellFormat::LeaguePrice:
            if (!cell.empty() && !Prizes::ReadPrice(cell)) addProblem("\"" + cell + "\" is no price in league items");
            break;
        case CellFormat::Amount:
            // DecodeToInt may throw on a cell that it can't read. Caught here, this becomes one
            // problem and the check goes on with the next cell.
            try {
                if (!cell.empty() && DecodeUtil::DecodeToInt(cell) < 1) addProblem("costs nothing");
            } catch (const std::exception&) {
                addProblem("\"" + cell + "\" is no encoded amount");
            }
            break;
        case CellFormat::Pairs:
            for (const std::string& part : Split(cell, "|")) {
                int number = 0;
                const auto colon = part.find(':');
                if (colon == part.npos || !TryParse(part.substr(0, colon), number) ||
                    !TryParse(part.substr(colon + 1), number)) {
                    addProblem("\"" + part + "\" is no pair of numbers");
                }
            }
            break;
        case CellFormat::Number:
            if (int number = 0; !TryParse(cell, number)) addProblem("\"" + cell + "\" is no whole number");
            break;
        case CellFormat::Threshold:
            if (!GoalRules::ParseThreshold(cell)) addProblem("\"" + cell + "\" ends with no whole number");
            break;
        case CellFormat::Picture:
            if (cell.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") != cell.npos) {
                addProblem("\"" + cell + "\" is no picture’s name: small letters, digits and \"_\"");
            }
            break;
    }
}

// Checks that each of the table's names in ConfEnums.h has a row. In tables of triggers, each row also needs a name,
// because otherwise nothing would count it.
void CheckRowsNamedInCode(Report& report, const TableInfo& info, const IConfigTable& table) {
    const TableColumn* const code = info.FindColumn("Code");
    for (const EnumEntry& entry : info.rowNames()) {
        const int row = table.FindIndex(entry.value);
        if (row < 0) {
            report.Add(fmt::format("{}: row {} {} is missing", info.name, entry.value, entry.name));
            continue;
        }
        const void* const at = table.RowAt(static_cast<std::size_t>(row));
        if (code && CSVService::CellText(*code, at) != entry.name) {
            report.Add(info, at, "Code", "should be " + std::string(entry.name));
        }
    }
    if (!info.name.ends_with("_trigger")) return;
    for (std::size_t row = 0; row < table.Count(); ++row) {
        const auto isThisRow = [&](const EnumEntry& entry) {
            // Compares positions, not ids: the name's value is looked up and must lead to this
            // row. A name without a row gives an index below 0, which matches none.
            return table.FindIndex(entry.value) == static_cast<int>(row);
        };
        if (std::ranges::none_of(info.rowNames(), isThisRow))
            report.Add(info, table.RowAt(row), "Id", "nothing counts it: ConfEnums.h has no name for it");
    }
}

// The caller owns the set and passes the same one for several tables, so a name is also found
// twice if its rows stand in different tables. The later row gets the report.
template <class Row>
void CheckUniqueNames(Report& report, std::set<std::string>& names) {
    for (const Row& row : ConfTable<Row>().GetList()) {
        if (!names.insert(row.Name).second) report.Add(row, "Name", "\"" + std::string(row.Name) + "\" stands twice");
    }
}
}  // namespace

void CheckCells(Report& report) {
    for (const TableInfo& info : AllTables()) {
        const IConfigTable& table = ConfigManger::Instance().Get(info);
        if (info.rowNames) CheckRowsNamedInCode(report, info, table);
        // New for each table, because keys need to differ only within one.
        std::set<std::string> keys;
        for (std::size_t i = 0; i < table.Count(); ++i) {
            const void* const row = table.RowAt(i);
            if (!keys.insert(KeyText(info, row)).second) report.Add(info, row, "", "the key stands twice");
            for (const TableColumn& column : info.columns) CheckCell(report, info, row, column);
        }
    }
    // One set for the four tables: a team named like a golfer in ConfNpc is reported at the team,
    // since ConfNpc is read first.
    std::set<std::string> names;
    CheckUniqueNames<ConfNpc>(report, names);
    CheckUniqueNames<ConfHofNpc>(report, names);
    CheckUniqueNames<ConfTeam>(report, names);
    CheckUniqueNames<ConfCourse>(report, names);
}
