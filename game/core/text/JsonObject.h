#pragma once
#include <cstdint>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/text/Json.h"

/// The compact text of a value in plain ASCII: other characters are written as \u and four upper-case digits.
std::string textOf(const Json& value);

/// Builds the JSON of a request member by member. If constructed with an existing value, it adds to that value.
class JsonObject {
public:
    JsonObject() : data_(&own_) {}
    explicit JsonObject(Json* data) : data_(data) {}
    JsonObject(const JsonObject&) = delete;
    JsonObject& operator=(const JsonObject&) = delete;

    template <class Value>
    JsonObject& encode(std::string_view key, const Value& value) {
        if (data_) (*data_)[std::string(key)] = value;
        return *this;
    }
    /// Writes a list as a text that contains the array, which is how the server reads lists.
    template <class Element>
    JsonObject& encode(std::string_view key, const std::vector<Element>& values) {
        return encode(key, textOf(Json(values)));
    }

    /// Empty if there is no value to write.
    std::string getJsonString() const { return data_ ? textOf(*data_) : std::string(); }

private:
    Json own_ = Json::object();
    Json* data_;
};
