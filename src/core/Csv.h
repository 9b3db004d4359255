// Tables as text: comma-separated cells under a line of column names. Reads rows by a class's column list, and writes
// cells in the form that the same reader takes.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Columns.h"
#include "engine/base/Log.h"

namespace CSVService {
// Where something is wrong with a text, and what. `line` counts from 1, `column` is blank when the whole line is meant.
struct Fault {
    LogLevel level;
    int line;
    std::string column;
    std::string text;
};

// Calls `newRow` for the place of each row and fills it. A bad cell reads as 0, a short line leaves the rest at 0; both
// are told to `report`, which writes them to the log when it is not given.
void ReadRows(std::string_view text, const std::vector<TableColumn>& columns, const std::function<void*()>& newRow,
              const std::function<void(const Fault&)>& report = {});

// The names in the first line, as they stand.
std::vector<std::string> HeaderNames(std::string_view text);

// The cells of one line of the translation table, with "{{n}}" as line breaks.
std::vector<std::string> parseLine2(std::string_view line);

// The text of a member in its row, as a cell without quotes. A translated one gives its key.
std::string CellText(const TableColumn& column, const void* row);
// The cell with quotes around it where it needs them.
std::string Quoted(const std::string& cell);
}  // namespace CSVService
