#pragma once
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

/// A value that grows by a fixed amount in each interval, up to a maximum.
template <class T>
struct IGeneratingValueViewData {
    T InitialValue = 0;
    int InitialTimestamp = 0;    // in Unix seconds
    int GeneratingInterval = 0;  // in seconds; must not be 0 when the value is computed
    T GeneratingAmount = 0;
    int CappedValue = 0;

    T Uncapped() const { return InitialValue + GeneratingAmount * Divide(Elapsed(), GeneratingInterval); }
    int SecondsToNextStep() const { return GeneratingInterval - Remainder(Elapsed(), GeneratingInterval); }
    int Elapsed() const { return DizaTime::UtcNowUnix() - InitialTimestamp; }
    bool operator==(const IGeneratingValueViewData&) const = default;
};

struct GeneratingValueExtensions {
    /// A value that started above the maximum neither grows nor is reduced.
    static int ComputeValue(const IGeneratingValueViewData<int>& data) {
        return data.InitialValue > data.CappedValue ? data.InitialValue : std::min(data.Uncapped(), data.CappedValue);
    }
    static std::string ComputeCappedValueString(const std::string& currentValue, const std::string& cappedValue) {
        return currentValue + " / " + cappedValue;
    }
};

/// The player's faction energy at its last update by the server, and how it grows from then on.
struct FactionEnergyData : IGeneratingValueViewData<int> {
    static constexpr const char* Resource = "faction_energy";

    /// Ignores the maximum.
    int PredictCurrentEnergy() const { return Uncapped(); }
    /// Returns the seconds until the next increase, or -1 at the maximum.
    int CalculateNextEnergyGeneration() const { return Uncapped() >= CappedValue ? -1 : SecondsToNextStep(); }
    bool operator==(const FactionEnergyData&) const = default;
};

}  // namespace Diza
