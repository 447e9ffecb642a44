#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

class PhysicalAttackSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::PhysicalAttack> {};

/// The default attack of a unit. It can be used any number of times, and emits no event besides those of its hits.
class AttackAbility : public Ability, public IActiveAbility, public INonCastable, public IUnitTargetAbility {
public:
    explicit AttackAbility(SimpleRanged& unit);
    /// The signature that AbilitiesManager needs. The definition and the state are ignored.
    AttackAbility(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);

    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;  // of the attacks, not their predictions
    /// Raised after each attack, with the battle, the attacker's tile and the attacked tile.
    Event<DizaBattleState&, ITile&, ITile&> OnAfterAttack;

    SimpleRanged& Ranged() const { return _ranged; }
    BFS& AttackStrategy() { return _attackStrategy; }

    AbilityTypes Type() const override { return AbilityTypes::PhysicalAttack; }
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) final;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    void Use() final {}
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) final;
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) final;

protected:
    virtual Ptr<AttackAction> BuildAttackAction(ITile& from, ITile& to, Board& board);
    Predictions PredictionsOn(ITile& casterTile, Board& board, BattleLogic::DamageType damageType);

private:
    SimpleRanged& _ranged;
    AttackBFS _attackStrategy;
};
ABILITY(AttackAbility, PhysicalAttack, 0)

class MagicalAttackSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::MagicalAttack> {};

class MagicalAttackAbility final : public AttackAbility {
public:
    using AttackAbility::AttackAbility;
    AbilityTypes Type() const override { return AbilityTypes::MagicalAttack; }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;

private:
    Ptr<AttackAction> BuildAttackAction(ITile& from, ITile& to, Board& board) override;
};
ABILITY(MagicalAttackAbility, MagicalAttack, -1)

}  // namespace BattleLogic
