#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/board/MovementBFS.h"
#include "battle/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// Plants a tree on an empty tile nearby. It fights for the caster's side for some turns.
class PlantTreeAbility : public SingleUseAbility,
                         public IMultiTileAbility,
                         public ISpawnAbilityView,
                         public IFitnessProvider {
public:
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) final;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& on, Board& board) final;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) final;
    /// The tile and those around it.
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
    const double Bonus;  // share of the hit points that it gives or takes
    const int Range;
    const int TreeHP;
    const int RemoveAfterTurns;

    /// What the tree does.
    virtual IPassiveAbility& MakePassive(BaseUnit& tree) = 0;
    virtual bool Affects(BaseUnit& target) const = 0;
    /// Of one affected unit.
    virtual DamagePrediction Predict(BaseUnit& target) const = 0;
    /// For computer players: what this many affected units are worth, if it is enough of them.
    virtual std::optional<float> ScoreOf(int affected) const = 0;
    /// Whether the unit is on the caster's side; what belongs to the environment never is.
    bool IsOwn(const BaseUnit& target) const;

private:
    Link<BaseUnit> InstantiateNewTree();

    MovementBFSFlyingIgnoringCurrentTile _findTargetsStrategy;
};

/// The tree heals its friends.
class TreeOfHealingAbility final : public PlantTreeAbility {
public:
    TreeOfHealingAbility(SimpleRanged& unit, Ptr<const ITreeOfHealingDefinition> definition, DizaBattleState& state)
        : PlantTreeAbility(unit, *definition, definition->HealMultiplier, state) {}

    AbilityTypes Type() const override { return AbilityTypes::TreeOfHealing; }
    std::string GetLocalizedDescription() const override;
    std::string AssetName() const override { return "Prop_HealingTree_01"; }
    bool HasHarmfulTarget() const override { return false; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    IPassiveAbility& MakePassive(BaseUnit& tree) override;
    bool Affects(BaseUnit& target) const override { return IsOwn(target); }
    DamagePrediction Predict(BaseUnit& target) const override;
    std::optional<float> ScoreOf(int affected) const override;
};

/// The tree hurts everybody else.
class TreeOfCorruptionAbility final : public PlantTreeAbility {
public:
    TreeOfCorruptionAbility(SimpleRanged& unit, Ptr<const ITreeOfCorruptionDefinition> definition,
                            DizaBattleState& state)
        : PlantTreeAbility(unit, *definition, definition->DamageMultiplier, state) {}

    AbilityTypes Type() const override { return AbilityTypes::TreeOfCorruption; }
    std::string GetLocalizedDescription() const override;
    std::string AssetName() const override { return "Prop_TreeOfDispair_01"; }
    bool HasHarmfulTarget() const override { return true; }
    /// Also what a tree at the edge of its reach can hurt.
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    IPassiveAbility& MakePassive(BaseUnit& tree) override;
    bool Affects(BaseUnit& target) const override;
    DamagePrediction Predict(BaseUnit& target) const override;
    std::optional<float> ScoreOf(int affected) const override;
};

}  // namespace BattleLogic
