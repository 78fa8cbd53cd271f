#pragma once
#include <cstddef>

/// Memory for components, which keeps those of one size side by side. Hooks are called for long rows of components, and
/// rows that are scattered over the heap take a third longer. Main thread only.
namespace pool {
void* take(std::size_t size);
void give(void* memory, std::size_t size);
}  // namespace pool
