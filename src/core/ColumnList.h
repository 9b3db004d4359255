// Collects the columns that a row class declares (Columns.h). Slow to compile: include it only where tables are listed
// or parsed, not where their rows are used.
#pragma once

#include <utility>
#include <vector>

#include "core/Columns.h"
#include "core/Csv.h"

template <class Row, int Line>
void AddColumnOfSourceLine(std::vector<TableColumn>& columns) {
    if constexpr (requires { Row::ColumnAt(SourceLine<Line>{}); }) columns.push_back(Row::ColumnAt(SourceLine<Line>{}));
}

template <class Row>
std::vector<TableColumn> ColumnsOf() {
    std::vector<TableColumn> columns;
    columns.reserve(Row::kLastLine - Row::kFirstLine);
    [&]<int... Offset>(std::integer_sequence<int, Offset...>) {
        (AddColumnOfSourceLine<Row, Row::kFirstLine + Offset>(columns), ...);
    }(std::make_integer_sequence<int, Row::kLastLine - Row::kFirstLine>{});
    return columns;
}

namespace CSVService {
// Parses all rows of a table.
template <class Row>
std::vector<Row> LoadObjects(std::string_view csv_data) {
    std::vector<Row> rows;
    ReadRows(csv_data, ColumnsOf<Row>(), [&rows]() -> void* { return &rows.emplace_back(); });
    return rows;
}
}  // namespace CSVService
