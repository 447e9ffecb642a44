#pragma once
#include <functional>

namespace engine {

/// Asks the player, through the device, whether they may be tracked.
class TrackingConsent {
public:
    virtual ~TrackingConsent() = default;
    /// Answers in a later frame.
    virtual void Request(std::function<void(bool isGranted)> done) = 0;
};

}  // namespace engine
