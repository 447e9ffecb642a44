#pragma once
#include "base/Object.h"
#include "meta/contracts/IFactionService.h"

namespace Diza {

/// Why the energy popup has opened.
enum class FactionEnergyPopupSource { PurchaseButton, Battle, Farm };

struct FactionEnergyPopupViewData {
    FactionEnergyData FactionEnergy;
    int PurchaseAmount = 0;
    int PremiumCost = 0;
    FactionEnergyPopupSource Source = FactionEnergyPopupSource::PurchaseButton;

    bool operator==(const FactionEnergyPopupViewData&) const = default;
};

class IFactionEnergyPopupViewDataProvider {
public:
    virtual ~IFactionEnergyPopupViewDataProvider() = default;

    virtual FactionEnergyPopupViewData GetViewData(FactionEnergyPopupSource source) const = 0;
};

class FactionEnergyPopupViewDataProvider final : public base::Object, public IFactionEnergyPopupViewDataProvider {
public:
    explicit FactionEnergyPopupViewDataProvider(IFactionService& factionService) : _factionService(factionService) {}

    FactionEnergyPopupViewData GetViewData(FactionEnergyPopupSource source) const override {
        return {_factionService.GetFactionEnergy(), _factionService.GetEnergyPurchaseAmount(),
                _factionService.GetEnergyPurchasePremiumCost(), source};
    }

private:
    IFactionService& _factionService;
};

}  // namespace Diza
