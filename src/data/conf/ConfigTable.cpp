/*
 * Turns the text of a table into rows and an index of their keys. LoadData fetches the text,
 * LoadText lets the CSV reader append rows, and ProcessData then indexes them for FindIndex. A
 * missing resource, an exception while reading or a repeated key is logged rather than thrown.
 */
#include "data/conf/ConfigTable.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Csv.h"
#include "core/MissingData.h"
#include "data/conf/Tables.h"
#include "engine/base/Resources.h"

namespace {
// Must give the same text as KeyText with its default separator, since rowIndexByKey_ is filled
// with the one and searched with the other: {1004, 2} becomes "1004,2".
std::string JoinKey(std::span<const KeyNumber> key) {
    std::string text;
    for (const KeyNumber part : key) text += (text.empty() ? "" : ",") + std::to_string(part.value);
    return text;
}
}  // namespace

void IConfigTable::LoadData(const std::string& tablePath) {
    const auto text = Resources::Text(tablePath);
    if (!text) {
        Log::Warning("Load , t == null , path is " + tablePath);
        tableNameOrPath_ = tablePath;
        Log::Error("load local data table <" + tablePath + "> with exception:the file is missing");
        return;
    }
    LoadText(*text, tablePath);
}

void IConfigTable::LoadText(std::string_view text, const std::string& tablePath) {
    tableNameOrPath_ = tablePath;
    try {
        Reserve(static_cast<std::size_t>(std::count(text.begin(), text.end(), '\n')));
        CSVService::ReadRows(text, info_.columns, [this] { return AddRow(); });
    } catch (const std::exception& error) {
        Log::Error("load local data table <" + tablePath + "> with exception:" + error.what());
    }
    // Runs even after an exception, so that the rows added before it can still be found.
    ProcessData();
}

void IConfigTable::ProcessData() {
    const int rows = static_cast<int>(Count());
    if (info_.key.size() == 1) {
        rowIndexById_.reserve(Count());
        const TableColumn& idColumn = info_.columns[info_.key[0]];
        for (int row = 0; row < rows; ++row) {
            const int id = CSVService::GetNumber(idColumn, RowAt(row));
            // emplace keeps the first entry, so a later row with the same id stays in the list but
            // can't be looked up.
            if (rowIndexById_.emplace(id, row).second) continue;
            Log::Error(
                fmt::format("table {} An item with the same id has already been added. id: {}", tableNameOrPath_, id));
        }
        return;
    }
    rowIndexByKey_.reserve(Count());
    for (int row = 0; row < rows; ++row) {
        const std::string key = KeyText(info_, RowAt(static_cast<std::size_t>(row)));
        if (rowIndexByKey_.emplace(key, row).second) continue;
        Log::Error("table " + tableNameOrPath_ +
                   " An item with the same composite key has already been added. Key: " + key);
    }
}

int IConfigTable::FindIndex(std::span<const KeyNumber> key) const {
    if (key.size() == 1) return FindIndex(key[0]);
    const auto found = rowIndexByKey_.find(JoinKey(key));
    return found == rowIndexByKey_.end() ? -1 : found->second;
}

void IConfigTable::ThrowMissingRow(std::initializer_list<KeyNumber> key) const {
    throw MissingDataError(info_.name + " has no row " + JoinKey(key));
}
