#include "net/messages/TrackingMessage.h"
#include <algorithm>

namespace Diza::Network {

bool TrackingMessage::operator==(const TrackingMessage& other) const {
    return _payload.Count() == other._payload.Count() && HasAllValuesOf(other) && other.HasAllValuesOf(*this);
}

bool TrackingMessage::HasAllValuesOf(const TrackingMessage& other) const {
    return std::ranges::all_of(other._payload, [&](const Value::Map::Item& theirs) {
        return std::ranges::any_of(_payload, [&](const Value::Map::Item& own) { return own.second == theirs.second; });
    });
}

}  // namespace Diza::Network
