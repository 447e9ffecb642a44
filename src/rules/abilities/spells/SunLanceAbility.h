#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

class SunLanceEvent;

struct ISunLanceDefinition : IAbilityDefinition {
    float PercentageIncreasePerTurn = 0;
    int TurnCap = 0;
    float PiercingDamageReduction = 0;
    float AIMinDamagePercentage = 0;  // used by computer players

    Value::List Numbers() const override {
        const float step = PercentageIncreasePerTurn;
        return {Percent(step + 1), Percent(step), Percent(step * static_cast<float>(TurnCap) + 1)};
    }
};

class SunLanceSOConfig final : public AbilitySOConfig<ISunLanceDefinition, AbilityTypes::SunLance> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (PercentageIncreasePerTurn, "_percentageIncreasePerTurn"), (TurnCap, "_turnCap"),
              (PiercingDamageReduction, "_piercingDamageReduction"), (AIMinDamagePercentage, "_AIMinDamagePercentage"))
};

/// A strike whose damage increases each turn until it is cast. It pierces an enemy and the units behind it.
class SunLanceAbility final : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    SunLanceAbility(SimpleRanged& unit, Ptr<const ISunLanceDefinition> definition, DizaBattleState& state);

    float DamageBonusPercentage() const;

    AbilityTypes Type() const override { return AbilityTypes::SunLance; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Returns nothing without a target tile.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Throws if the tile isn't a neighbour of the unit.
    Tiles TargetsFrom(ITile& from, Board& board) override;
    bool HasHarmfulTarget() const override { return true; }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    struct Hit {
        Link<BaseUnit> Unit;
        float Multiplier;
    };

    void IncreaseDamageBonus();
    void UndoEvents();
    /// Returns no hits if the first tile is empty.
    std::vector<Hit> GetHits(ITile& casterTile, ITile& targetTile, Board& board) const;

    Ptr<const ISunLanceDefinition> _definition;
    DizaBattleState& _state;
    AttackBFS _attackStrategy;
    int _stackLevel = 0;
    std::vector<Ptr<SunLanceEvent>> _undoableEvents;  // one for each stack gained so far
};
ABILITY(SunLanceAbility, SunLance, 56)

}  // namespace BattleLogic
