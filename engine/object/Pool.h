#pragma once
#include <cstddef>

/// Memory for components, those of one size side by side: hooks are called in long rows, and a row that lies
/// scattered over the heap takes a third longer. Main thread only.
namespace pool {
void* take(std::size_t size);
void give(void* memory, std::size_t size);
}  // namespace pool
