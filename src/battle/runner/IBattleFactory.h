#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/definitions/IUnitFactories.h"
#include "battle/logic/BattleObjects.h"

namespace BattleLogic {
class EnvironmentUnit;
}

namespace Diza {

/// Turns the parts of a battle's definition into what the rules play with.
class IBattleFactory : public BattleLogic::IBattleUnitFactory {
public:
    /// All tiles made, bridges and towers connected. The definition must outlive the call only.
    virtual BattleLogic::Board& GetBoard(const BattleLogic::IBoardDefinition& board,
                                         const BattleLogic::IBattleParameterConfig& gameConfig,
                                         BattleLogic::DizaBattleState& state) = 0;
    virtual BattleLogic::BaseDizaPlayer& GetPlayer(BattleLogic::PlayerTypes type,
                                                   const BattleLogic::IBattleDefinition& battle,
                                                   BattleLogic::BattleObjects& objects) = 0;
    /// On no tile yet. An error for an ally that the battle doesn't have.
    virtual BattleLogic::EnvironmentUnit&
    GetEnvironmentUnit(Link<BattleLogic::BaseDizaPlayer> owner, BattleLogic::DizaBattleState& state,
                       Link<BattleLogic::Board> board, const BattleLogic::IEnvironmentUnitDefinition& definition,
                       Ptr<const BattleLogic::IBattleConfig> gameConfig,
                       Link<BattleLogic::GameStateEventDispatcher> dispatcher) = 0;
};

}  // namespace Diza
