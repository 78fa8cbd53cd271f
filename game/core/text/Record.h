#pragma once
#include "game/core/text/Json.h"

/// Plain classes that travel as JSON. A record lists its fields once, below their declarations: `WIRE(userId, skinId)`.
/// Those names are the names on the wire. `record::encode(r)` writes one, `record::decode<R>(text)` reads one.
#define WIRE(...)                                                          \
    static constexpr std::string_view wireNames() { return #__VA_ARGS__; } \
    auto wireMembers() const { return record::membersOf(__VA_ARGS__); }

// Half of all sources see records, and each sees dozens. So what is made anew for a record is kept small, and whatever
// goes through its members is compiled once.
namespace record {
/// Where the members of a record lie, and of which types they are.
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

template <class T>
constexpr bool mayBeNone = false;
template <class T>
constexpr bool mayBeNone<std::optional<T>> = true;

/// What happens to a member of that type.
template <class T>
struct Member {
    /// Keeps its value when the new one does not fit, unless it may be none.
    static bool take(const Json& json, void* place);
    /// Nothing when it is none.
    static bool put(std::string& out, const void* place);
};
// What nearly all records are made of.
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

/// The names of those members of a record that were not there, or not as they should be.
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

/// Takes over every member that the record declares and that fits; the others keep their value. A `std::optional` one
/// that does not fit is none: so whoever gives it a default can tell "not there" from "not readable".
template <Record T>
Missed readWhatFits(const Json& json, T& record) {
    return takeAll(json, T::wireNames(), record.wireMembers());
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
    value = T();  // not `emplace`, which Clang takes for impossible where T stands in the record that it is for
    return read(json, *value);
}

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
    putAll(out, T::wireNames(), record.wireMembers());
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
