#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/definitions/IUnitFactories.h"

namespace BattleLogic {

/// Spawns scarabs on random tiles when the battle starts.
class DesecratedPlagueAbility final : public Ability, public IPassiveAbility, public ISpawnAbilityView {
public:
    DesecratedPlagueAbility(BaseUnit& owner, DizaBattleState& state, Ptr<const IDesecratedPlagueDefinition> definition,
                            IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                            Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::DesecratedPlague; }
    std::string GetLocalizedDescription() const override { return DescriptionWith({_definition->SpawnCount}); }
    std::string AssetName() const override { return "Prop_Scarab_Beetle_01"; }
    EnvironmentUnitTypes SpawnedUnitType() const override { return EnvironmentUnitTypes::Scarab; }

private:
    void SpawnScarabs();
    /// Chooses random free tiles, no two of them adjacent.
    Tiles PickTiles() const;

    Ptr<const IDesecratedPlagueDefinition> _definition;
    IUnitDefinitionFactory& _definitionFactory;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    DizaBattleState& _state;
};

}  // namespace BattleLogic
