/*
 * Declares an ability that attacks and spawns a regiment, with its parameters and one concrete
 * variant. The config fills a definition, whose list of regiments is completed in a separate step.
 * The ability holds that definition unchanged and keeps the regiment chosen from it as its own
 * state, which changes with a spawn. Variants inherit the whole behaviour and supply their type.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IUnitFactories.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// The star level of the caster selects the entry of SpawnDefinitions.
struct IAttackAndSpawnDefinition : IAbilityDefinition {
    // Used for the cast tiles, the threatened zone and the refused casts alike, in place of the
    // caster's own range.
    int Range = 0;
    // A fraction despite its name: 0.75 stands for 75 percent. It multiplies the damage of real,
    // simulated and predicted attacks.
    double DamagePercentage = 0;
    // Multiplies the damage before it is divided by the HP of the regiment's unit. At 0 the stack
    // would have the minimum size of 1.
    double StackSizeModifier = 0;
    std::vector<IAttackAndSpawnStarDefinition> SpawnDefinitions;

    Value::List Numbers() const override { return {Percent(DamagePercentage)}; }
};

/// Attacks a unit, or is aimed at an empty tile, and spawns a regiment. The more damage it deals, the larger the
/// regiment.
class AttackAndSpawnAbility : public SingleUseAbility,
                              public INonCastable,
                              public IMultiTileAbility,
                              public IFitnessProvider,
                              public ISpawnAbility {
public:
    // The definition must not be null, as the constructor reads its regiments. The state and the
    // unit factory are kept by reference and must outlive the ability.
    AttackAndSpawnAbility(SimpleRanged& unit, DizaBattleState& state, Ptr<const IAttackAndSpawnDefinition> definition,
                          IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                          Ptr<const IBattleConfig> config);

    // A placeholder that concrete variants override with their own type.
    AbilityTypes Type() const override { return AbilityTypes::None; }
    /// Returns null if the parameters name no regiment. In this case nothing can be cast.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override {
        return _bfsStrategy.RefusedInMelee(tile, Definition->Range, board);
    }
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Returns the tiles on which the regiment can appear.
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

protected:
    const Ptr<const IAttackAndSpawnDefinition> Definition;

private:
    Tiles CastTiles(ITile& tile, Board& board);
    int StackSizeFor(int32_t damage) const;
    // Call it only when a regiment was found, because it reads the current unit definition and
    // then replaces it.
    Link<BaseUnit> CreateUnit(int32_t damage);
    Link<ITile> SpawnTileNear(BaseUnit& target);

    SimpleRanged& _rangedOwner;
    DizaBattleState& _state;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    // Keeps its default value if there are no regiments. Its level is needed again whenever the
    // regiment is resized.
    IAttackAndSpawnStarDefinition _spawnDefinition;
    // Null until a regiment is found, and the sign of whether the ability can be cast. A spawn
    // replaces it with a resized one.
    Ptr<const IUnitDefinition> _unitDefinition;
    AttackBFS _bfsStrategy;
};

class GoblinSchreckSOConfig final : public AbilitySOConfig<IAttackAndSpawnDefinition, AbilityTypes::Goblinschreck> {
public:
    // With these values 200 damage against 100 HP per unit gives 1.8 * 200 / 100 = 3.6, so a stack
    // of 4.
    GoblinSchreckSOConfig() {
        Range = 4;
        DamagePercentage = 0.75;
        StackSizeModifier = 1.8;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (DamagePercentage, "_damagePercentage"),
              (StackSizeModifier, "_stackSizeModifier"), _spawnDefinitions)

private:
    // The entries pass through UsableSpawns before the ability sees them. If none is left, the
    // ability exists but can't be cast.
    void Complete(IAttackAndSpawnDefinition& record) const override {
        record.SpawnDefinitions = UsableSpawns(_spawnDefinitions);
    }

    // The entries as configured, in a type of their own that has to be converted for the
    // definition.
    std::vector<AbilityUnitSpawnConfig> _spawnDefinitions;
};

class GoblinschreckAbility final : public AttackAndSpawnAbility {
public:
    using AttackAndSpawnAbility::AttackAndSpawnAbility;
    AbilityTypes Type() const override { return AbilityTypes::Goblinschreck; }
};
ABILITY(GoblinschreckAbility, Goblinschreck, 32)

}  // namespace BattleLogic
