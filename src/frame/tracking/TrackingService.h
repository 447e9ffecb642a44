#pragma once
#include "frame/tracking/TrackingConfiguration.h"
#include <string>

namespace Diza {

/// Receives analytics events and sends them. Tests bind their own implementation: tests/support/game/TrackedEvents.h.
class ITrackingCore {
public:
    virtual ~ITrackingCore() = default;

    virtual void Track(const std::string& callName, TrackingData data) = 0;
};

/// The entry point for all analytics events: TrackingService::Track("event", {{"stype1", "StartCredits"}}). All
/// functions do nothing without a root container that binds tracking.
class TrackingService {
public:
    static void Track(const std::string& callName, TrackingData data = {});

    static void AddParameterProvider(IParameterProvider& provider);
    static void RemoveParameterProvider(IParameterProvider& provider);

    static void SetOnSessionStart(TrackingConfiguration::SessionStartCallback callback);
    static void SetOnSessionEnd(TrackingConfiguration::SessionEndCallback callback);

    /// Called before the game goes to the background. There is nothing to clean up.
    static void Cleanup() {}
};

}  // namespace Diza
