// Tables of a few rows each, so that a test's numbers can be worked out in the head and tuning the game breaks none.
#pragma once

#include <string>

#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfGoals.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/Tables.h"

// Puts these rows in the place of a table. Columns that are not named are 0 or blank.
inline void SetTable(const TableInfo& info, const std::string& text) {
    auto table = info.make(info);
    table->LoadText(text, info.name);
    ConfigManger::Instance().Replace(std::move(table));
}
template <class Row>
void SetTable(const std::string& text) {
    SetTable(TableOf<Row>(), text);
}

void SetSmallTables();
