/*
 * Declares a cleansing ability that needs no aim, and a variant that inherits all its behaviour
 * and changes only the reported type. The target queries all lead to ZoneOfTerror, which reads the
 * battle state and not the tile it is given.
 */
#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/IWastableAbility.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

// A declaration is enough here, because the header only names the class as a reference parameter.
class ExpireBuffAction;

/// Also used by GraveSilence.
struct IPurifyingLightDefinition : IAbilityDefinition {};

class PurifyingLightSOConfig final : public AbilitySOConfig<IPurifyingLightDefinition, AbilityTypes::PurifyingLight> {};

/// Purifies the whole board: it removes fires, the buffs of enemies, the debuffs of friends, and enemies that were
/// spawned for a limited time.
class PurifyingLightAbility : public SingleUseAbility,
                              public ITileTargeatable,
                              public IInstantCastAbility,
                              public IFitnessProvider,
                              public IWastableAbility {
public:
    PurifyingLightAbility(BaseUnit& unit, Ptr<const IPurifyingLightDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::PurifyingLight; }
    // The tile cast from is the single target, since aiming elsewhere would change nothing.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board&) override { return {tile}; }
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    // Removing a unit isn't predicted as damage, so the result is empty even if enemies will
    // vanish.
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    Tiles TargetsFrom(ITile& from, Board& board) override { return ZoneOfTerror(from, board); }
    // Wasted exactly when there is no fire, buff or spawned unit to remove.
    bool IsWastedOn(ITile& from, ITile&, Board& board) override { return TargetsFrom(from, board).empty(); }
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    bool SpawnedUnitToKill(BaseUnit& unit) const;
    bool ModifierActionToRemove(ExpireBuffAction& buff) const;

    Ptr<const IPurifyingLightDefinition> _definition;
    // Searched afresh on each ZoneOfTerror call, so the state must outlive the ability.
    DizaBattleState& _state;
};
ABILITY(PurifyingLightAbility, PurifyingLight, 39)

class GraveSilenceSOConfig final : public AbilitySOConfig<IPurifyingLightDefinition, AbilityTypes::GraveSilence> {};

/// The same ability under another name.
class GraveSilenceAbility final : public PurifyingLightAbility {
public:
    using PurifyingLightAbility::PurifyingLightAbility;
    // Overriding this is the only difference in the class body; the constructors are inherited.
    AbilityTypes Type() const override { return AbilityTypes::GraveSilence; }
};
ABILITY(GraveSilenceAbility, GraveSilence, 43)

}  // namespace BattleLogic
