// The few rows that save records look up while they are read.
#pragma once

#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"

template <class Row>
void UseTestTable(std::string_view text) {
    auto table = std::make_unique<ConfigTable<Row>>(TableOf<Row>());
    table->LoadText(text, "test");
    ConfigManger::Instance().Replace(std::move(table));
}

inline void UseTestTables() {
    UseTestTable<ConfAbilityLevel>("Id,Level,TotalExp,UpgradeExp\n1,1,0,10\n2,2,10,20\n3,3,30,40\n");
    UseTestTable<ConfGolfShaftInfo>(
        "Id,Name,Icon,Type\n400001,Driver,a,1\n400002,Long iron,b,2\n400003,Short iron,c,3\n400004,Wedge,d,4\n"
        "400005,Putter,e,5\n400006,Second driver,f,1\n");
    UseTestTable<ConfGolfShaft>("Id,Name\n1,Woods\n2,Irons\n");
    UseTestTable<ConfRoles>("Id,Icon\n1,portrait_1\n2,portrait_2\n");
}
