/*
 * Builds the bytes of a battle frame by appending to one string. The writing calls return the
 * writer, so they chain, and their order is the order on the wire. Numbers are copied as they lie
 * in memory, with no padding between them.
 */
#pragma once
#include <cstring>
#include <span>
#include <string>

/// Writes battle frames as the server does: `FrameWriter().head().put<std::int16_t>(5).text("ab")`.
class FrameWriter {
public:
    // type_identity_t keeps the argument out of deduction, so the caller has to name the width: a
    // 5 put as std::int16_t adds two bytes, where a deduced int would add four.
    template <class Number>
    FrameWriter& put(std::type_identity_t<Number> number) {
        bytes_.append(reinterpret_cast<const char*>(&number), sizeof number);
        return *this;
    }
    FrameWriter& byte(int number) { return put<std::uint8_t>(static_cast<std::uint8_t>(number)); }
    /// Text without a final zero.
    FrameWriter& letters(std::string_view text) {
        bytes_.append(text);
        return *this;
    }
    FrameWriter& name(std::string_view text) { return letters(text).byte(0); }

    FrameWriter& head(std::int64_t time = 5000, std::int64_t echo = 1000) {
        return letters("Da").byte(0).put<std::int64_t>(time).put<std::int64_t>(echo);
    }
    /// A hero without further records, at (1.5, -2). Modes with `monsters` also send its kind and its revival.
    FrameWriter& hero(std::int64_t id, bool monsters, std::string_view nick = "Bo", int skin = 7) {
        letters("En").byte(0).put<std::int64_t>(id);
        if (monsters) byte(2);
        // Places travel in hundredths: 150 is 1.5 and -200 is -2.
        put<std::int16_t>(150).put<std::int16_t>(-200).put<float>(80).put<float>(25).put<std::int32_t>(31);
        name(nick).byte(4).put<std::int32_t>(12).put<std::int16_t>(125).byte(1).put<std::int64_t>(4000);
        put<std::int16_t>(3).put<std::int16_t>(1).byte(skin);
        return monsters ? byte(1) : *this;
    }

    // The span points into bytes_, so it is valid only until the next append or the end of the
    // writer.
    std::span<const std::uint8_t> bytes() const {
        return {reinterpret_cast<const std::uint8_t*>(bytes_.data()), bytes_.size()};
    }

private:
    std::string bytes_;
};
