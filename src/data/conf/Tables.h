// The list of all tables, for code that works on every table: the loader, the generator, the checks and ./play --table.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Columns.h"
#include "engine/base/NamedEnum.h"

class IConfigTable;

struct TableInfo {
    std::string name;  // "conf_match"; also the name of the file
    std::vector<TableColumn> columns;
    std::vector<int> key;                                // the key's columns, as indices in `columns`
    const std::vector<EnumEntry>& (*names)() = nullptr;  // names of the rows' ids; null if there are none
    std::unique_ptr<IConfigTable> (*make)(const TableInfo&);
    int number;  // in the order of loading

    const TableColumn* Find(std::string_view column) const;  // ignoring case; null when there is none
};

// The row's key as text: "1004" or "1004,2".
std::string KeyText(const TableInfo& info, const void* row, std::string_view separator = ",");

// In the order of loading.
const std::vector<TableInfo>& AllTables();
// Null when there is no table of that name.
const TableInfo* FindTable(std::string_view name);

// Turns "ConfMatchNPCWeight" into "conf_match_n_p_c_weight". For the names of files, and of columns in text keys.
std::string SnakeCase(std::string_view name);
