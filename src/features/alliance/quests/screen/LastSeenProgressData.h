#pragma once
#include <string>

namespace Diza {

/// The state of the alliance's season when the player last saw it, stored on the device. The bar counts up from there.
struct LastSeenProgressData {
    std::string AllianceId;
    int Points = 0;
    int Tier = 0;
    int ResetAt = 0;  // in Unix seconds

    /// Returns the stored record if it belongs to this alliance, or to a season that resets at this time. Otherwise
    /// returns an empty record.
    static LastSeenProgressData Load(const std::string& allianceId, int nextReset);
    void Save() const;
};

}  // namespace Diza
