// The engine's own random numbers, for motion and show; one generator a thread.
#pragma once

#include <cstdint>

namespace Random {
float Range(float low, float high);  // both ends included
int Range(int low, int high);        // `high` excluded; low when the range is empty
void Seed(std::uint64_t seed);       // of this thread's generator and of those of threads that start later
}  // namespace Random
