#include "ui/widgets/small/UnitInfoPopupWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void UnitInfoPopupWidget::Init() {
    // PENDING(RegimentStatsScreen): make and initialise a RegimentStatsScreenView at RegimentStatsPosition, and keep a
    // RegimentStatsScreen over its header and list, without the recovering stack size
}

void UnitInfoPopupWidget::ShowFor(Ptr<IRegimentPresenter> regiment, std::string factionIcon) {
    Enable();
    if (!regiment) return;
    _currentlyShownRegiment = std::move(regiment);
    _currentFactionIcon = std::move(factionIcon);
    // PENDING(RegimentStatsScreen): load the regiment into the stats screen, and set its stats to the regiment's
    if (!_currentFactionIcon.empty()) FactionIcon->SetSpriteName(_currentFactionIcon);
}

void UnitInfoPopupWidget::Refresh() {
    if (!IsVisible() || !_currentlyShownRegiment) return;
    if (_currentlyShownRegiment->CurrentStackSize() < 1)
        Hide();
    else
        ShowFor(_currentlyShownRegiment, _currentFactionIcon);
}

}  // namespace Diza
