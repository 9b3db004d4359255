// Tables whose rows are numbered: they have `Order` 1, 2, 3 ... without a gap. If they also have a `Rank`, each row
// covers the ranks after the previous row's `Rank`, up to its own.
#pragma once

#include "data/conf/ConfigManger.h"

// Returns the rows of a group, in order. Leave out `group` for tables without groups, whose key is only `Order`.
template <class Row>
std::vector<const Row*> ConfigRowsByOrder(int group = 0) {
    std::vector<const Row*> rows;
    const auto& table = ConfTable<Row>();
    const bool hasGroups = std::string_view(Row::kKey) != "Order";
    for (int order = 1; order < 100; ++order) {
        const Row* row = hasGroups ? table.GetByIDS({group, order}) : table.GetByID(order);
        if (!row) break;
        rows.push_back(row);
    }
    return rows;
}

// Returns the row that covers a rank, or null for ranks after the last row's.
template <class Row>
const Row* ConfigRowForRank(int rank, int group = 0) {
    for (const Row* row : ConfigRowsByOrder<Row>(group)) {
        if (rank <= row->Rank) return row;
    }
    return nullptr;
}
