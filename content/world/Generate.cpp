/*
 * Runs the makers one after another on a single `World` in memory, then writes each table as CSV
 * text and merges the tables' texts into I18N.csv. While a table is formatted, its translated
 * cells move into a shared map and leave only their keys in the table's file. The merge needs that
 * map complete, because it drops old lines whose table cell no longer has a text. Nothing is
 * written to disk here: files and errors go back to the caller.
 */
#include "Generate.h"

#include <fmt/format.h>

#include <algorithm>

#include "World.h"
#include "core/CodecUtils.h"
#include "core/Csv.h"
#include "core/GameConst.h"
#include "data/conf/Tables.h"
#include "engine/base/Files.h"

namespace {
constexpr const char* kTextsFile = "assets/Config/I18N/I18N.csv";

// Gives a row the enum name whose value equals the first part of its key. A code that is already
// set stays, and if two names share a value, the first one wins. The column must hold a
// `std::string`, since the cast doesn't check it.
void FillCodeColumn(const TableInfo& info, void* row) {
    const TableColumn* code = info.FindColumn("Code");
    if (!info.rowNames || !code) return;
    auto& text = *reinterpret_cast<std::string*>(static_cast<char*>(row) + code->offset);
    const int id = CSVService::GetNumber(info.columns[info.key[0]], row);
    for (const EnumEntry& entry : info.rowNames()) {
        if (entry.value == id && text.empty()) text = entry.name;
    }
}

// Returns the file of a table. Adds the table's texts to `texts`, by key.
std::string FormatTable(World& world, const TableInfo& info, std::map<std::string, std::string>& texts) {
    IConfigTable& table = world.Table(info.loadIndex);
    // A table that no maker filled still gets one row for each enum entry, with only its first
    // column set.
    if (table.Count() == 0 && info.rowNames) {
        for (const EnumEntry& entry : info.rowNames()) {
            CSVService::SetNumber(info.columns[0], world.AddRow(info.loadIndex), entry.value);
        }
    }
    std::string file;
    for (const TableColumn& column : info.columns) file += (file.empty() ? "" : ",") + std::string(column.name);
    file += '\n';
    for (std::size_t i = 0; i < table.Count(); ++i) {
        void* const row = const_cast<void*>(table.RowAt(i));
        FillCodeColumn(info, row);
        const std::string ids = KeyText(info, row, "_");
        for (const TableColumn& column : info.columns) {
            std::string cell = CSVService::CellText(column, row);
            const auto addError = [&](const char* text) {
                world.AddError(fmt::format("{} row {}: {}: \"{}\" {}", info.name, ids, column.name, cell, text));
            };
            if (cell.find('"') != cell.npos) addError("holds a double quote");
            // A cell that already holds a key stays as it is. That is how the targets copied by
            // `CopyTarget` share the text of their original row.
            if (column.kind == CellKind::Translated && !cell.empty() && !cell.starts_with("cs_")) {
                const std::string key = TextKeyOf(info.name, ids, column.name);
                texts[key] = cell;
                cell = key;
            } else if (column.format == CellFormat::Amount && !cell.empty()) {
                char* end = nullptr;
                const long amount = std::strtol(cell.c_str(), &end, 10);
                // `strtol` stops at the first character that isn't part of the number, so "12a"
                // leaves `end` at "a" and is reported.
                if (*end) addError("is no plain amount");
                cell = DecodeUtil::EncodeToStr(static_cast<int>(amount));
            }
            if (&column != &info.columns.front()) file += ',';
            file += CSVService::QuoteIfNeeded(cell);
        }
        file += '\n';
    }
    return file;
}

// Whether a key in I18N.csv belongs to a table's cell: "cs_", a table, a row, a column.
bool IsTableKey(const std::string& key) {
    for (const TableInfo& info : AllTables()) {
        const std::string start = TextKeyOf(info.name, "", "");
        if (!key.starts_with(start)) continue;
        // Skips the row's key: in "cs_honor_5_name", `start` is "cs_honor_" and `end` points to
        // "name". A key without a row number is no table key.
        const auto end = key.find_first_not_of("-0123456789_", start.size());
        if (end == key.npos || end == start.size()) continue;
        for (const TableColumn& column : info.columns) {
            if (column.kind == CellKind::Translated && key.substr(end) == SnakeCase(column.name)) return true;
        }
    }
    return false;
}

// Line breaks become a marker, because `MergeTexts` splits the file into lines before it parses
// them.
std::string FormatTextCell(const std::string& text) { return CSVService::QuoteIfNeeded(Replace(text, "\n", "{{n}}")); }

// Merges the texts of the tables into I18N.csv. Translations stay as long as their English text is the same, and texts
// that no table has any more are removed. All lines that belong to no table stay as they are. New and changed texts are
// English in all languages, because an empty cell would show as an empty text.
std::string MergeTexts(const std::string& existingCsv, const std::map<std::string, std::string>& texts) {
    std::string header;
    std::map<std::string, std::string> lines;
    for (const std::string& line : Split(existingCsv, "\n")) {
        if (line.empty()) continue;
        if (header.empty()) {
            header = line;
            continue;
        }
        const auto cells = CSVService::parseLine2(line);
        const auto text = texts.find(cells[0]);
        // The second cell is the English text. If it has changed, the line is dropped here with
        // its translations and made anew below.
        if (text != texts.end() && cells.size() > 1 && cells[1] == text->second) {
            lines[cells[0]] = line;
        } else if (text == texts.end() && !IsTableKey(cells[0])) {
            lines[cells[0]] = line;
        }
    }
    if (header.empty()) {
        header = "key";
        for (const auto language : GameConst::LanguageTypeList) header += "," + std::string(language);
    }
    // The key comes first in the header, so the commas count the languages.
    const auto languages = std::count(header.begin(), header.end(), ',');
    for (const auto& [key, english] : texts) {
        if (lines.contains(key)) continue;
        std::string& line = lines[key] = key;
        for (int i = 0; i < languages; ++i) line += "," + FormatTextCell(english);
    }
    std::string file = header + "\n";
    for (const auto& [key, line] : lines) file += line + "\n";
    return file;
}
}  // namespace

// Cuts "conf_" off the table's name, so every name passed in must start with it.
std::string TextKeyOf(const std::string& table, const std::string& ids, const std::string& column) {
    std::string key = "cs_" + table.substr(sizeof "conf_" - 1) + "_";
    if (!ids.empty()) key += ids + "_";
    return key + SnakeCase(column);
}

GeneratedFiles GenerateTables(const std::string& root) {
    World world(root);
    // The order matters: `MakeGoals` adds up the fragment costs from `MakeEquipment` and sets the
    // purses of schedules 501 to 525 from `MakeTournaments`.
    for (const auto make :
         {MakeCountries, MakeCourses, MakeCalendar, MakeTournaments, MakeGolfers, MakeGrowth, MakeEquipment, MakeGoals,
          MakeLeagueEquipment, SetLeagueGolferStats, MakeLeagueGoals, MakeHoles, MakeBirdieStages, MakeGreens}) {
        make(world);
    }
    GeneratedFiles generated;
    generated.files = world.files;
    std::map<std::string, std::string> texts;
    for (const TableInfo& info : AllTables()) {
        generated.files["assets/Config/Auto/" + info.name + ".csv"] = FormatTable(world, info, texts);
    }
    generated.files[kTextsFile] = MergeTexts(Files::Read(root + "/" + kTextsFile).value_or(""), texts);
    // Copied last, because `FormatTable` reports errors too.
    generated.errors = world.errors;
    return generated;
}
