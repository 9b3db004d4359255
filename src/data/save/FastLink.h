// Shortcuts to the current save records. Those that return a reference throw MissingDataError if there is no such
// record. Where that can happen, use the pointers in DataManager.
#pragma once

#include "core/Date.h"

struct GameData;
struct RoleMiniData;
struct RoleData;

namespace FastLink {
::GameData& GameData();
::RoleMiniData& RoleMiniData();
::RoleData& RoleData();
int RoleId();  // 0 without a role (Role.h)
Date Today();  // the career date; the zero date without a role
}  // namespace FastLink
