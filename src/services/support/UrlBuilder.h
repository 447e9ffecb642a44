#pragma once
#include "base/Value.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// Writes values into the query of an address. Keys are taken as they are.
class UrlBuilder {
public:
    static std::string BuildUrl(const std::string& baseUrl, const Value::Map& data) {
        return baseUrl + "?" + BuildQueryString(data);
    }
    static std::string BuildQueryString(const Value::Map& data);
    /// "null" for none, "1" and "0" for flags.
    static std::string EncodeParameterValue(const Value& value);
};

}  // namespace Diza
