/*
 * Fills the tables from the hand-written CSV files and supplies the repeatable randomness for
 * generated rows. The constructor creates every table empty, then passes each file to ReadRows,
 * which checks header and cells before it parses them. Mistakes don't stop the reading: they
 * collect in `errors`, so that one run shows them all. Dice and PickText both build on Hash, so
 * the same purpose and id give the same results in each run.
 */
#include "World.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "data/conf/Tables.h"
#include "engine/base/Files.h"

namespace {
std::uint64_t Hash(std::string_view text) {
    std::uint64_t hash = 0;
    // Each byte is mixed into the result of those before it, so the order of the letters counts.
    // The bytes are unsigned because a plain char above 127 is negative on some systems, which
    // would change the hash there.
    for (const unsigned char c : text) hash = RandomSource(hash ^ c).Next();
    return hash;
}
}  // namespace

World::World(std::string root) : root_(std::move(root)) {
    // ReadRows and Rows() find a table by its loadIndex, so this relies on AllTables() listing
    // them in that order.
    for (const TableInfo& info : AllTables()) tables_.push_back(info.createTable(info));
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(root_ + "/content/tables")) {
        names.push_back(entry.path().filename().string());
    }
    // The order of a directory listing is unspecified. Sorting keeps the order of the errors the
    // same on each system.
    std::sort(names.begin(), names.end());
    for (const std::string& name : names) {
        const TableInfo* info = name.ends_with(".csv") ? FindTable(name.substr(0, name.size() - 4)) : nullptr;
        if (!info) {
            AddError("content/tables/" + name + ": there is no table of this name");
            continue;
        }
        ReadRows("content/tables/" + name, info->columns, [&] { return tables_[info->loadIndex]->AddRow(); });
    }
}

int World::TableNumber(const TableInfo& info) { return info.loadIndex; }

void World::ReadRows(const std::string& file, const std::vector<TableColumn>& columns,
                     const std::function<void*()>& newRow) {
    const auto text = Files::Read(root_ + "/" + file);
    if (!text || text->empty()) return AddError(file + ": is missing or empty");
    const auto names = CSVService::ReadColumnNames(*text);
    for (const std::string& name : names) {
        const auto hasThisName = [&](const TableColumn& column) { return column.name == name; };
        // A column whose name starts with # is a remark and needs no counterpart in the table.
        if (!name.starts_with('#') && std::none_of(columns.begin(), columns.end(), hasThisName)) {
            AddError(fmt::format("{}:1: there is no column \"{}\"", file, name));
        }
    }
    // ReadRows ignores cells beyond the last column. So a text without quotes would end at its first comma, unnoticed.
    int line = 0;
    for (const std::string& row : Split(*text, "\n")) {
        ++line;
        const auto cells = CSVService::parseLine2(row);
        // With three columns, the row 5,Hello, world,2 has four cells. The message then quotes
        // cells[3], the first one without a column.
        if (cells.size() <= names.size()) continue;
        AddError(
            fmt::format("{}:{}: {}: is followed by \"{}\", for which there is no column; a text with a comma needs "
                        "double quotes",
                        file, line, names.back(), cells[names.size()]));
    }
    // The pointer from newRow may become invalid with the next call, as the rows lie in a growing
    // vector. Each row has to be filled before the next is requested.
    CSVService::ReadRows(*text, columns, newRow, [&](const CSVService::ParseError& error) {
        AddError(
            fmt::format("{}:{}: {}{}{}", file, error.line, error.column, error.column.empty() ? "" : ": ", error.text));
    });
}

void World::ReportMissingRow(const TableInfo& info, int id) {
    AddError(fmt::format("content/tables/{}.csv: has no row {}", info.name, id));
}

Dice::Dice(std::string_view purpose, int id) : source_(Hash(purpose) + static_cast<std::uint64_t>(id) * 1000003) {}

double Dice::Gaussian() {
    // Twelve fractions add up to 6 on average, and each has a variance of 1/12. Starting at -6
    // therefore gives a mean of 0 and a variance of 1.
    double sum = -6;
    for (int i = 0; i < 12; ++i) sum += Fraction();
    return sum;
}

const std::string& PickText(const std::vector<std::string>& texts, std::string_view purpose, int id, int attempt) {
    const std::string row = fmt::format("{} {} {} ", purpose, id, attempt);
    // Each text gets a score from the row and its own wording, and the highest wins, so its
    // position in the list doesn't matter. `texts` must not be empty, and the result refers to an
    // item in it.
    return *std::max_element(texts.begin(), texts.end(),
                             [&](const std::string& a, const std::string& b) { return Hash(row + a) < Hash(row + b); });
}
