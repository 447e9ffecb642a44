#include "features/factions/energy/FactionEnergyPopupView.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void FactionEnergyPopupView::Initialize(FactionEnergyPopupViewData data) {
    viewData = data;
    const bool isByChoice = data.Source == FactionEnergyPopupSource::PurchaseButton;
    _energyPurchaseDescriptionLabel->SetText(Localized(
        isByChoice ? "faction_purchase_energy" : "faction_purchase_energy_when_missing_energy", data.PurchaseAmount));
    _energyPremiumAmountLabel->SetText(std::to_string(data.PremiumCost));
    const FactionEnergyData& energy = data.FactionEnergy;
    _nextEnergyLabel->SetText(Localized("faction_purchase_energy_popup_next_energy_timer",
                                        std::min(energy.GeneratingAmount, energy.CappedValue - energy.InitialValue)));
    StartCountdown();
}

void FactionEnergyPopupView::StartCountdown() {
    const FactionEnergyData energy = viewData->FactionEnergy;
    const bool isGrowing = energy.PredictCurrentEnergy() < energy.CappedValue;
    SetActiveOf(_nextEnergyLabel, isGrowing);
    SetActiveOf(_timer, isGrowing);
    if (isGrowing)
        _timer->StartTimer([energy] { return energy.CalculateNextEnergyGeneration(); }, false,
                           Guard(this, [this] { StartCountdown(); }));
}

}  // namespace Diza
