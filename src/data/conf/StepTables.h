// Tables that go by steps: rows with `Order` 1, 2, 3 ... until one is missing, each for the places after the row before
// it up to its own `Rank`.
#pragma once

#include "data/conf/ConfigManger.h"

// The rows of a group in order. Tables whose key is `Order` alone have one group only, asked for without a number.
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

// The row that serves a place; null behind the last one.
template <class Row>
const Row* StepFor(int place, int group = 0) {
    for (const Row* row : StepRows<Row>(group)) {
        if (place <= row->Rank) return row;
    }
    return nullptr;
}
