#pragma once
#include "base/Ptr.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/actions/SpawnActions.h"

namespace BattleLogic {
class BaseDizaPlayer;
class BaseUnit;
class ITile;
class IUnitDefinition;
class TileItem;
}  // namespace BattleLogic

namespace Diza {

class IUnit;
class PlayerView;
class TileItemView;
struct UnitResult;
class UnitView;

class IUnitViewProvider {
public:
    virtual ~IUnitViewProvider() = default;

    /// Returns null while the view is being built, and after the unit has been removed.
    virtual UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const = 0;
};

/// Looks up the views and results that belong to the objects of one battle's rules.
class IViewDataSourceDelegate : public IUnitViewProvider {
public:
    /// Called when a unit leaves the battle. Its view stays until the visual steps remove it.
    virtual void RemoveUnit(BattleLogic::BaseUnit& unit) = 0;
    virtual void RemoveTileItem(const BattleLogic::TileItem& tileItem) = 0;
    /// Returns null while the view is being built, and after the item has been removed.
    virtual TileItemView* GetTileItemView(const BattleLogic::TileItem& tileItem) const = 0;
    virtual std::vector<TileItemView*> GetTileItemViews() const = 0;
    virtual PlayerView* GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const = 0;
    virtual BattleLogic::BaseDizaPlayer* GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const = 0;
    /// Never returns the environment's player.
    virtual BattleLogic::BaseDizaPlayer* GetPlayer(int index) const = 0;
    /// Returns null for a unit without a result.
    virtual UnitResult* GetUnitResult(const BattleLogic::BaseUnit& attacker) = 0;
    /// Returns a new object on each call.
    virtual Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) = 0;
    virtual Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit) const = 0;
    /// Stops all further taps from reaching the battle.
    virtual void StopInputs() = 0;
    /// The callback may be empty. It is called before this function returns or later, with null if the model can't be
    /// built.
    virtual void CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context, BattleLogic::BaseDizaPlayer& player,
                                BattleLogic::BaseUnit& baseUnit, BattleLogic::ITile& tile,
                                std::function<void(UnitView*)> unitLoadedCallback) = 0;
};

}  // namespace Diza
