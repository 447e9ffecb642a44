/*
 * Holds the finished definition of a unit: its statistics, look, meta-game data and position. The
 * parts come in through the constructor and are handed out again as shared pointers to const. A
 * look with another level is made as a separate copy, which can then be passed in as the view.
 */
#pragma once
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"

namespace BattleLogic {

class UnitDefinition final : public IUnitDefinition {
public:
    // Without further arguments the meta-game data is null and the position is 0, 0, so users of
    // MetaGameUnitContext() must test for null.
    UnitDefinition(Ptr<const IUnitStats> battleDefinition, Ptr<const IUnitViewDefinition> viewDefinition,
                   Ptr<const IMetaGameUnitContext> metaGameUnitContext = {}, int x = 0, int y = 0)
        : _battleDefinition(std::move(battleDefinition)),
          _viewDefinition(std::move(viewDefinition)),
          _metaGameUnitContext(std::move(metaGameUnitContext)),
          _x(x),
          _y(y) {}

    Ptr<const IUnitStats> BattleDefinition() const override { return _battleDefinition; }
    Ptr<const IUnitViewDefinition> ViewDefinition() const override { return _viewDefinition; }
    Ptr<const IMetaGameUnitContext> MetaGameUnitContext() const override { return _metaGameUnitContext; }
    int X() const override { return _x; }
    int Y() const override { return _y; }

private:
    Ptr<const IUnitStats> _battleDefinition;
    Ptr<const IUnitViewDefinition> _viewDefinition;
    Ptr<const IMetaGameUnitContext> _metaGameUnitContext;
    int _x;
    int _y;
};

/// The look of another unit with a different level.
struct UnitViewWithLevel : IUnitViewDefinition {
    // Copies the whole look first and then replaces the level, so the source keeps its own.
    UnitViewWithLevel(const IUnitViewDefinition& source, int level) : IUnitViewDefinition(source) { Level = level; }
};

}  // namespace BattleLogic
