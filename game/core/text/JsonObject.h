#pragma once
#include <cstdint>
#include <nlohmann/json.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/text/Json.h"

/// The compact text of a value in plain ASCII: what lies beyond is written as \u and four upper-case digits.
std::string textOf(const Json& value);

/// Builds the JSON of a request member by member. One that was made around a value adds to that value itself.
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
    /// A list becomes a text that holds the array: that is how the server reads lists.
    template <class Element>
    JsonObject& encode(std::string_view key, const std::vector<Element>& values) {
        return encode(key, textOf(Json(values)));
    }

    /// Empty when there is no value to write.
    std::string getJsonString() const { return data_ ? textOf(*data_) : std::string(); }

private:
    Json own_ = Json::object();
    Json* data_;
};
