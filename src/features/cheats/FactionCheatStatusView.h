#pragma once
#include "features/navigation/ResourceWidget.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

struct FactionCheatStatusViewData {
    int Faction1Coins = 0, Faction2Coins = 0, Faction3Coins = 0, Faction4Coins = 0, Faction5Coins = 0;
    int Energy = 0;
};

/// For developers: shows the player's faction energy and coins.
class FactionCheatStatusView final : public engine::Component, public IView<FactionCheatStatusViewData> {
public:
    void Initialize(FactionCheatStatusViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }

    FIELDS(_energyWidget, _faction1CoinsWidget, _faction2CoinsWidget, _faction3CoinsWidget, _faction4CoinsWidget,
           _faction5CoinsWidget)

private:
    Ref<ResourceWidget> _energyWidget, _faction1CoinsWidget, _faction2CoinsWidget, _faction3CoinsWidget,
        _faction4CoinsWidget, _faction5CoinsWidget;
};

}  // namespace Diza
