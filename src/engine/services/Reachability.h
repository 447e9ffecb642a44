#pragma once
#include "base/enums.h"

namespace engine {

enum class NetworkReach { None = 0, Carrier = 1, Local = 2 };
ENUM_NAMES(NetworkReach, None, Carrier, Local)

/// The kind of connection to the internet.
class Reachability {
public:
    virtual ~Reachability() = default;
    virtual NetworkReach Reach() const = 0;
};

}  // namespace engine
