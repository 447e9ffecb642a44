#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IUnitFactories.h"
#include "rules/events/ChoreographyEvents.h"

namespace BattleLogic {

struct ISpawnedRegimentDefinition : IAttackAndSpawnStarDefinition {
    float BaseScore = 0;
    int StarLevel = 0;
};

struct IScarabAbilityDefinition : IAbilityDefinition {
    float HealingPercentage = 0;
    float SpawnStackSizeModifier = 0;
    std::vector<ISpawnedRegimentDefinition> SpawnDefinitions;
};

struct SpawnedRegimentConfig : ISpawnedRegimentDefinition {
    ALL_FIELDS((RegimentId, "_regimentId"), (RegimentLevel, "_regimentLevel"), (BaseScore, "_baseScore"),
               (StarLevel, "_starLevel"))
};

class ScarabAbilitySOConfig final : public AbilitySOConfig<IScarabAbilityDefinition, AbilityTypes::Scarab> {
public:
    Ptr<const IScarabAbilityDefinition> Scarab() const { return Definition().As<const IScarabAbilityDefinition>(); }
    FIELDS_OF(BaseAbilitySOConfig, (HealingPercentage, "_healingPercentage"),
              (SpawnStackSizeModifier, "_spawnStackSizeModifier"), _spawnConfigs)

private:
    void Complete(IScarabAbilityDefinition& record) const override {
        record.SpawnDefinitions.assign(_spawnConfigs.begin(), _spawnConfigs.end());
    }

    std::vector<SpawnedRegimentConfig> _spawnConfigs;
};

/// Makes a scarab serve the unit that has spawned it. At the start of each turn of that unit's side, one of all scarabs
/// on the board turns into a regiment, and the others heal their masters.
class ScarabAbility final : public Ability, public IPassiveAbility, public ISpawnAbility {
public:
    /// Has no effect until Initialize is called.
    ScarabAbility(BaseUnit& unit, BaseUnit& caster, DizaBattleState& state,
                  Ptr<const IScarabAbilityDefinition> definition, IUnitDefinitionFactory& definitionFactory,
                  IBattleUnitFactory& unitFactory, Ptr<const IBattleConfig> config);
    void Initialize();

    AbilityTypes Type() const override { return AbilityTypes::Scarab; }
    /// Returns the regiment that the scarab has turned into, or null.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }

private:
    void OnTurnWillChange(DizaBattleState& state);
    void OnTurnChanged(DizaBattleState& state);
    void OnDead();
    /// Returns false if the scarab has died earlier in the same turn change.
    bool IsItsTurn(const DizaBattleState& state) const;
    void Heal();
    void Transform();
    Link<BaseUnit> InstantiateNewUnit();
    const ISpawnedRegimentDefinition& ChooseRegiment() const;
    int CalculateAverageStarLevel(const BaseDizaPlayer& player) const;
    int CalculateStackSize(const BaseDizaPlayer& player, float baseScore) const;

    BaseUnit& _caster;
    DizaBattleState& _state;
    Ptr<const IScarabAbilityDefinition> _definition;
    IUnitDefinitionFactory& _definitionFactory;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    Link<BaseUnit> _selectedUnit;
    ScarabEvent::EventType _dyingCause = ScarabEvent::EventType::Die;
    Ptr<const IUnitDefinition> _unitDefinition;
};
ABILITY(ScarabAbility, Scarab, 58)

}  // namespace BattleLogic
