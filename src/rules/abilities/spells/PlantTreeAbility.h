#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// Plants a tree on an empty tile nearby. The tree supports the caster's side for some turns.
class PlantTreeAbility : public SingleUseAbility,
                         public IMultiTileAbility,
                         public ISpawnAbilityView,
                         public IFitnessProvider {
public:
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) final;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) final;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) final;
    /// Tells what the tree does in one turn.
    void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) final;
    /// Returns the tile and its neighbours.
    Tiles TargetsFrom(ITile& from, Board& board) final;
    EnvironmentUnitTypes SpawnedUnitType() const final { return EnvironmentUnitTypes::Tree; }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) final;

protected:
    template <class Definition>
    PlantTreeAbility(SimpleRanged& unit, const Definition& definition, double bonus, DizaBattleState& state)
        : SingleUseAbility(unit),
          State(state),
          Bonus(bonus),
          Range(definition.CastRange),
          TreeHP(definition.TreeHP),
          RemoveAfterTurns(definition.TreeExpireTurns),
          _findTargetsStrategy(unit) {}

    DizaBattleState& State;
    const double Bonus;  // share of the hit points that the tree heals or deals
    const int Range;
    const int TreeHP;
    const int RemoveAfterTurns;

    /// Creates the ability that defines the tree's effect.
    virtual IPassiveAbility& MakePassive(BaseUnit& tree) = 0;
    virtual bool Affects(BaseUnit& target) const = 0;
    /// Predicts the tree's effect on one unit, for computer players.
    virtual DamagePrediction Predict(BaseUnit& target) const = 0;
    virtual void ForeseeEffect(Forecast& forecast, BaseUnit& target) const = 0;
    /// Rates a tree that affects this many units, for computer players. Returns nothing if they are too few.
    virtual std::optional<float> ScoreOf(int affected) const = 0;
    /// Returns true if the unit is on the caster's side. Environment units never are.
    bool IsOwn(const BaseUnit& target) const;

private:
    Link<BaseUnit> InstantiateNewTree();

    MovementBFSFlyingIgnoringCurrentTile _findTargetsStrategy;
};

struct ITreeOfHealingDefinition : IAbilityDefinition {
    double HealMultiplier = 0;
    int TreeExpireTurns = 0;
    int TreeHP = 0;
    int CastRange = 0;

    Value::List Numbers() const override { return {Percent(HealMultiplier), TreeHP, CastRange, TreeExpireTurns}; }
};

class TreeOfHealingSOConfig final : public AbilitySOConfig<ITreeOfHealingDefinition, AbilityTypes::TreeOfHealing> {
public:
    TreeOfHealingSOConfig() {
        HealMultiplier = 0.1;
        TreeExpireTurns = 5;
        TreeHP = 1;
        CastRange = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (HealMultiplier, "_healMultiplier"), (TreeExpireTurns, "_treeExpireTurns"),
              (TreeHP, "_treeHP"), (CastRange, "_castRange"))
};

/// Plants a tree that heals its friends.
class TreeOfHealingAbility final : public PlantTreeAbility {
public:
    TreeOfHealingAbility(SimpleRanged& unit, Ptr<const ITreeOfHealingDefinition> definition, DizaBattleState& state)
        : PlantTreeAbility(unit, *definition, definition->HealMultiplier, state) {}

    AbilityTypes Type() const override { return AbilityTypes::TreeOfHealing; }
    std::string AssetName() const override { return "Prop_HealingTree_01"; }
    bool HasHarmfulTarget() const override { return false; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    IPassiveAbility& MakePassive(BaseUnit& tree) override;
    bool Affects(BaseUnit& target) const override { return IsOwn(target); }
    DamagePrediction Predict(BaseUnit& target) const override;
    void ForeseeEffect(Forecast& forecast, BaseUnit& target) const override;
    std::optional<float> ScoreOf(int affected) const override;
};
ABILITY(TreeOfHealingAbility, TreeOfHealing, 19)

struct ITreeOfCorruptionDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
    int TreeExpireTurns = 0;
    int TreeHP = 0;
    int CastRange = 0;

    Value::List Numbers() const override { return {Percent(DamageMultiplier)}; }
};

class TreeOfCorruptionSOConfig final
    : public AbilitySOConfig<ITreeOfCorruptionDefinition, AbilityTypes::TreeOfCorruption> {
public:
    TreeOfCorruptionSOConfig() {
        DamageMultiplier = 0.2;
        TreeExpireTurns = 5;
        TreeHP = 1;
        CastRange = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (TreeExpireTurns, "_treeExpireTurns"),
              (TreeHP, "_treeHP"), (CastRange, "_castRange"))
};

/// Plants a tree that damages everybody except its friends.
class TreeOfCorruptionAbility final : public PlantTreeAbility {
public:
    TreeOfCorruptionAbility(SimpleRanged& unit, Ptr<const ITreeOfCorruptionDefinition> definition,
                            DizaBattleState& state)
        : PlantTreeAbility(unit, *definition, definition->DamageMultiplier, state) {}

    AbilityTypes Type() const override { return AbilityTypes::TreeOfCorruption; }
    std::string AssetName() const override { return "Prop_TreeOfDispair_01"; }
    bool HasHarmfulTarget() const override { return true; }
    /// Includes the tiles around a tree at the edge of the casting range.
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    IPassiveAbility& MakePassive(BaseUnit& tree) override;
    bool Affects(BaseUnit& target) const override;
    DamagePrediction Predict(BaseUnit& target) const override;
    void ForeseeEffect(Forecast& forecast, BaseUnit& target) const override;
    std::optional<float> ScoreOf(int affected) const override;
};
ABILITY(TreeOfCorruptionAbility, TreeOfCorruption, 26)

}  // namespace BattleLogic
