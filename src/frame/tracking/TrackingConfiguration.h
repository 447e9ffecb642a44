#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include "frame/tracking/IParameterProvider.h"
#include <functional>
#include <vector>

namespace Diza {

/// Shared by the senders of analytics events. The root container has one instance.
class TrackingConfiguration final : public Object {
public:
    /// Returns false if the session can't start yet.
    using SessionStartCallback = std::function<bool(TrackingData& data)>;
    using SessionEndCallback = std::function<void(TrackingData& data)>;

    SessionStartCallback OnSessionStart;
    SessionEndCallback OnSessionEnd;
    std::vector<Ref<IParameterProvider>> ParameterProviders;  // in the order of registration
};

}  // namespace Diza
