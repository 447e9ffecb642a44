#pragma once
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/IUnitFactories.h"
#include "rules/logic/BattleObjects.h"

namespace BattleLogic {
class EnvironmentUnit;
}

namespace Diza {

/// Creates the rules' objects from the parts of a battle's definition.
class IBattleFactory : public BattleLogic::IBattleUnitFactory {
public:
    /// Creates all tiles and connects bridges and towers. The definition must only outlive the call.
    virtual BattleLogic::Board& GetBoard(const BattleLogic::IBoardDefinition& board,
                                         const BattleLogic::IBattleParameterConfig& gameConfig,
                                         BattleLogic::DizaBattleState& state) = 0;
    virtual BattleLogic::BaseDizaPlayer& GetPlayer(BattleLogic::PlayerTypes type,
                                                   const BattleLogic::IBattleDefinition& battle,
                                                   BattleLogic::BattleObjects& objects) = 0;
    /// Creates a unit that stands on no tile yet. Throws if its ally isn't a side of the battle.
    virtual BattleLogic::EnvironmentUnit&
    GetEnvironmentUnit(Link<BattleLogic::BaseDizaPlayer> owner, BattleLogic::DizaBattleState& state,
                       Link<BattleLogic::Board> board, const BattleLogic::IEnvironmentUnitDefinition& definition,
                       Ptr<const BattleLogic::IBattleConfig> gameConfig,
                       Link<BattleLogic::GameStateEventDispatcher> dispatcher) = 0;
};

}  // namespace Diza
