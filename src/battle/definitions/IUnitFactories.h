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

// What abilities that bring units need of whoever builds the battle. Both outlive it.

/// Knows the regiments by id.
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
    /// With its abilities, but on no tile yet: abilities wait for OnAddToBoard. Owner and board may follow, too.
    virtual BaseUnit& GetUnit(Link<BaseDizaPlayer> owner, DizaBattleState& state, Link<Board> board,
                              Ptr<const IUnitDefinition> unitDefinition, Ptr<const IBattleConfig> gameConfig,
                              Link<GameStateEventDispatcher> dispatcher) = 0;
};

}  // namespace BattleLogic
