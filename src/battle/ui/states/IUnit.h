#pragma once
#include "base/Ptr.h"

namespace BattleLogic {
class IUnitDefinition;
class SimpleRanged;
struct IEnvironmentUnitDefinition;
}  // namespace BattleLogic

namespace Diza {

class IUnitVisualInfo;
class TileView;
class UnitView;

/// A unit as the screens of a battle see it. Two objects stand for the same unit if their Base() is the same object.
class IUnit {
public:
    virtual ~IUnit() = default;

    virtual BattleLogic::SimpleRanged& Base() const = 0;
    /// Returns null for a unit of the environment.
    virtual Ptr<const BattleLogic::IUnitDefinition> Definition() const = 0;
    /// Returns null for a player's unit.
    virtual Ptr<const BattleLogic::IEnvironmentUnitDefinition> EnvDefinition() const = 0;
    /// Returns null before the unit is placed and after it is removed.
    virtual UnitView* View() const = 0;
    virtual Ptr<IUnitVisualInfo> VisualInfo() const = 0;
    virtual Ptr<IUnitVisualInfo> UncachedVisualInfo() const = 0;
    virtual TileView* CurrentTileView() const = 0;
};

}  // namespace Diza
