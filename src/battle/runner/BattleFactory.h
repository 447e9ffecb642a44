#pragma once
#include "battle/runner/IBattleFactory.h"
#include "rules/logic/damage/DamageTypes.h"

namespace BattleLogic {
class SimpleRanged;
}

namespace Diza {

class BattleFactory final : public IBattleFactory {
public:
    /// `unitFactory` knows the regiments that abilities spawn. It must outlive all battles.
    explicit BattleFactory(BattleLogic::IUnitDefinitionFactory& unitFactory) : _unitFactory(unitFactory) {}

    BattleLogic::Board& GetBoard(const BattleLogic::IBoardDefinition& board,
                                 const BattleLogic::IBattleParameterConfig& gameConfig,
                                 BattleLogic::DizaBattleState& state) override;
    BattleLogic::BaseDizaPlayer& GetPlayer(BattleLogic::PlayerTypes type, const BattleLogic::IBattleDefinition& battle,
                                           BattleLogic::BattleObjects& objects) override;
    BattleLogic::EnvironmentUnit& GetEnvironmentUnit(Link<BattleLogic::BaseDizaPlayer> owner,
                                                     BattleLogic::DizaBattleState& state,
                                                     Link<BattleLogic::Board> board,
                                                     const BattleLogic::IEnvironmentUnitDefinition& definition,
                                                     Ptr<const BattleLogic::IBattleConfig> gameConfig,
                                                     Link<BattleLogic::GameStateEventDispatcher> dispatcher) override;
    BattleLogic::BaseUnit& GetUnit(Link<BattleLogic::BaseDizaPlayer> owner, BattleLogic::DizaBattleState& state,
                                   Link<BattleLogic::Board> board, Ptr<const BattleLogic::IUnitDefinition> definition,
                                   Ptr<const BattleLogic::IBattleConfig> gameConfig,
                                   Link<BattleLogic::GameStateEventDispatcher> dispatcher) override;

private:
    void AddAbilities(BattleLogic::SimpleRanged& unit, const BattleLogic::IUnitStats& definition,
                      BattleLogic::DizaBattleState& state, const Ptr<const BattleLogic::IBattleConfig>& gameConfig);

    BattleLogic::IUnitDefinitionFactory& _unitFactory;
};

}  // namespace Diza
