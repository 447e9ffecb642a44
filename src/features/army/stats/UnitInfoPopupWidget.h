#pragma once
#include "battle/ui/hud/AUnitInfoPopup.h"
#include "engine/ui/UISprite.h"

namespace Diza {

class RegimentStatsScreen;

/// The stats of one unit during a battle.
class UnitInfoPopupWidget final : public AUnitInfoPopup {
public:
    Ref<engine::SceneObject> RegimentStatsPosition;
    Ref<engine::UISprite> FactionIcon;

    void Init();
    void ShowFor(Ptr<IRegimentPresenter> regiment, std::string factionIcon) override;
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

class UnitInfoPopupFactory final : public base::Object, public IUnitInfoPopupFactory {
public:
    Ref<AUnitInfoPopup> Create(engine::SceneObject& parent) const override;
};

}  // namespace Diza
