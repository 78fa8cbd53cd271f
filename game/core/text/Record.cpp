/*
 * Turns JSON into C++ values and back, for the templates that handle whole records. When reading,
 * `parse` yields a tree, and `takeAll` steps through a record's names, addresses and functions in
 * parallel, looks up each name and lets its function convert the value. `putAll` makes the same
 * walk in reverse and appends to a single string. The plain `read` overloads report a wrong type
 * by returning false and leave the target as it was.
 */
#include "game/core/text/Record.h"

#include <charconv>

#include "game/core/text/JsonCheck.h"
#include "game/core/text/JsonObject.h"

namespace record {
namespace {
template <class Whole>
bool readWhole(const Json& json, Whole& value) {
    // A number with a fraction part, even 1.0, is refused here.
    if (!json.is_number_integer()) return false;
    // Unsigned values are checked in their own type, because 2^63 taken as `int64_t` would turn
    // negative and pass the wrong range check. 3000000000 is refused for an `int32_t` rather than
    // wrapped.
    if (json.is_number_unsigned()) {
        const auto number = json.get<std::uint64_t>();
        if (!std::in_range<Whole>(number)) return false;
        value = static_cast<Whole>(number);
        return true;
    }
    const auto number = json.get<std::int64_t>();
    if (!std::in_range<Whole>(number)) return false;
    value = static_cast<Whole>(number);
    return true;
}

template <class Number>
void writeNumber(std::string& out, Number value) {
    // 32 characters are enough: the longest `int64_t` takes 20, the longest shortest-form `double`
    // 24. So the result of `to_chars` needs no error check.
    std::array<char, 32> digits;
    const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), value).ptr;
    out.append(digits.data(), end);
}
}  // namespace

bool read(const Json& json, bool& value) {
    if (!json.is_boolean()) return false;
    value = json.get<bool>();
    return true;
}

bool read(const Json& json, std::int32_t& value) { return readWhole(json, value); }
bool read(const Json& json, std::int64_t& value) { return readWhole(json, value); }

bool read(const Json& json, double& value) {
    // Whole numbers are accepted too: 3 reads as 3.0.
    if (!json.is_number()) return false;
    value = json.get<double>();
    return true;
}

bool read(const Json& json, float& value) {
    double wide = 0;
    // The range is checked before the cast, since converting a `double` beyond the range of
    // `float`, such as 1e39, is undefined.
    if (!read(json, wide) || std::abs(wide) > std::numeric_limits<float>::max()) return false;
    value = static_cast<float>(wide);
    return true;
}

bool read(const Json& json, std::string& value) {
    if (!json.is_string() && !json.is_null()) return false;
    value = json.is_string() ? json.get_ref<const std::string&>() : "";
    return true;
}

bool read(const Json& json, Unread& value) {
    const auto object = objectIn(json);
    // Copies the object, so that it outlives the tree it was found in.
    if (object) value.object = std::make_shared<const Json>(*object);
    return object != nullptr;
}

void write(std::string& out, bool value) { out += value ? "true" : "false"; }
void write(std::string& out, std::int32_t value) { writeNumber(out, value); }
void write(std::string& out, std::int64_t value) { writeNumber(out, value); }

// A `float` member also ends up here and is written with the digits of its `double`: 0.1f becomes
// 0.10000000149011612.
void write(std::string& out, double value) {
    if (std::isfinite(value))
        writeNumber(out, value);
    else
        out += '0';  // JSON cannot express infinity or NaN
}

void write(std::string& out, std::string_view value) { out += textOf(Json(value)); }

bool isNull(const Json& json) { return json.is_null(); }
bool isObject(const Json& json) { return json.is_object(); }

const Json* member(const Json& object, std::string_view name) {
    if (!object.is_object()) return nullptr;
    const auto found = object.find(name);
    // A null member counts as missing, so `takeAll` lists it as absent and the field keeps its
    // default, even if it is optional.
    return found == object.end() || found->is_null() ? nullptr : &*found;
}

std::shared_ptr<const Json> objectIn(const Json& value) {
    // This pointer owns nothing and is valid only as long as `value` is. The one returned for an
    // object inside a text owns its tree.
    if (value.is_object()) return {std::shared_ptr<const Json>(), &value};
    const auto inner = value.is_string() ? parse(value.get_ref<const std::string&>()) : nullptr;
    return inner && inner->is_object() ? inner : nullptr;
}

std::optional<std::size_t> length(const Json& json) {
    return json.is_array() ? std::optional(json.size()) : std::nullopt;
}

const Json& element(const Json& list, std::size_t index) { return list[index]; }

std::shared_ptr<const Json> parse(std::string_view text) {
    if (JsonCheck::isOversized(text)) return nullptr;
    // With `false` the parser does not throw on bad text but returns a discarded value, which
    // becomes null below.
    auto json = std::make_shared<Json>(Json::parse(text, nullptr, false));
    return json->is_discarded() ? nullptr : json;
}

/// Removes and returns the first name of "code, key, data".
static std::string_view nextOf(std::string_view& names) {
    // From "code, key, data" this takes "code" and leaves "key, data". After the last name nothing
    // is left, because both searches are capped at the size.
    const auto end = std::min(names.find(','), names.size());
    const auto name = names.substr(0, end);
    names.remove_prefix(std::min(names.find_first_not_of(", ", end), names.size()));
    return name;
}

// Names, places and functions must have the same order and count; `WIRE` ensures this by deriving
// them from one list.
Missed takeAll(const Json& json, std::string_view names, const void* const* places, std::span<const Take> how) {
    Missed missed;
    for (const Take take : how) {
        void* const place = const_cast<void*>(*places++);  // safe: the record that is being read is not const
        const auto name = nextOf(names);
        const Json* found = member(json, name);
        if (!found)
            missed.absent.push_back(name);
        else if (!take(*found, place))
            missed.unfit.push_back(name);
    }
    return missed;
}

void putAll(std::string& out, std::string_view names, const void* const* places, std::span<const Put> how) {
    out += '{';
    for (const Put put : how) {
        const auto before = out.size();
        if (out.back() != '{') out += ',';
        write(out, nextOf(names));
        out += ':';
        // An empty optional has already had its comma and name written, so the text is cut back.
        // If the first member is left out, the text ends in '{' again and the next one gets no
        // comma.
        if (!put(out, *places++)) out.resize(before);
    }
    out += '}';
}

// These must match the `extern template` lines in the header: a type declared there but not
// instantiated here fails to link.
template struct Member<bool>;
template struct Member<std::int32_t>;
template struct Member<std::int64_t>;
template struct Member<float>;
template struct Member<double>;
template struct Member<std::string>;
template struct Member<std::vector<std::int32_t>>;
template struct Member<std::vector<std::string>>;
template struct Member<std::optional<std::int32_t>>;
template struct Member<std::optional<std::string>>;
}  // namespace record
