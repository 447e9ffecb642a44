#pragma once
#include <string>

namespace Diza {

/// A milestone that each device sends at most once.
struct FunnelStep {
    static constexpr const char* Onramp = "onramp";
    /// The store's key for the highest number of the onramp funnel that was sent.
    static constexpr const char* ProgressKey = "OnrampFunnelProgress";

    std::string funnel;
    std::string description;
    int id = 0;

    /// Returns false if the step was sent before, or if sending failed. Never throws.
    bool Track() const;
};

}  // namespace Diza
