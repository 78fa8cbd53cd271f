#pragma once
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <span>

#include "engine/base/Letters.h"

/// Reads a battle frame from its first byte to its last. Past the end, every value reads as 0 and the frame is marked
/// as spoiled. So the parser need not check each value, only the final result.
class FrameBytes {
public:
    /// The two letters that begin each part of a frame.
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
    /// A time on the server's clock.
    std::int64_t time() { return moment(take<std::int64_t>()); }
    /// Limits a time so that the difference between any two cannot overflow.
    static std::int64_t moment(std::int64_t told) {
        constexpr std::int64_t farthest = std::int64_t{1} << 60;
        return std::clamp(told, -farthest, farthest);
    }
    /// A position or distance on the ground, which is sent in hundredths.
    float ground() { return take<std::int16_t>() / 100.0f; }
    /// Replaces NaN and infinity by 0: a single invalid value in one hero's aim would freeze the room for everybody.
    float real() {
        const auto value = take<float>();
        return std::isfinite(value) ? value : 0;
    }
    /// Reads up to a zero byte or, if `mayLackItsEnd`, up to 100 bytes without one.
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
        return readableName({reinterpret_cast<const char*>(rest.data()), size});
    }

    /// Skips this tag if it comes next.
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
