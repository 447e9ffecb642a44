#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/LineShotAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/AreaEvents.h"

namespace BattleLogic {

class ThroughShotSOConfig final : public AbilitySOConfig<IThroughShotDefinition, AbilityTypes::ThroughShot> {
public:
    ThroughShotSOConfig() {
        Range = 4;
        DamageMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (DamageMultiplier, "_damageMultiplier"))
};

/// A single shot that deals full damage to all enemies on a line.
class ThroughShotAbility final : public LineShotAbility {
public:
    ThroughShotAbility(BaseUnit& unit, Ptr<const IThroughShotDefinition> definition, DizaBattleState&)
        : LineShotAbility(unit), _definition(std::move(definition)) {}

    AbilityTypes Type() const override { return AbilityTypes::ThroughShot; }
    /// Returns all tiles of the lines, including empty ones.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board&) override {
        const Tiles edges = GetAllEdges(tile);
        return {edges.begin(), edges.end()};
    }
    /// Always aims at the end of the line. Returns null for a tile that lies on no line.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override {
        ITile& target = *At(to, 0);
        const Tiles line = target.IsSamePlace(from) ? Tiles() : TargetsFromCenter(from, target);
        if (line.empty()) return {};
        ITile& last = *line.back();
        return Cast(last, AttacksOn(GetAffectedUnits(from, last, board), _definition->DamageMultiplier,
                                    _definition->DamageType));
    }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override {
        Predictions predictions;
        if (!targetTile) return predictions;
        const AttackOptions options{.PreMultiplier = _definition->DamageMultiplier,
                                    .DamageType = _definition->DamageType};
        for (const Link<BaseUnit> unit : GetAffectedUnits(casterTile, *targetTile, board))
            predictions.Set(unit, Owner().DamagePrediction(*unit, options, unit->CurrentTile(), unit->CurrentTile()));
        return predictions;
    }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override {
        return EmitWithBatch<ThroughShotEvent>(_definition, Owner(), *action.Target);
    }

private:
    int LineRange() const override { return _definition->Range; }
    bool Beats(int32_t shot, int32_t attack) const override { return shot > attack; }

    Ptr<const IThroughShotDefinition> _definition;
};
ABILITY(ThroughShotAbility, ThroughShot, 47)

}  // namespace BattleLogic
