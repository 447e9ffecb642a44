#pragma once
#include "base/Value.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// Adds values to the query of a URL. Keys aren't encoded.
class UrlBuilder {
public:
    static std::string BuildUrl(const std::string& baseUrl, const Value::Map& data) {
        return baseUrl + "?" + BuildQueryString(data);
    }
    static std::string BuildQueryString(const Value::Map& data);
    /// Returns "null" for an empty value, and "1" or "0" for a bool.
    static std::string EncodeParameterValue(const Value& value);
};

}  // namespace Diza
