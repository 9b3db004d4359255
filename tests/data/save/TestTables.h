// The few rows that tests of saves need. Levels of abilities and clubs are looked up while records are read.
#pragma once

#include "SetTable.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfItems.h"
#include "data/conf/ConfPeople.h"

inline void UseTestTables() {
    SetTable<ConfAbilityLevel>("Id,Level,TotalExp,UpgradeExp\n1,1,0,10\n2,2,10,20\n3,3,30,40\n");
    SetTable<ConfGolfShaftInfo>(
        "Id,Name,Icon,Type\n400001,Driver,a,1\n400002,Long iron,b,2\n400003,Short iron,c,3\n400004,Wedge,d,4\n"
        "400005,Putter,e,5\n400006,Second driver,f,1\n");
    SetTable<ConfGolfShaft>("Id,Name\n1,Woods\n2,Irons\n");
    SetTable<ConfRoles>("Id,Icon\n1,portrait_1\n2,portrait_2\n");
}
