// Random numbers for animations and other things that no rule depends on. Each thread has its own generator.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace Random {
float Range(float low, float high);  // both ends included
int Range(int low, int high);        // `high` excluded; low when the range is empty
void Seed(std::uint64_t seed);       // for this thread, and for threads that use Random for the first time later

template <class T>
void Shuffle(std::vector<T>& list) {
    for (int remaining = static_cast<int>(list.size()); remaining > 1; --remaining) {
        using std::swap;
        swap(list[static_cast<std::size_t>(remaining - 1)], list[static_cast<std::size_t>(Range(0, remaining))]);
    }
}
}  // namespace Random
