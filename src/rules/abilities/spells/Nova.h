/*
 * Declares a burst around the caster that grows stronger as the battle goes on, with its settings.
 * The definition supplies the range, the gain per turn and the number of turns that count, and the
 * ability combines them with the current turn of the battle state. The cast is aimed at the
 * caster's own tile, and the enemies around it are then gathered by TargetsFrom.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct INovaDefinition : IAbilityDefinition {
    int Range = 0;
    // The growth stops after this many turns.
    int TurnsForAccum = 0;
    double TurnDamageDelta = 0;

    Value::List Numbers() const override {
        // Shows the gain per turn and the maximum: 0.15 and 6 turns give 0.15 and 0.9 as shares.
        return {Percent(TurnDamageDelta), Percent(TurnDamageDelta * TurnsForAccum)};
    }
};

class NovaSOConfig final : public AbilitySOConfig<INovaDefinition, AbilityTypes::LightningNova> {
public:
    NovaSOConfig() {
        Range = 2;
        TurnsForAccum = 6;
        TurnDamageDelta = 0.15f;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (TurnsForAccum, "_maxTurnsForAccumulation"),
              (TurnDamageDelta, "_turnDamageDelta"))
};

/// A magical burst that hits all enemies around the caster. Its damage grows with the turns of the battle.
class Nova final : public SingleUseAbility,
                   public ITileTargeatable,
                   public IInstantCastAbility,
                   public IFitnessProvider,
                   public IWastableAbility {
public:
    Nova(BaseUnit& unit, Ptr<const INovaDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::LightningNova; }
    // The burst is centred on the caster, so its own tile is the only choice.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board&) override { return {tile}; }
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Returns null if there is no target.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    Tiles TargetsFrom(ITile& from, Board& board) override;
    // True in the same cases in which BuildActionTo returns null, as both depend on TargetsFrom.
    bool IsWastedOn(ITile& from, ITile&, Board& board) override { return TargetsFrom(from, board).empty(); }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

    double CalculateDamageMultiplier() const;

private:
    Ptr<const INovaDefinition> _definition;
    // Kept as a reference to read the current turn, so the state must outlive the ability.
    DizaBattleState& _state;
};
ABILITY(Nova, LightningNova, 5)

}  // namespace BattleLogic
