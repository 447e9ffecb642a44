#include "net/support/UrlBuilder.h"

#include "base/format.h"
#include "base/text.h"
#include "net/transport/urls.h"

namespace Diza {

std::string UrlBuilder::BuildQueryString(const Value::Map& data) {
    std::vector<std::string> pairs;
    for (const auto& [key, value] : data) pairs.push_back(key + "=" + EncodeParameterValue(value));
    return Join(pairs, "&");
}

std::string UrlBuilder::EncodeParameterValue(const Value& value) {
    if (value.IsNone()) return "null";
    if (const bool* flag = value.Find<bool>()) return *flag ? "1" : "0";
    return EscapeDataString(ToText(value));
}

}  // namespace Diza
