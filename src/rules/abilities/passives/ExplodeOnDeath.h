#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/actions/Forecast.h"

namespace BattleLogic {

struct IExplodeOnDeathDefinition : IAbilityDefinition {
    int DamageMax = 0;  // of the explosion; 0 means the maximum damage of the unit
};

class ExplodeOnDeathSOConfig final : public AbilitySOConfig<IExplodeOnDeathDefinition, AbilityTypes::ExplodeOnDeath> {
public:
    FIELDS_OF(BaseAbilitySOConfig, _damageMin, (DamageMax, "_damageMax"))

private:
    int _damageMin = 0;  // part of the authored data, but unused
};

/// When the unit dies, it damages everybody next to it, friend or foe.
class ExplodeOnDeath final : public Ability,
                             public IEventAwareAbility,
                             public IPassiveAbility,
                             public IForeseenReaction {
public:
    ExplodeOnDeath(BaseUnit& unit, Ptr<const IExplodeOnDeathDefinition> definition, DizaBattleState& state);
    ExplodeOnDeath(BaseUnit& unit, DizaBattleState& state, int damageToDeal);

    const Ptr<const IExplodeOnDeathDefinition> Definition;

    AbilityTypes Type() const override { return AbilityTypes::ExplodeOnDeath; }
    Tiles TargetsFrom(ITile& tile) const { return {tile.Neighbors().begin(), tile.Neighbors().end()}; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) const;
    std::vector<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board);
    Ptr<TileObjectAction> BuildActionTo(Link<ITile> from, const Tiles& to, Board& board);
    IActiveAbility::Predictions AllMinDamagePredictionsOn(ITile& tile, Board& board);
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    void ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                    const DamagePrediction& loss) override;

private:
    void OnDeath();
    Ptr<AttackAction> Hit(BaseUnit& unit);

    DizaBattleState& _state;
};
ABILITY(ExplodeOnDeath, ExplodeOnDeath, 0)

}  // namespace BattleLogic
