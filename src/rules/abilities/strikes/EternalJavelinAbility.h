#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/SequenceEvent.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/ai/AttackFitness.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

struct IEternalJavelinDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    int Range = 0;

    Value::List Numbers() const override { return {Percent(DamagePercentage), Range}; }
};

class EternalJavelinSOConfig final : public AbilitySOConfig<IEternalJavelinDefinition, AbilityTypes::EternalJavelin> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), (Range, "_range"))
};

/// A single strong throw with a longer range than the unit's attack.
class EternalJavelinAbility final : public StrikeAbility, public IRangeProvider {
public:
    EternalJavelinAbility(SimpleRanged& unit, Ptr<const IEternalJavelinDefinition> definition, DizaBattleState&)
        : StrikeAbility(unit, definition->DamageType), _definition(std::move(definition)), _attackStrategy(unit) {}

    int Range() const override { return _definition->Range; }
    AbilityTypes Type() const override { return AbilityTypes::EternalJavelin; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override {
        std::vector<Link<ITargetable>> targets;
        for (const Link<ITile> reached : ZoneOfTerror(tile, board))
            if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*reached, board); unit && !Owner().IsFriendly(*unit))
                targets.push_back(unit);
        return targets;
    }
    Tiles ZoneOfTerror(ITile& tile, Board& board) override {
        return _attackStrategy.Start(tile, tile.RangeFor(*this), board);
    }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& to, Board& board) override {
        ITile& target = *At(to, 0);
        const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
        if (!unit) return {};
        return Cast(target, {Make<AttackAction>(Owner(), unit, 0, _definition->DamagePercentage, ThrowAnimation)});
    }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) override {
        return PredictHits(casterTile, board, _definition->DamagePercentage);
    }
    /// Returns nothing if the ordinary attack is certain to kill the target.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override {
        const Link<BaseUnit> source = action.Source->AsUnit();
        const Link<BaseUnit> defender = TargetOf(action, state);
        if (!source || !defender) return {};
        const Predictions throws = AllMinDamagePredictionsOn(castedFrom, state.Board(), {});
        const DamagePrediction* hit = throws.Find(defender);
        if (!hit) return {};
        if (const Link<AttackAbility> attack = source->FindAbility<AttackAbility>()) {
            const Predictions attacks = attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), {});
            if (const DamagePrediction* plain = attacks.Find(defender); plain && plain->Min >= defender->HP())
                return {};
        }
        return DamageMaximizer::Instance()->Apply(*source, *defender, castedFrom, *hit, state.Board());
    }
    /// The throw alone, without the ability's name above the unit.
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override {
        const Ptr<SequenceEvent> batch = CloseBatch();
        return batch ? Emit(batch) : Ptr<IGameStateEvent>();
    }

private:
    static constexpr int ThrowAnimation = 3;

    Ptr<const IEternalJavelinDefinition> _definition;
    LongRangeAttackBFS _attackStrategy;
};
ABILITY(EternalJavelinAbility, EternalJavelin, 49)

}  // namespace BattleLogic
