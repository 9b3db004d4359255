// A role for tests and benchmarks, the same for the same seed: every field of every record holds a value of its own,
// every kind of season and message is there, and one year of the top tier gives it the size of a real career.
#pragma once

#include <memory>

struct GameData;
struct RoleData;
struct RoleMiniData;

std::shared_ptr<RoleData> SampleRole(unsigned seed = 1);
std::shared_ptr<RoleMiniData> SampleSummary(unsigned seed = 1);
std::shared_ptr<GameData> SampleAccount(unsigned seed = 1);
