#pragma once
#include <optional>
#include <span>

#include "game/core/text/Json.h"

/// Plain structs that travel as JSON. A record lists its fields once, below their declarations: `WIRE(userId, skinId)`.
/// The JSON uses the same names. `record::encode(r)` writes a record, `record::decode<R>(text)` reads one.
#define WIRE(...)                                                          \
    static constexpr std::string_view wireNames() { return #__VA_ARGS__; } \
    auto wireMembers() const { return record::membersOf(__VA_ARGS__); }

// About half of all sources include this, and each uses dozens of records. To keep compile times low, little is
// instantiated per record, and the code that walks through the members is compiled once.
namespace record {
/// Where the members of a record are in memory, and their types.
template <class... T>
struct Members {
    const void* places[sizeof...(T)];
};
template <class... T>
Members<T...> membersOf(const T&... members) {
    return {{&members...}};
}

template <class T>
concept Record = requires(const T& value) {
    T::wireNames();
    value.wireMembers();
};

// Plain values. Reading fails if the JSON value has the wrong type; null reads as an empty text.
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

/// Access to a JSON value without including the whole JSON library.
bool isNull(const Json& json);
bool isObject(const Json& json);
/// Null if the member is missing or null.
const Json* member(const Json& object, std::string_view name);
/// The value itself if it is an object, or the object that its text contains, since some replies send objects as texts.
/// Null if it is neither.
std::shared_ptr<const Json> objectIn(const Json& value);
/// Empty if it is not a list.
std::optional<std::size_t> length(const Json& json);
const Json& element(const Json& list, std::size_t index);
/// Null if the text is not JSON, or is nested deeper or longer than any real reply.
std::shared_ptr<const Json> parse(std::string_view text);
/// A value that is sent as a text containing its JSON: a list as "[1,2]" in quotes. The declaration of each request or
/// reply says which values are sent this way.
template <class T>
struct InText {
    T value{};
};

/// An object that is decoded later, by the features that know their parts of it.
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

template <class T>
constexpr bool mayBeNone = false;
template <class T>
constexpr bool mayBeNone<std::optional<T>> = true;

/// How a member of this type is read and written.
template <class T>
struct Member {
    /// Keeps the old value if the new one has the wrong type, unless the member is optional.
    static bool take(const Json& json, void* place);
    /// Writes nothing for an empty optional.
    static bool put(std::string& out, const void* place);
};
// The types that nearly all records use.
extern template struct Member<bool>;
extern template struct Member<std::int32_t>;
extern template struct Member<std::int64_t>;
extern template struct Member<float>;
extern template struct Member<double>;
extern template struct Member<std::string>;
extern template struct Member<std::vector<std::int32_t>>;
extern template struct Member<std::vector<std::string>>;
extern template struct Member<std::optional<std::int32_t>>;
extern template struct Member<std::optional<std::string>>;

template <class T>
bool Member<T>::take(const Json& json, void* place) {
    T& value = *static_cast<T*>(place);
    T fresh = value;
    const bool fits = read(json, fresh);
    if (fits) value = std::move(fresh);
    if constexpr (mayBeNone<T>)
        if (!fits) value.reset();
    return fits;
}
template <class T>
bool Member<T>::put(std::string& out, const void* place) {
    const T& value = *static_cast<const T*>(place);
    if constexpr (mayBeNone<T>)
        if (!value) return false;
    write(out, value);
    return true;
}

/// The names of a record's members that were missing or had the wrong type.
struct Missed {
    std::vector<std::string_view> absent, unfit;
};

using Take = bool (*)(const Json&, void*);
using Put = bool (*)(std::string&, const void*);
Missed takeAll(const Json& json, std::string_view names, const void* const* places, std::span<const Take> how);
void putAll(std::string& out, std::string_view names, const void* const* places, std::span<const Put> how);

template <class... T>
Missed takeAll(const Json& json, std::string_view names, const Members<T...>& members) {
    static constexpr Take how[]{Member<T>::take...};
    return takeAll(json, names, members.places, how);
}
template <class... T>
void putAll(std::string& out, std::string_view names, const Members<T...>& members) {
    static constexpr Put how[]{Member<T>::put...};
    putAll(out, names, members.places, how);
}

/// Reads every declared member that has the right type; the others keep their value. An optional member of the wrong
/// type becomes empty, so giving it a default distinguishes "missing" from "unreadable".
template <Record T>
Missed readWhatFits(const Json& json, T& record) {
    return takeAll(json, T::wireNames(), record.wireMembers());
}

/// A record whose members are read independently: one that is missing or unreadable keeps its default.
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
    value = T();  // not `emplace`: Clang rejects it if T is nested in the record that is being defined
    return read(json, *value);
}

/// Skips nulls in a list, unless its elements can be null.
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
void write(std::string& out, const std::vector<T>& values) {
    out += '[';
    for (const T& value : values) {
        if (out.back() != '[') out += ',';
        write(out, value);
    }
    out += ']';
}

/// Leaves out empty optional members.
template <Record T>
void write(std::string& out, const T& record) {
    putAll(out, T::wireNames(), record.wireMembers());
}

template <class T>
std::string encode(const T& value) {
    std::string text;
    write(text, value);
    return text;
}

/// Reads a record, or a list of them. Empty if the text is not JSON or a member has the wrong type; unknown members are
/// skipped, missing ones keep their default.
template <class T>
std::optional<T> decode(std::string_view text) {
    const auto json = parse(text);
    T value{};
    if (!json || !read(*json, value)) return std::nullopt;
    return value;
}
}  // namespace record
