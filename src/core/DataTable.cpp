/*
 * Reads a resource into rows of plain cells and looks cells up by column name. The first line that
 * is not empty becomes the names, which all rows share; each later one becomes a row, whatever its
 * number of cells.
 */
#include "core/DataTable.h"

#include <algorithm>
#include <stdexcept>

#include "core/Csv.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Resources.h"

std::string DataRow::GetString(std::string_view name) const {
    const auto column = static_cast<std::size_t>(std::find(names_->begin(), names_->end(), name) - names_->begin());
    // An unknown name gives the index `names_->size()`, so this one test covers it as well as a
    // line with too few cells. A repeated name finds its first column, whereas ReadRows uses the
    // last.
    if (column >= std::min(names_->size(), cells_.size())) {
        GolfDebug::Log("can not find filed: ", name);
        return {};
    }
    return Replace(Replace(cells_[column], "\\n", "\n"), "<br>", "\n");
}

int DataRow::ToInt(const std::string& cell) { return ParseInt(cell); }

float DataRow::ToFloat(const std::string& cell) {
    float number = 0;
    if (!TryParse(cell, number)) throw std::invalid_argument("not a number: " + cell);
    return number;
}

DataTable CSVService::FetchRows(const std::string& file_name) {
    DataTable table;
    const auto text = Resources::Text(file_name);
    if (!text) {
        GolfDebug::Log(file_name, " is null ,can not load");
        return table;
    }
    std::shared_ptr<const DataRow::Cells> names;
    for (const std::string& line : Split(*text, "\n")) {
        if (line.empty()) continue;
        auto cells = parseLine2(Trim(line));
        if (names) {
            table.rows.emplace_back(names, std::move(cells));
        } else {
            names = std::make_shared<const DataRow::Cells>(std::move(cells));
        }
    }
    return table;
}
