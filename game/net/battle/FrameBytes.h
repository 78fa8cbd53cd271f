#pragma once
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <span>

#include "engine/base/Letters.h"

/// Reads a battle frame from its first byte to its last. Behind the end every value reads as 0 and the frame counts as
/// spoiled: readers need not ask before each value, only whoever uses what they have read.
class FrameBytes {
public:
    /// The two letters with which each part of a frame begins.
    static constexpr std::uint16_t tag(int first, int second) {
        return static_cast<std::uint16_t>(first | second << 8);
    }

    explicit FrameBytes(std::span<const std::uint8_t> bytes) : bytes_(bytes) {}

    template <class Number>
    Number take() {
        static_assert(std::endian::native == std::endian::little, "frames are little-endian");
        Number value{};
        if (left() < sizeof value) {
            spoil();
            return value;
        }
        std::memcpy(&value, bytes_.data() + at_, sizeof value);
        at_ += sizeof value;
        return value;
    }
    int byte() { return take<std::uint8_t>(); }
    /// By the server's clock.
    std::int64_t time() { return moment(take<std::int64_t>()); }
    /// What lies between any two moments can be counted.
    static std::int64_t moment(std::int64_t told) {
        constexpr std::int64_t farthest = std::int64_t{1} << 60;
        return std::clamp(told, -farthest, farthest);
    }
    /// A place or a way on the ground, which travels in hundredths.
    float ground() { return take<std::int16_t>() / 100.0f; }
    /// One hero's aim that is no number would freeze everybody's room.
    float real() {
        const auto value = take<float>();
        return std::isfinite(value) ? value : 0;
    }
    /// Ends at a zero, or after 100 letters without one if it may.
    std::string name(bool mayLackItsEnd = true) {
        constexpr std::size_t longest = 100;
        const auto rest = bytes_.subspan(at_);
        const auto size =
            static_cast<std::size_t>(std::ranges::find(rest.first(std::min(rest.size(), longest)), 0) - rest.begin());
        const bool hasEnd = size < rest.size() && rest[size] == 0;
        if (!hasEnd && (size < longest || !mayLackItsEnd)) {
            spoil();
            return {};
        }
        at_ += size + (hasEnd && (size < longest || !mayLackItsEnd) ? 1 : 0);
        return readable({reinterpret_cast<const char*>(rest.data()), size});
    }

    /// Steps over these two letters, if they come next.
    bool skip(std::uint16_t tag) {
        if (next() != tag) return false;
        at_ += 2;
        return true;
    }
    std::uint16_t next() const { return left() < 2 ? std::uint16_t{0} : tag(bytes_[at_], bytes_[at_ + 1]); }

    void spoil() {
        isSpoiled_ = true;
        at_ = bytes_.size();
    }
    bool isSpoiled() const { return isSpoiled_; }

    std::size_t left() const { return bytes_.size() - at_; }

private:
    std::span<const std::uint8_t> bytes_;
    std::size_t at_ = 0;
    bool isSpoiled_ = false;
};
