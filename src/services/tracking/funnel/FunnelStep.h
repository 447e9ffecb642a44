#pragma once
#include <string>

namespace Diza {

/// A milestone that is sent at most once from a device.
struct FunnelStep {
    static constexpr const char* Onramp = "onramp";
    /// Key of the store: the highest number of the onramp funnel that was sent.
    static constexpr const char* ProgressKey = "OnrampFunnelProgress";

    std::string funnel;
    std::string description;
    int id = 0;

    /// False when it was sent before, or sending failed. Never throws.
    bool Track() const;
};

}  // namespace Diza
