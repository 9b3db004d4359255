// Counts a benchmark's heap memory by replacing `new` and `delete` in the whole program. Include it in one file only.
#pragma once

#include <malloc.h>

#include <atomic>
#include <cstdlib>
#include <new>

namespace Memory {
inline std::atomic<std::size_t> heldBytes = 0, maxHeldBytes = 0;
inline std::atomic<std::size_t> allocationCount = 0;
}  // namespace Memory

void* operator new(std::size_t size) {
    void* const memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++Memory::allocationCount;
    const std::size_t held = Memory::heldBytes += malloc_usable_size(memory);
    if (held > Memory::maxHeldBytes) Memory::maxHeldBytes = held;
    return memory;
}
void operator delete(void* memory) noexcept {
    if (memory) Memory::heldBytes -= malloc_usable_size(memory);
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }
