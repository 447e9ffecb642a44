#pragma once
#include "base/fields.h"

namespace Diza {

/// Lists the members of a JSON text that its records have no field for. JsonParser skips them, because newer servers
/// send more. Each row begins with the place: "economy.json:12:7: expeditions.slots". Throws when a value doesn't fit.
std::vector<std::string> UnknownMembers(std::string_view json, std::string_view file, const base::Kind& kind,
                                        void* record);
template <class T>
std::vector<std::string> UnknownMembers(std::string_view json, std::string_view file = {}) {
    T record{};
    return UnknownMembers(json, file, base::KindOf<T>(), &record);
}

}  // namespace Diza
