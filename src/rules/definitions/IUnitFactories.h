#pragma once
#include "base/Link.h"
#include "base/Ptr.h"
#include <string_view>

namespace BattleLogic {

class BaseDizaPlayer;
class BaseUnit;
class Board;
class DizaBattleState;
class GameStateEventDispatcher;
class IUnitDefinition;
struct IBattleConfig;

// The factories that abilities need to spawn units. They must outlive the battle.

/// Looks up regiments by id.
class IUnitDefinitionFactory {
public:
    virtual ~IUnitDefinitionFactory() = default;
    virtual Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool isHumanPlayer) = 0;
    virtual bool IsPlayerRegiment(const BaseUnit& unit) const = 0;
    virtual bool IsEnemyRegiment(const BaseUnit& unit) const = 0;
};

class IBattleUnitFactory {
public:
    virtual ~IBattleUnitFactory() = default;
    /// Creates a unit with its abilities, but not on a tile yet. Its abilities wait for OnAddToBoard. The owner and the
    /// board may also be set later.
    virtual BaseUnit& GetUnit(Link<BaseDizaPlayer> owner, DizaBattleState& state, Link<Board> board,
                              Ptr<const IUnitDefinition> unitDefinition, Ptr<const IBattleConfig> gameConfig,
                              Link<GameStateEventDispatcher> dispatcher) = 0;
};

}  // namespace BattleLogic
