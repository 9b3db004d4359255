// Reads tables from CSV text, whose first line has the names of the columns, into the members that a row class declares
// (Columns.h). Also writes cells in the same format.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Columns.h"
#include "engine/base/Log.h"

namespace CSVService {
// An error in a CSV text. `line` counts from 1; `column` is empty when the error concerns the whole line.
struct ParseError {
    LogLevel level;
    int line;
    std::string column;
    std::string text;
};

// Calls `addRow` for each line that has a cell for one of `columns`, and fills the row that it returns. Members whose
// cell is wrong or missing stay 0 or empty. Such errors are passed to `reportError`, or logged when there is none.
// Throws std::out_of_range for a text without any line.
void ReadRows(std::string_view text, const std::vector<TableColumn>& columns, const std::function<void*()>& addRow,
              const std::function<void(const ParseError&)>& reportError = {});

// The names of the columns, from the first line.
std::vector<std::string> ReadColumnNames(std::string_view text);

// The cells of one line, with "{{n}}" replaced by line breaks. For tables that are read without a row class.
std::vector<std::string> parseLine2(std::string_view line);

// Returns a row's member as the text of a cell, without quotes. Translated cells return their key.
std::string CellText(const TableColumn& column, const void* row);
// Reads and writes a member of kind Int, which is an int or an enumeration.
int GetNumber(const TableColumn& column, const void* row);
void SetNumber(const TableColumn& column, void* row, int number);
// Returns the cell, in quotes if it needs them.
std::string QuoteIfNeeded(const std::string& cell);
}  // namespace CSVService
