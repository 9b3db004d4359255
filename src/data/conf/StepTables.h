// Tables whose rows are steps: they have `Order` 1, 2, 3 ... without a gap. If they also have a `Rank`, each row covers
// the places after the previous row's `Rank`, up to its own.
#pragma once

#include "data/conf/ConfigManger.h"

// The rows of a group, in order. For tables whose key is only `Order`, leave out `group`: they have no groups.
template <class Row>
std::vector<const Row*> StepRows(int group = 0) {
    std::vector<const Row*> steps;
    const auto& table = ConfTable<Row>();
    const bool groups = std::string_view(Row::kKey) != "Order";
    for (int order = 1; order < 100; ++order) {
        const Row* row = groups ? table.GetByIDS({group, order}) : table.GetByID(order);
        if (!row) break;
        steps.push_back(row);
    }
    return steps;
}

// The row that covers a place; null for places after the last row's.
template <class Row>
const Row* StepFor(int place, int group = 0) {
    for (const Row* row : StepRows<Row>(group)) {
        if (place <= row->Rank) return row;
    }
    return nullptr;
}
