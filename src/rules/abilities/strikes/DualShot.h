#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

struct IDualShotDefinition : IAbilityDefinition {};

class DualShotSOConfig final : public AbilitySOConfig<IDualShotDefinition, AbilityTypes::DualShot> {
public:
    float DamageMultiplier() const { return _damageMultiplier; }
    int Range() const { return _range; }
    FIELDS_OF(BaseAbilitySOConfig, _damageMultiplier, _range)

private:
    float _damageMultiplier = 1;
    int _range = 3;
};

/// Two simultaneous shots, either at two adjacent enemies, or at one target and a random enemy next to it.
class DualShot final : public StrikeAbility {
public:
    DualShot(SimpleRanged& unit, Ptr<const IDualShotDefinition> definition, DizaBattleState& state);

    /// Returns the enemies next to the first target that may be chosen. The last one is chosen only if there is no
    /// other.
    static std::vector<Link<BaseUnit>> SecondTargets(BaseUnit& shooter, ITile& first, Board& board);
    /// Returns one of them at random, or null.
    static Link<BaseUnit> SecondTarget(BaseUnit& shooter, ITile& first, Board& board);

    AbilityTypes Type() const override { return AbilityTypes::DualShot; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// If there is only one target, the second one is chosen here.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

protected:
    Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board) override;

private:
    SimpleRanged& Ranged;
    AttackBFS AttackStrategy;
};
ABILITY(DualShot, DualShot, 8)

}  // namespace BattleLogic
