// A table as plain cells, for those who know its columns only by name.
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

    // A cell by its column, as it stands, or by its column's name, with line breaks in place of "\n" and "<br>". A name
    // that the table lacks gives "" and a log line.
    std::string GetString(int column) const { return cells_.at(column); }
    std::string GetString(std::string_view name) const;

    // By column or name; std::invalid_argument for no number.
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
// An empty one, with a log line, when there is no such text.
DataTable FetchRows(const std::string& file_name);
}  // namespace CSVService
