// Short ways to the current save records. Those that give a reference throw when there is no such record; where that
// may be, ask DataManager for the pointer.
#pragma once

#include "core/Date.h"

struct GameData;
struct RoleMiniData;
struct RoleData;

namespace FastLink {
::GameData& GameData();
::RoleMiniData& RoleMiniData();
::RoleData& RoleData();
int RoleId();  // 0 without a role
Date Today();  // the career date; the zero date without a role
}  // namespace FastLink
