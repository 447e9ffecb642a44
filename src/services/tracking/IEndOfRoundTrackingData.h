#pragma once
#include "frame/tracking/IParameterProvider.h"
#include <optional>

namespace Diza {

/// The data of a finished battle for the analytics.
class IEndOfRoundTrackingData {
public:
    virtual ~IEndOfRoundTrackingData() = default;

    /// Returns the parameters of the event "eor".
    virtual TrackingData Values() const = 0;
    /// Returns nothing for a mission without a shire.
    virtual std::optional<std::string> ShireId() const = 0;
    /// Returns true if the battle was won.
    virtual bool TrackEndOfRoundFunnel() const = 0;
};

}  // namespace Diza
