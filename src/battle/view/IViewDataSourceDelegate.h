#pragma once
#include "base/Ptr.h"
#include "battle/definitions/IBattleDefinition.h"
#include "battle/logic/actions/SpawnActions.h"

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

    /// Null while the view is being built, and after the unit is removed.
    virtual UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const = 0;
};

/// Finds what shows the objects of one battle's logic.
class IViewDataSourceDelegate : public IUnitViewProvider {
public:
    /// The unit leaves the battle; its view stays for the visual steps to remove.
    virtual void RemoveUnit(BattleLogic::BaseUnit& unit) = 0;
    virtual void RemoveTileItem(const BattleLogic::TileItem& tileItem) = 0;
    /// Null while the view is being built, and after the item is removed.
    virtual TileItemView* GetTileItemView(const BattleLogic::TileItem& tileItem) const = 0;
    virtual std::vector<TileItemView*> GetTileItemViews() const = 0;
    virtual PlayerView* GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const = 0;
    virtual BattleLogic::BaseDizaPlayer* GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const = 0;
    /// Never the environment.
    virtual BattleLogic::BaseDizaPlayer* GetPlayer(int index) const = 0;
    /// Null for a unit that has none.
    virtual UnitResult* GetUnitResult(const BattleLogic::BaseUnit& attacker) = 0;
    /// A new one for each call.
    virtual Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) = 0;
    virtual Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit) const = 0;
    /// No further tap reaches the battle.
    virtual void StopInputs() = 0;
    /// The callback may be empty. It comes inside the call or later, with null when the model could not be built.
    virtual void CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context, BattleLogic::BaseDizaPlayer& player,
                                BattleLogic::BaseUnit& baseUnit, BattleLogic::ITile& tile,
                                std::function<void(UnitView*)> unitLoadedCallback) = 0;
};

}  // namespace Diza
