/*
 * Declares an attack skill for wounded targets and the settings behind it: two replacement chances
 * and the health a target must have lost. The cast and both predictions draw on the same
 * definition or, for the plain prediction, on zeros.
 */
#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IDeviousStrikeDefinition : IAbilityDefinition {
    double CritChanceOverwriteFactor = 0;
    double LightningJumpChanceOverwriteFactor = 0;
    // Measured in health points against the original health, not as a share. A value of 0 would
    // also admit unhurt targets.
    int MinHPLost = 0;
};

class DeviousStrikeSOConfig final : public AbilitySOConfig<IDeviousStrikeDefinition, AbilityTypes::DeviousStrike> {
public:
    // Starting values for a config that doesn't set the fields. A minimum loss of 1 means that any
    // wound is enough.
    DeviousStrikeSOConfig() {
        CritChanceOverwriteFactor = 1.0;
        LightningJumpChanceOverwriteFactor = 1.0;
        MinHPLost = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (CritChanceOverwriteFactor, "_critChanceOverwriteFactor"),
              (LightningJumpChanceOverwriteFactor, "_lightningJumpChanceOverwriteFactor"), (MinHPLost, "_minHPLost"))
};

/// An ordinary attack on a wounded enemy, with different chances for critical hits and lightning.
class DeviousStrikeAbility final : public AttackSkillAbility {
public:
    // Shared by both modifiers, in the cast as well as in the predictions.
    static constexpr const char* BuffName = "DeviousStrikeBuff";

    DeviousStrikeAbility(BaseUnit& unit, Ptr<const IDeviousStrikeDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::DeviousStrike; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// Predicts the damage without critical hits and lightning.
    Predictions AllNonCritMinDamagePredictionsOn(ITile& tile, Board& board);
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    /// Returns nothing if a hit without them already kills the target.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    // Common core of the two predictions, which differ only in the chances they pass: the
    // configured ones or 0 for both.
    Predictions PredictWith(ITile& tile, Board& board, double critChance, double jumpChance);

    Ptr<const IDeviousStrikeDefinition> Definition;
    // Needed by the steps that add the buffs. It's a reference, so the battle state must outlive
    // the ability.
    DizaBattleState& _battleState;
};
ABILITY(DeviousStrikeAbility, DeviousStrike, 21)

}  // namespace BattleLogic
