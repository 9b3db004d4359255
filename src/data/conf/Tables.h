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
    std::vector<int> key;                                   // the key's columns, as indices in `columns`
    const std::vector<EnumEntry>& (*rowNames)() = nullptr;  // names of the rows' ids; null if there are none
    std::unique_ptr<IConfigTable> (*createTable)(const TableInfo&);
    int loadIndex;  // position in the order of loading

    const TableColumn* FindColumn(
        std::string_view column) const;  // ignores case; returns null when there is no such column
};

// The row's key as text: "1004" or "1004,2".
std::string KeyText(const TableInfo& info, const void* row, std::string_view separator = ",");

// Returns all tables, in the order in which they are loaded.
const std::vector<TableInfo>& AllTables();
// Returns null when there is no table of that name.
const TableInfo* FindTable(std::string_view name);

// Turns "ConfMatchNPCWeight" into "conf_match_n_p_c_weight". Table files are named like this, and the keys of
// translated texts end with a column's name in this form.
std::string SnakeCase(std::string_view name);
