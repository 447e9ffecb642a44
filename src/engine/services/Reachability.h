#pragma once
#include "base/enums.h"

namespace engine {

enum class Network { None = 0, Carrier = 1, Local = 2 };
ENUM_NAMES(Network, None, Carrier, Local)

/// Which way leads to the internet.
class Reachability {
public:
    virtual ~Reachability() = default;
    virtual engine::Network Network() const = 0;
};

} // namespace engine
