// The engine's own random numbers, for motion and show; one generator a thread.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace Random {
float Range(float low, float high);  // both ends included
int Range(int low, int high);        // `high` excluded; low when the range is empty
void Seed(std::uint64_t seed);       // of this thread's generator and of those of threads that start later

template <class T>
void Shuffle(std::vector<T>& list) {
    for (int left = static_cast<int>(list.size()); left > 1; --left) {
        using std::swap;
        swap(list[static_cast<std::size_t>(left - 1)], list[static_cast<std::size_t>(Range(0, left))]);
    }
}
}  // namespace Random
