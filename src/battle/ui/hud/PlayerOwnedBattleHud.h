#pragma once
#include "battle/ui/hud/AbilityBar.h"
#include "battle/ui/hud/UnitsSetup.h"

namespace Diza {

class RegimentCoreGamePortraitWidget;

/// One side's part of the HUD: its portraits, its army setup panel and its ability bar.
class PlayerOwnedBattleHud final : public engine::Component {
public:
    Ref<UnitsSetup> UnitSetup;
    Ref<engine::UIGrid> UnitPortraitGrid;
    Ref<::Diza::AbilityBar> AbilityBar;
    Ref<engine::SceneObject> TurnMarker;  // visible during the whole turn of this side

    Event<BattleLogic::BaseUnit&> OnArmySetupUnitPortraitSelected;
    Event<BattleLogic::IAbility&, int> OnAbilitySelected;  // with the player's index
    Event<UnitView&> OnUnitPortraitSelected;

    void Init(IViewDataSourceDelegate& viewDataSourceDelegate,
              const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isHuman, int index,
              bool isFactionBattle, bool isRaidBattle);

    void ShowUnitSetupForPlayer(const UnitsSetup::Units& units, BattleLogic::PlacementTypes placement);
    /// Does nothing unless the side places its units by hand.
    void ShowUnitPlacementHud();

    /// Returns null for a unit without a portrait.
    RegimentCoreGamePortraitWidget* GetPortrait(const UnitView* unit) const;
    void AddUnitPortraitToGrid(const IUnit& unit);
    void RemoveUnitPortrait(const UnitView* view);
    void SelectUnitPortrait(const UnitView* unit);
    void DeselectAllUnitPortraits();
    void MarkAllPortraitsAsUnused();

    void OnCreated() override;

    FIELDS(UnitSetup, UnitPortraitGrid, AbilityBar, TurnMarker)

private:
    void HandleOnAbilitySelected(BattleLogic::IAbility& ability) { OnAbilitySelected.Raise(ability, _index); }
    void HandleOnArmySetupUnitPortraitSelected(BattleLogic::BaseUnit& unit) {
        OnArmySetupUnitPortraitSelected.Raise(unit);
    }
    void HandleOnUnitPortraitClicked(const Ptr<IRegimentPresenter>& regiment);

    Ref<IViewDataSourceDelegate> _viewDataSourceDelegate;
    Link<const BattleLogic::IMetaGameUnitCollection> _metaGameUnitCollection;
    std::vector<std::pair<Ref<UnitView>, Ref<RegimentCoreGamePortraitWidget>>> _unitPortraits;
    int _index = 0;
    bool _isFactionBattle = false;
    bool _isRaidBattle = false;
};

}  // namespace Diza
