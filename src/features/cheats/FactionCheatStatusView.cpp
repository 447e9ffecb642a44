#include "features/cheats/FactionCheatStatusView.h"
#include "engine/ui/UILabel.h"

namespace Diza {

void FactionCheatStatusView::Initialize(FactionCheatStatusViewData viewData) {
    const std::pair<Ref<ResourceWidget>, int> amounts[] = {{_energyWidget, viewData.Energy},
                                                           {_faction1CoinsWidget, viewData.Faction1Coins},
                                                           {_faction2CoinsWidget, viewData.Faction2Coins},
                                                           {_faction3CoinsWidget, viewData.Faction3Coins},
                                                           {_faction4CoinsWidget, viewData.Faction4Coins},
                                                           {_faction5CoinsWidget, viewData.Faction5Coins}};
    for (const auto& [widget, amount] : amounts) widget->ValueLabel->SetText(std::to_string(amount));
}

}  // namespace Diza
