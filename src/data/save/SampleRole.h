// A role, a summary and an account for tests and benchmarks, the same for the same seed. Every field is filled, and
// most values occur only once. The role has every kind of season and message, and one year of the top tier gives it the
// size of a real career.
#pragma once

#include <memory>

struct GameData;
struct RoleData;
struct RoleMiniData;

std::shared_ptr<RoleData> MakeSampleRole(unsigned seed = 1);
std::shared_ptr<RoleMiniData> MakeSampleRoleSummary(unsigned seed = 1);
std::shared_ptr<GameData> MakeSampleAccount(unsigned seed = 1);
