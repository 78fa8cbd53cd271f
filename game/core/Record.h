#pragma once
#include "game/core/Json.h"

/// Plain classes that travel as JSON. A record lists its fields once, below their declarations: `WIRE(userId, skinId)`.
/// Those names are the names on the wire. `record::encode(r)` writes one, `record::decode<R>(text)` reads one.
#define WIRE(...)                                                          \
    static constexpr std::string_view wireNames() { return #__VA_ARGS__; } \
    auto wireFields() { return std::tie(__VA_ARGS__); }                    \
    auto wireFields() const { return std::tie(__VA_ARGS__); }

namespace record {
template <class T>
concept Record = requires(T& value) {
    T::wireNames();
    value.wireFields();
};

// Plain values. Reading fails when the JSON value does not fit the kind; a text that is null reads as empty.
bool read(const Json& json, bool& value);
bool read(const Json& json, std::int32_t& value);
bool read(const Json& json, std::int64_t& value);
bool read(const Json& json, float& value);
bool read(const Json& json, double& value);
bool read(const Json& json, std::string& value);
void write(std::string& out, bool value);
void write(std::string& out, std::int32_t value);
void write(std::string& out, std::int64_t value);
void write(std::string& out, double value);
void write(std::string& out, std::string_view value);

/// The parts of a JSON value, seen without its whole library.
bool isNull(const Json& json);
bool isObject(const Json& json);
/// None when it is not there, which null says as well.
const Json* member(const Json& object, std::string_view name);
/// The object that a value is, or that its text holds: some replies carry objects as texts. None when it is neither.
std::shared_ptr<const Json> objectIn(const Json& value);
/// None when it is no list.
std::optional<std::size_t> length(const Json& json);
const Json& element(const Json& list, std::size_t index);
/// None when the text is no JSON, or deeper or wider than any of ours.
std::shared_ptr<const Json> parse(std::string_view text);
/// "code, key, data" in its parts.
std::vector<std::string_view> split(std::string_view names);

/// A value that travels inside a text, as its JSON: a list as "[1,2]" in quotes. Which lists do so, each request and
/// reply knows.
template <class T>
struct InText {
    T value{};
};

/// An object that is read later, by those who know their parts of it.
struct Unread {
    std::shared_ptr<const Json> object;
};
bool read(const Json& json, Unread& value);

template <class Enum>
requires std::is_enum_v<Enum>
bool read(const Json& json, Enum& value);
template <class T>
bool read(const Json& json, InText<T>& field);
template <class T>
bool read(const Json& json, std::optional<T>& value);
template <class T>
bool read(const Json& json, std::vector<T>& values);
template <Record T>
bool read(const Json& json, T& record);
template <class T>
void write(std::string& out, const InText<T>& field);
template <class T>
void write(std::string& out, const std::optional<T>& value);
template <class T>
void write(std::string& out, const std::vector<T>& values);
template <Record T>
void write(std::string& out, const T& record);

template <Record T>
const std::vector<std::string_view>& namesOf() {
    static const std::vector<std::string_view> names = split(T::wireNames());
    return names;
}

/// The names of those members of a record that were not there, or not as they should be.
struct Missed {
    std::vector<std::string_view> absent, unfit;
};

template <class T>
void reset(T&) {}
template <class T>
void reset(std::optional<T>& value) {
    value.reset();
}

/// Takes over every member that the record declares and that fits; the others keep their value. A `std::optional` one
/// that does not fit is none: so whoever gives it a default can tell "not there" from "not readable".
template <Record T>
Missed readWhatFits(const Json& json, T& record) {
    Missed missed;
    const auto take = [&](std::string_view name, auto& field) {
        const Json* found = member(json, name);
        if (!found) return missed.absent.push_back(name);
        auto fresh = field;
        if (read(*found, fresh))
            field = std::move(fresh);
        else
            missed.unfit.push_back(name), reset(field);
    };
    std::apply(
        [&](auto&... fields) {
            auto name = namesOf<T>().begin();
            (take(*name++, fields), ...);
        },
        record.wireFields());
    return missed;
}

/// A record of which each member counts for itself: one that is absent or does not fit keeps its default.
template <Record T>
struct InParts {
    T value{};
    Missed missed;
};

template <Record T>
bool read(const Json& json, InParts<T>& parts) {
    const auto object = objectIn(json);
    if (!object) return false;
    parts.missed = readWhatFits(*object, parts.value);
    return true;
}

template <Record T>
bool read(const Json& json, T& record) {
    const auto object = objectIn(json);
    if (!object || !readWhatFits(*object, record).unfit.empty()) return false;
    if constexpr (requires { record.onRead(); }) return record.onRead();
    return true;
}

template <class Enum>
requires std::is_enum_v<Enum>
bool read(const Json& json, Enum& value) {
    std::int32_t number = 0;
    if (!read(json, number)) return false;
    value = static_cast<Enum>(number);
    return true;
}

template <class T>
bool read(const Json& json, InText<T>& field) {
    std::string text;
    if (!read(json, text)) return false;
    const auto inner = parse(text);
    return inner && read(*inner, field.value);
}

template <class T>
bool read(const Json& json, std::optional<T>& value) {
    if (isNull(json)) {
        value.reset();
        return true;
    }
    return read(json, value.emplace());
}

template <class T>
constexpr bool mayBeNone = false;
template <class T>
constexpr bool mayBeNone<std::optional<T>> = true;

/// A null in a list is left out, unless the list has a place for it.
template <class T>
bool read(const Json& json, std::vector<T>& values) {
    values.clear();
    if (isNull(json)) return true;
    const auto count = length(json);
    if (!count) return false;
    values.reserve(*count);
    for (std::size_t i = 0; i < *count; ++i) {
        const Json& one = element(json, i);
        if (!mayBeNone<T> && isNull(one)) continue;
        if (!read(one, values.emplace_back())) return false;
    }
    return true;
}

template <class T>
void write(std::string& out, const std::optional<T>& value) {
    if (value)
        write(out, *value);
    else
        out += "null";
}

template <class T>
void write(std::string& out, const InText<T>& field) {
    std::string inner;
    write(inner, field.value);
    write(out, std::string_view(inner));
}

template <class T>
bool isNone(const T&) {
    return false;
}
template <class T>
bool isNone(const std::optional<T>& value) {
    return !value;
}

template <class T>
void write(std::string& out, const std::vector<T>& values) {
    out += '[';
    for (const T& value : values) {
        if (out.back() != '[') out += ',';
        write(out, value);
    }
    out += ']';
}

/// A member that is none is left out.
template <Record T>
void write(std::string& out, const T& record) {
    out += '{';
    const auto put = [&](std::string_view name, const auto& field) {
        if (isNone(field)) return;
        if (out.back() != '{') out += ',';
        write(out, name);
        out += ':';
        write(out, field);
    };
    std::apply(
        [&](const auto&... fields) {
            auto name = namesOf<T>().begin();
            (put(*name++, fields), ...);
        },
        record.wireFields());
    out += '}';
}

template <class T>
std::string encode(const T& value) {
    std::string text;
    write(text, value);
    return text;
}

/// Reads a record, or a list of them. None when the text is no JSON or a member does not fit; unknown members are
/// skipped, absent ones keep their default.
template <class T>
std::optional<T> decode(std::string_view text) {
    const auto json = parse(text);
    T value{};
    if (!json || !read(*json, value)) return std::nullopt;
    return value;
}
}  // namespace record
