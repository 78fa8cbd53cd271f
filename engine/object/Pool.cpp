/*
 * Hands out blocks rounded up to whole cache lines and recycles them through one free list per
 * line count. A block must be given back with the size it was taken with, because that size alone
 * selects its list or the heap.
 */
#include "engine/object/Pool.h"

#include <array>
#include <new>

namespace {
constexpr std::size_t line = 64;  // bytes in a line of the processor's cache
constexpr std::size_t sizes = 32;
constexpr std::size_t perChunk = 64;

// Lies inside the unused block itself, so the lists need no memory of their own.
struct Free {
    Free* next;
};
std::array<Free*, sizes> freeOf{};
}  // namespace

static std::size_t linesFor(std::size_t size) { return (size + line - 1) / line; }

// The address sanitizer only watches memory that comes straight from the heap.
#ifndef __has_feature
#define __has_feature(what) 0
#endif
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
constexpr bool pooled = false;
#else
constexpr bool pooled = true;
#endif

void* pool::take(std::size_t size) {
    const std::size_t lines = linesFor(size);
    if (!pooled || lines >= sizes) return ::operator new(size, std::align_val_t(line));
    if (!freeOf[lines]) {
        auto* chunk = static_cast<std::byte*>(::operator new(lines* line* perChunk, std::align_val_t(line)));
        // Going backwards makes the list hand out rising addresses. A size of 100 needs 2 lines,
        // so blocks lie 128 bytes apart in a chunk of 8192.
        for (std::size_t i = perChunk; i-- > 0;) freeOf[lines] = new (chunk + i * lines * line) Free{freeOf[lines]};
    }
    Free* taken = freeOf[lines];
    freeOf[lines] = taken->next;
    return taken;
}

void pool::give(void* memory, std::size_t size) {
    const std::size_t lines = linesFor(size);
    if (!pooled || lines >= sizes)
        ::operator delete(memory, std::align_val_t(line));
    else
        freeOf[lines] = new (memory) Free{freeOf[lines]};
}
