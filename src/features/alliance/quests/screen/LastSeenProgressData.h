#pragma once
#include <string>

namespace Diza {

/// The alliance's season as the player last saw it, kept on the device. The bar counts up from there.
struct LastSeenProgressData {
    std::string AllianceId;
    int Points = 0;
    int Tier = 0;
    int ResetAt = 0;  // Unix seconds

    /// What is stored, when it is of this alliance or of a season that resets at this time; else an empty record.
    static LastSeenProgressData Load(const std::string& allianceId, int nextReset);
    void Save() const;
};

}  // namespace Diza
