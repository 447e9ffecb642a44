#pragma once
#include "engine/ui/UILabel.h"
#include "features/factions/energy/FactionEnergyPopupViewData.h"
#include "features/factions/screens/ClosableView.h"
#include "ui/kit/viewContracts.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// Sells energy for diamonds, and counts down to the next free energy.
class FactionEnergyPopupView final : public ClosableView, public IView<FactionEnergyPopupViewData> {
public:
    Event<FactionEnergyPopupSource> PurchaseButtonClicked;

    void Initialize(FactionEnergyPopupViewData data) override;
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    engine::Transform& Transform() const override { return Component::Transform(); }
    engine::Transform& PurchaseButtonTransform() const { return _purchaseViewButton->Transform(); }
    void OnPurchaseClicked() { PurchaseButtonClicked.Raise(viewData.value().Source); }

    FIELDS_OF(ClosableView, _purchaseViewButton, _nextEnergyLabel, _energyPurchaseDescriptionLabel,
              _energyPremiumAmountLabel, _timer)
    ACTIONS(OnPurchaseClicked)

private:
    void StartCountdown();

    Ref<engine::UIButton> _purchaseViewButton;
    Ref<engine::UILabel> _nextEnergyLabel, _energyPurchaseDescriptionLabel, _energyPremiumAmountLabel;
    Ref<TimerWidget> _timer;
    std::optional<FactionEnergyPopupViewData> viewData;
};

}  // namespace Diza
