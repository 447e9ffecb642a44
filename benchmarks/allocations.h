#pragma once
#include <cstdlib>
#include <new>

/// Whoever includes this counts the program's allocations: it replaces operator new. A replacement may not be inline,
/// so it is weak, as several files of a program may include it.
inline size_t allocations = 0;

[[gnu::weak]] void* operator new(size_t size) {
    ++allocations;
    if (void* place = std::malloc(size)) return place;
    throw std::bad_alloc();
}
[[gnu::weak]] void operator delete(void* place) noexcept { std::free(place); }
[[gnu::weak]] void operator delete(void* place, size_t) noexcept { std::free(place); }
