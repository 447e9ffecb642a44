#pragma once
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

/// A value that grows by a fixed amount in each interval, up to a cap.
template <class T>
struct IGeneratingValueViewData {
    T InitialValue = 0;
    int InitialTimestamp = 0;    // Unix seconds
    int GeneratingInterval = 0;  // seconds; 0 is an error wherever the value is computed
    T GeneratingAmount = 0;
    int CappedValue = 0;

    T Uncapped() const { return InitialValue + GeneratingAmount * Divide(Elapsed(), GeneratingInterval); }
    int SecondsToNextStep() const { return GeneratingInterval - Remainder(Elapsed(), GeneratingInterval); }
    int Elapsed() const { return DizaTime::UtcNowUnix() - InitialTimestamp; }
};

struct GeneratingValueExtensions {
    /// A value that began above the cap neither grows nor is cut down.
    static int ComputeValue(const IGeneratingValueViewData<int>& data) {
        return data.InitialValue > data.CappedValue ? data.InitialValue : std::min(data.Uncapped(), data.CappedValue);
    }
    static std::string ComputeCappedValueString(const std::string& currentValue, const std::string& cappedValue) {
        return currentValue + " / " + cappedValue;
    }
};

/// The player's faction energy as the server last settled it, and how it grows from there.
struct FactionEnergyData : IGeneratingValueViewData<int> {
    static constexpr const char* Resource = "faction_energy";

    /// Without the cap.
    int PredictCurrentEnergy() const { return Uncapped(); }
    /// Seconds to the next step; -1 at the cap.
    int CalculateNextEnergyGeneration() const { return Uncapped() >= CappedValue ? -1 : SecondsToNextStep(); }
};

}  // namespace Diza
