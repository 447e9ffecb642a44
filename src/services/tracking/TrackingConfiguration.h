#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include "services/tracking/IParameterProvider.h"
#include <functional>
#include <vector>

namespace Diza {

/// What the senders of analytics events share. One in the root container.
class TrackingConfiguration final : public Object {
public:
    /// False refuses the start of the session for now.
    using SessionStartCallback = std::function<bool(TrackingData& data)>;
    using SessionEndCallback = std::function<void(TrackingData& data)>;

    SessionStartCallback OnSessionStart;
    SessionEndCallback OnSessionEnd;
    std::vector<Ref<IParameterProvider>> ParameterProviders;  // in order of registration
};

}  // namespace Diza
