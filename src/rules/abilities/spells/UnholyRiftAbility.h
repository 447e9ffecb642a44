#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IUnitFactories.h"

namespace BattleLogic {

struct IUnholyRiftDefinition : IAbilityDefinition {
    double DamagePercentage = 0;
    OrderedMap<UnitClass, std::vector<IAttackAndSpawnStarDefinition>> CounterSpawns;  // by the target's class

    Value::List Numbers() const override { return {Percent(DamagePercentage)}; }
};

class UnholyRiftSOConfig final : public AbilitySOConfig<IUnholyRiftDefinition, AbilityTypes::UnholyRift> {
public:
    UnholyRiftSOConfig() { DamagePercentage = 0.75; }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), _archerCounterSpawns,
              _guardianCounterSpawns, _cavalryCounterSpawns, _mageCounterSpawns, _pikeCounterSpawns)

private:
    void Complete(IUnholyRiftDefinition& record) const override {
        record.CounterSpawns = {{UnitClass::Archer, UsableSpawns(_archerCounterSpawns)},
                                {UnitClass::Guardian, UsableSpawns(_guardianCounterSpawns)},
                                {UnitClass::LightCavalry, UsableSpawns(_cavalryCounterSpawns)},
                                {UnitClass::Mage, UsableSpawns(_mageCounterSpawns)},
                                {UnitClass::Pike, UsableSpawns(_pikeCounterSpawns)}};
    }

    std::vector<AbilityUnitSpawnConfig> _archerCounterSpawns, _guardianCounterSpawns, _cavalryCounterSpawns,
        _mageCounterSpawns, _pikeCounterSpawns;
};

/// Strikes a neighbour, pushes it back by one tile, and spawns a regiment in its place whose class has an advantage
/// over it.
class UnholyRiftAbility final : public StrikeAbility, public ISpawnAbility {
public:
    UnholyRiftAbility(BaseUnit& unit, DizaBattleState& state, Ptr<const IUnholyRiftDefinition> definition,
                      IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                      Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::UnholyRift; }
    /// Returns the regiment of the action that was built last, or null.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Also rolls the damage and creates the regiment. Returns null if there is no tile behind the target or no
    /// regiment to counter it.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    struct Counter {
        Ptr<const IUnitDefinition> Regiment;
        int Level = 1;
    };

    /// Returns the regiment that counters the target's class, or else the one that counters guardians. Returns null
    /// without either.
    const Counter* CounterAgainst(const BaseUnit& target) const;
    BaseUnit& InstantiateNewUnit(const Counter& counter);
    int32_t RollDamage(BaseUnit& target, ITile& from);

    Ptr<const IUnholyRiftDefinition> _definition;
    DizaBattleState& _state;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    OrderedMap<UnitClass, Counter> _counters;
    Ptr<const IUnitDefinition> _unitDefinition;
};
ABILITY(UnholyRiftAbility, UnholyRift, 40)

}  // namespace BattleLogic
