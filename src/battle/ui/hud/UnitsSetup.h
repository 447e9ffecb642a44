#pragma once
#include "engine/ui/UIGrid.h"
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {
class BaseUnit;
class IMetaGameUnitCollection;
struct IMetaGameUnitContext;
}  // namespace BattleLogic

namespace Diza {

class IRegimentPresenter;
class IRegimentsModel;
class IViewDataSourceDelegate;
class RegimentArmySetupPortraitWidget;
struct RegimentDisplayOptions;

/// Shows the regiments that a player can place before a battle, strongest first. Placing one selects the next.
class UnitsSetup final : public engine::Component {
public:
    using Units = std::vector<Link<BattleLogic::BaseUnit>>;

    Ref<engine::UIGrid> Grid;
    BattleLogic::PlacementTypes placement = BattleLogic::PlacementTypes::Manual;
    Event<BattleLogic::BaseUnit&> OnPortraitSelected;

    void Load(const Units& units, IViewDataSourceDelegate& viewDataSourceDelegate,
              const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isFactionBattle,
              bool isRaidBattle);
    void Init() { SelectFirstPlaceableRegiment(); }
    void Show();
    void Hide() { Object().SetActive(false); }
    bool IsShown() const { return Object().IsActiveInHierarchy(); }

    Link<BattleLogic::BaseUnit> SelectedUnit() const { return _selectedUnit; }
    // These functions ignore units that the panel doesn't show, such as summoned ones.
    void ClickOnPortrait(BattleLogic::BaseUnit& unit);
    void HandleOnUnitPlaced(BattleLogic::BaseUnit& unit, bool isPlaced);

    /// Sorts by score, then by level, then by sort id.
    static Units GetSortedUnits(Units units, const BattleLogic::IMetaGameUnitCollection& regiments,
                                IViewDataSourceDelegate& viewDataSourceDelegate);
    /// Returns a negative number if x comes first.
    static int Compare(const BattleLogic::IMetaGameUnitContext& x, const BattleLogic::IMetaGameUnitContext& y);

    FIELDS(Grid)

private:
    void FollowRecovery(BattleLogic::BaseUnit& unit, RegimentArmySetupPortraitWidget& portrait,
                        const RegimentDisplayOptions& options);
    void SelectFirstPlaceableRegiment();
    void Select(BattleLogic::BaseUnit& unit);
    void Deselect();
    void BringSelectedIntoSight();
    void HandleOnPortraitClicked(const Ptr<IRegimentPresenter>& regiment);
    bool IsRestingFromRaid(const IRegimentPresenter& regiment) const;

    engine::Service<IRegimentsModel> _regiments{this};
    OrderedMap<Link<BattleLogic::BaseUnit>, Ref<RegimentArmySetupPortraitWidget>> _portraits;  // in panel order
    Link<BattleLogic::BaseUnit> _selectedUnit;
    bool _isRaidBattle = false;
};

}  // namespace Diza
