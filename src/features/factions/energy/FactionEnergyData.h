#pragma once
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

/// The player's faction energy as the server last settled it, and how it grows from there.
struct FactionEnergyData {
    int InitialValue = 0;
    int InitialTimestamp = 0;    // Unix seconds
    int GeneratingInterval = 0;  // seconds
    int GeneratingAmount = 0;
    int CappedValue = 0;

    /// Without the cap.
    int PredictCurrentEnergy() const {
        return InitialValue + GeneratingAmount * Divide(DizaTime::UtcNowUnix() - InitialTimestamp, GeneratingInterval);
    }
    /// Seconds to the next step; -1 at the cap.
    int CalculateNextEnergyGeneration() const {
        if (PredictCurrentEnergy() >= CappedValue) return -1;
        return GeneratingInterval - Remainder(DizaTime::UtcNowUnix() - InitialTimestamp, GeneratingInterval);
    }
};

}  // namespace Diza
