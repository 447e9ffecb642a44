#include "features/army/stats/UnitInfoPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/army/stats/RegimentStatsScreen.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void UnitInfoPopupWidget::Init() {
    const auto view = UiUtils::ResourcesManager().GetInstance<RegimentStatsScreenView>(RegimentStatsPosition, Vec3());
    view->Initialize();
    _statsScreen = Make<RegimentStatsScreen>(view->StatsHeader, view->StatsList);
    _statsScreen->SetShowRecoveringStacksize(false);
}

void UnitInfoPopupWidget::ShowFor(Ptr<IRegimentPresenter> regiment, std::string factionIcon) {
    Enable();
    if (!regiment) return;
    _currentlyShownRegiment = std::move(regiment);
    _currentFactionIcon = std::move(factionIcon);
    _statsScreen->LoadRegiment(_currentlyShownRegiment);
    _statsScreen->SetStats(_currentlyShownRegiment->Stats());
    if (!_currentFactionIcon.empty()) FactionIcon->SetSpriteName(_currentFactionIcon);
}

void UnitInfoPopupWidget::Refresh() {
    if (!IsVisible() || !_currentlyShownRegiment) return;
    if (_currentlyShownRegiment->CurrentStackSize() < 1)
        Hide();
    else
        ShowFor(_currentlyShownRegiment, _currentFactionIcon);
}

Ref<AUnitInfoPopup> UnitInfoPopupFactory::Create(engine::SceneObject& parent) const {
    const auto popup = UiUtils::ResourcesManager().GetInstance<UnitInfoPopupWidget>(parent, Vec3());
    popup->Init();
    return popup;
}

}  // namespace Diza
