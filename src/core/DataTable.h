// A table as plain text cells, for code that has no row class for it.
//     const DataTable table = CSVService::FetchRows("Config/Auto/conf_match");
//     for (const DataRow& row : table.rows) total += row.GetInt("Id");
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class DataRow {
public:
    using Cells = std::vector<std::string>;
    DataRow(std::shared_ptr<const Cells> names, Cells cells) : names_(std::move(names)), cells_(std::move(cells)) {}

    // The cell in a column. By index it is returned unchanged; by name, "\n" and "<br>" in it become line breaks. An
    // unknown name is logged and returns "".
    std::string GetString(int column) const { return cells_.at(column); }
    std::string GetString(std::string_view name) const;

    // Takes the index or the name of the column. Throws std::invalid_argument when the cell is not a number.
    template <class Key>
    int GetInt(const Key& key) const {
        return ToInt(GetString(key));
    }
    template <class Key>
    float GetFloat(const Key& key) const {
        return ToFloat(GetString(key));
    }

private:
    static int ToInt(const std::string& cell);
    static float ToFloat(const std::string& cell);

    std::shared_ptr<const Cells> names_;
    Cells cells_;
};

struct DataTable {
    std::vector<DataRow> rows;
};

namespace CSVService {
// Loads a text resource. If it is missing, logs that and returns an empty table.
DataTable FetchRows(const std::string& file_name);
}  // namespace CSVService
