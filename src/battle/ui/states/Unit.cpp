#include "battle/ui/states/Unit.h"
#include "battle/runner/UnitVisualInfoDelegate.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/board/BoardView.h"
#include "rules/logic/units/SimpleRanged.h"

namespace Diza {

Unit::Unit(BattleLogic::SimpleRanged& baseUnit, Ptr<const BattleLogic::IUnitDefinition> definition,
           IViewDataSourceDelegate& viewDelegate, ITileViewSourceDelegate& tileDelegate,
           Ptr<UnitVisualInfoDelegate> cachedInfo, Ptr<UnitVisualInfoDelegate> unCachedInfo)
    : _base(baseUnit),
      _definition(std::move(definition)),
      _viewDelegate(viewDelegate),
      _tileDelegate(tileDelegate),
      _cachedInfoDelegate(std::move(cachedInfo)),
      _unCachedInfoDelegate(std::move(unCachedInfo)) {}

Unit::Unit(BattleLogic::SimpleRanged& baseUnit, Ptr<const BattleLogic::IEnvironmentUnitDefinition> definition,
           IViewDataSourceDelegate& viewDelegate, ITileViewSourceDelegate& tileDelegate,
           Ptr<UnitVisualInfoDelegate> cachedInfo, Ptr<UnitVisualInfoDelegate> unCachedInfo)
    : Unit(baseUnit, Ptr<const BattleLogic::IUnitDefinition>(), viewDelegate, tileDelegate, std::move(cachedInfo),
           std::move(unCachedInfo)) {
    _envDefinition = std::move(definition);
}

UnitView* Unit::View() const { return _viewDelegate ? _viewDelegate->GetUnitView(_base) : nullptr; }

Ptr<IUnitVisualInfo> Unit::VisualInfo() const {
    return _viewDelegate ? _cachedInfoDelegate->GetVisualInfoForUnit(_base) : nullptr;
}

Ptr<IUnitVisualInfo> Unit::UncachedVisualInfo() const {
    return _viewDelegate ? _unCachedInfoDelegate->GetVisualInfoForUnit(_base) : nullptr;
}

TileView* Unit::CurrentTileView() const {
    return _viewDelegate && _base.CurrentTile() ? _tileDelegate.GetTileView(*_base.CurrentTile()) : nullptr;
}

}  // namespace Diza
