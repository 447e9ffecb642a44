#pragma once
#include "services/tracking/TrackingConfiguration.h"
#include <string>

namespace Diza {

/// Takes analytics events and sees to their sending. A test binds its own: tests/support/game/TrackedEvents.h.
class ITrackingCore {
public:
    virtual ~ITrackingCore() = default;

    virtual void Track(const std::string& callName, TrackingData data) = 0;
};

/// The one entry for analytics events: TrackingService::Track("event", {{"stype1", "StartCredits"}}).
/// Without a root container that binds tracking, nothing here has an effect.
class TrackingService {
public:
    static void Track(const std::string& callName, TrackingData data = {});

    static void AddParameterProvider(IParameterProvider& provider);
    static void RemoveParameterProvider(IParameterProvider& provider);

    static void SetOnSessionStart(TrackingConfiguration::SessionStartCallback callback);
    static void SetOnSessionEnd(TrackingConfiguration::SessionEndCallback callback);

    /// Before the game goes to the background. The queue holds nothing that could be freed.
    static void Cleanup() {}
};

}  // namespace Diza
