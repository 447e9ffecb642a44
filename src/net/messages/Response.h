#pragma once
#include "base/fields.h"
#include "base/namespaces.h"

namespace Diza::Network {

/// The reply of a call whose content nobody reads.
struct Response {
    FIELDS()
};

}  // namespace Diza::Network
