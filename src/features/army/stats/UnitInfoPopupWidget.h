#pragma once
#include "engine/ui/UISprite.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRegimentPresenter;
class RegimentStatsScreen;

/// The stats of one unit during a battle.
class UnitInfoPopupWidget final : public UIWidget<UnitInfoPopupWidget> {
public:
    Ref<engine::SceneObject> RegimentStatsPosition;
    Ref<engine::UISprite> FactionIcon;

    void Init();
    /// With an empty icon, the current one stays.
    void ShowFor(Ptr<IRegimentPresenter> regiment, std::string factionIcon);
    /// Updates the stats during the battle, and hides the widget when its unit is wiped out.
    void Refresh();
    bool IsVisible() const { return Object().IsActive(); }

    FIELDS_OF(DizaUIWidget, RegimentStatsPosition, FactionIcon)
    ACTIONS(Hide)

private:
    Ptr<RegimentStatsScreen> _statsScreen;
    Ptr<IRegimentPresenter> _currentlyShownRegiment;
    std::string _currentFactionIcon;
};

}  // namespace Diza
