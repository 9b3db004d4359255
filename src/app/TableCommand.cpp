// ./play --table [NAME [KEY ...]]: lists the game's tables, or prints a table or one of its rows.
#include <fmt/ranges.h>

#include "app/Commands.h"
#include "core/CodecUtils.h"
#include "core/Csv.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfigManger.h"

namespace {
const IConfigTable& GetTable(const TableInfo& info) { return ConfigManger::Instance().Get(info); }

// A translated cell holds the key of a text, which is looked up here. Line breaks become " / " so
// that a row stays on one line: a text of two lines, A and B, gives "A / B".
std::string ReadableCell(const TableColumn& column, const void* row) {
    const std::string cell = CSVService::CellText(column, row);
    return column.kind == CellKind::Translated ? Replace(i18nManager::i18n(cell), "\n", " / ") : cell;
}

// Empty when the row has no name, description, text or code.
std::string ReadableRowName(const TableInfo& info, const void* row) {
    // The order is the preference. A column that is absent or has an empty cell lets the next one
    // decide.
    for (const char* name : {"Name", "Desc", "Description", "Text", "Code"}) {
        const TableColumn* column = info.FindColumn(name);
        if (const std::string text = column ? ReadableCell(*column, row) : ""; !text.empty()) return text;
    }
    return {};
}

// Explains a cell that refers to rows of another table. Entries are separated by "|", and only the
// part before a colon is the id: "3:10|7" names the rows 3 and 7. Entries without a number, a
// matching row or a name are left out, and if no name remains the result is empty.
std::string ReferencedRowNames(const TableColumn& column, const std::string& cell) {
    const TableInfo* table = column.references ? FindTable(column.references) : nullptr;
    if (!table) return {};
    std::string names;
    for (const std::string& entry : Split(cell, "|")) {
        int id = 0;
        if (!TryParse(entry.substr(0, entry.find(':')), id)) continue;
        const int row = GetTable(*table).FindIndex(id);
        const std::string name =
            row < 0 ? "" : ReadableRowName(*table, GetTable(*table).RowAt(static_cast<std::size_t>(row)));
        if (!name.empty()) names += (names.empty() ? "" : ", ") + name;
    }
    return names.empty() ? "" : "  (" + names + ")";
}

void PrintRow(const TableInfo& info, const void* row) {
    std::size_t width = 0;
    for (const TableColumn& column : info.columns) width = std::max(width, std::string_view(column.name).size());
    for (const TableColumn& column : info.columns) {
        const std::string cell = CSVService::CellText(column, row);
        // At most one explanation is printed. A translated text replaces the names of referenced
        // rows, and a decoded amount replaces both.
        std::string explanation = ReferencedRowNames(column, cell);
        if (column.kind == CellKind::Translated && !cell.empty()) explanation = "  " + ReadableCell(column, row);
        if (column.format == CellFormat::Amount && !cell.empty())
            explanation = fmt::format("  ({})", DecodeUtil::DecodeToInt(cell));
        fmt::print("{:<{}}  {}{}\n", column.name, width, cell, explanation);
    }
}

void PrintTable(const TableInfo& info) {
    const IConfigTable& table = GetTable(info);
    // Row 0 holds the headings, so they take part in the widths like any other row. All cells are
    // collected before printing because a width is known only after the last row.
    std::vector<std::vector<std::string>> rows(1);
    for (const TableColumn& column : info.columns) rows[0].push_back(column.name);
    for (std::size_t i = 0; i < table.Count(); ++i) {
        auto& row = rows.emplace_back();
        for (const TableColumn& column : info.columns) row.push_back(ReadableCell(column, table.RowAt(i)));
    }
    std::vector<std::size_t> widths(info.columns.size());
    for (const auto& row : rows) {
        // Counts characters, not bytes, as translated texts can contain letters of several bytes.
        for (std::size_t c = 0; c < row.size(); ++c) widths[c] = std::max(widths[c], CharacterCount(row[c]));
    }
    for (const auto& row : rows) {
        std::string text;
        for (std::size_t c = 0; c < row.size(); ++c) {
            // The subtraction can't go below zero, since the width is the maximum over these same
            // rows. With a width of 6, a cell of 4 characters gets 4 spaces: 2 to fill the column
            // and 2 as the gap.
            text += row[c] + std::string(widths[c] - CharacterCount(row[c]) + 2, ' ');
        }
        // If the line has only spaces, find_last_not_of returns npos, adding 1 wraps it to 0, and
        // the whole line is erased.
        text.erase(text.find_last_not_of(' ') + 1);
        fmt::print("{}\n", text);
    }
}
}  // namespace

int PrintConfigTables(const Arguments& arguments) {
    Log::SetQuiet(true);
    // The texts and tables must be loaded before anything below looks up a table or translates a
    // cell.
    i18nManager::LoadTxtByLanguage();
    AutoLoadConf::LoadAll();
    const auto words = arguments.Values("--table");
    if (words.empty()) {
        for (const TableInfo& info : AllTables()) fmt::print("{:<40}{:>5}\n", info.name, GetTable(info).Count());
        return 0;
    }
    const TableInfo* info = FindTable(words[0]);
    if (!info) return Fail("There is no table \"" + words[0] + "\". ./play --table lists them all.");
    if (words.size() == 1) {
        PrintTable(*info);
        return 0;
    }
    std::vector<int> key;
    for (std::size_t i = 1; i < words.size(); ++i) {
        // emplace_back adds a zero and returns a reference to it, which TryParse then fills.
        if (!TryParse(words[i], key.emplace_back())) return Fail("\"" + words[i] + "\" is not a whole number.");
    }
    // All the numbers together form one key: after the table's name, "3 2" looks for the single
    // row with the key 3, 2, not for two rows.
    const int row = GetTable(*info).FindIndex(std::vector<KeyNumber>(key.begin(), key.end()));
    if (row < 0) return Fail(fmt::format("{} has no row {}.", info->name, fmt::join(key, " ")));
    PrintRow(*info, GetTable(*info).RowAt(static_cast<std::size_t>(row)));
    return 0;
}
