#pragma once
#include "base/Link.h"
#include "base/Object.h"
#include "base/Ref.h"
#include "battle/ui/states/IUnit.h"

namespace Diza {

class ITileViewSourceDelegate;
class IViewDataSourceDelegate;
class UnitVisualInfoDelegate;

/// Created anew for each lookup. It may outlive its battle, because the tutorial keeps the selected unit; it then has
/// no views.
class Unit final : public IUnit {
public:
    Unit(BattleLogic::SimpleRanged& baseUnit, Ptr<const BattleLogic::IUnitDefinition> definition,
         IViewDataSourceDelegate& viewDelegate, ITileViewSourceDelegate& tileDelegate,
         Ptr<UnitVisualInfoDelegate> cachedInfo, Ptr<UnitVisualInfoDelegate> unCachedInfo);
    Unit(BattleLogic::SimpleRanged& baseUnit, Ptr<const BattleLogic::IEnvironmentUnitDefinition> definition,
         IViewDataSourceDelegate& viewDelegate, ITileViewSourceDelegate& tileDelegate,
         Ptr<UnitVisualInfoDelegate> cachedInfo, Ptr<UnitVisualInfoDelegate> unCachedInfo);

    BattleLogic::SimpleRanged& Base() const override { return _base; }
    Ptr<const BattleLogic::IUnitDefinition> Definition() const override { return _definition; }
    Ptr<const BattleLogic::IEnvironmentUnitDefinition> EnvDefinition() const override { return _envDefinition; }
    UnitView* View() const override;
    Ptr<IUnitVisualInfo> VisualInfo() const override;
    Ptr<IUnitVisualInfo> UncachedVisualInfo() const override;
    TileView* CurrentTileView() const override;

private:
    BattleLogic::SimpleRanged& _base;
    Ptr<const BattleLogic::IUnitDefinition> _definition;
    Ptr<const BattleLogic::IEnvironmentUnitDefinition> _envDefinition;
    Ref<IViewDataSourceDelegate> _viewDelegate;
    ITileViewSourceDelegate& _tileDelegate;  // lives as long as the view delegate
    Ptr<UnitVisualInfoDelegate> _cachedInfoDelegate;
    Ptr<UnitVisualInfoDelegate> _unCachedInfoDelegate;
};

}  // namespace Diza
