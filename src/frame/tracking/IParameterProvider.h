#pragma once
#include "base/Value.h"
#include "base/namespaces.h"

namespace Diza {

/// The keys and values of one analytics event, in the order in which they are sent.
using TrackingData = Value::Map;

/// Adds parameters to every analytics event when the event is sent.
class IParameterProvider {
public:
    virtual ~IParameterProvider() = default;

    virtual void AddParametersTo(TrackingData& data) = 0;
};

}  // namespace Diza
