#pragma once
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IUnitFactories.h"

namespace BattleLogic {

struct IDesecratedPlagueDefinition : IAbilityDefinition {
    int SpawnCount = 0;
    Ptr<const IScarabAbilityDefinition> ScarabAbility;

    Value::List Numbers() const override { return {SpawnCount}; }
};

class DesecratedPlagueSOConfig final
    : public AbilitySOConfig<IDesecratedPlagueDefinition, AbilityTypes::DesecratedPlague> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (SpawnCount, "_spawnCount"), _scarabAbility)

private:
    void Complete(IDesecratedPlagueDefinition& record) const override {
        record.ScarabAbility = _scarabAbility->Scarab();
    }

    Ref<ScarabAbilitySOConfig> _scarabAbility;
};

/// Spawns scarabs on random tiles when the battle starts.
class DesecratedPlagueAbility final : public Ability, public IPassiveAbility, public ISpawnAbilityView {
public:
    DesecratedPlagueAbility(BaseUnit& owner, DizaBattleState& state, Ptr<const IDesecratedPlagueDefinition> definition,
                            IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                            Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::DesecratedPlague; }
    std::string AssetName() const override { return "Prop_Scarab_Beetle_01"; }
    EnvironmentUnitTypes SpawnedUnitType() const override { return EnvironmentUnitTypes::Scarab; }

private:
    void SpawnScarabs();
    /// Chooses random free tiles without loot, no two of them adjacent.
    Tiles PickTiles() const;

    Ptr<const IDesecratedPlagueDefinition> _definition;
    IUnitDefinitionFactory& _definitionFactory;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    DizaBattleState& _state;
};
ABILITY(DesecratedPlagueAbility, DesecratedPlague, 58)

}  // namespace BattleLogic
