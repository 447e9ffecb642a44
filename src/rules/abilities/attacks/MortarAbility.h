#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

struct IMortarDefinition : IAbilityDefinition {
    int CloseHits = 0;
    int FarHits = 0;
    double CloseFactor = 0;
    double FarFactor = 0;
    int ReloadTurns = 0;
};

class MortarSOConfig final : public AbilitySOConfig<IMortarDefinition, AbilityTypes::MortarAbility> {
public:
    MortarSOConfig() {
        CloseHits = 3;
        FarHits = 3;
        CloseFactor = 1.0;
        FarFactor = 1.0;
        ReloadTurns = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (CloseHits, "_closeHits"), (FarHits, "_farHits"), (CloseFactor, "_closeFactor"),
              (FarFactor, "_farFactor"), (ReloadTurns, "_reloadTurns"))
};

/// Fires at one enemy every few turns, at any distance. Splinters hit random tiles around the target. Between two shots
/// it waits. Only environment units have this ability.
class MortarAbility final : public Ability, public IActiveAbility, public IFitnessProvider {
public:
    MortarAbility(BaseUnit& unit, Ptr<const IMortarDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::MortarAbility; }
    /// Yields one waiting action while the mortar reloads, and otherwise a shot at each enemy.
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;
    /// Returns the tiles of the enemy's units.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    /// Also chooses the tiles of the splinters at random.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    void Use() override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

    /// Throws if the owner isn't an environment unit.
    Link<BaseDizaPlayer> Ally() const;

private:
    void TurnChanged(DizaBattleState& state);
    Ptr<AbilityAction> Cast(ITile& target, std::vector<Ptr<TileObjectAction>> steps);
    Tiles DrawSome(const Tiles& candidates, int count);
    Ptr<TileObjectAction> Hit(const ITile& tile, double factor, const Board& board);

    DizaBattleState& _state;
    Ptr<const IMortarDefinition> _definition;
    int _turnsUntilLoaded;
};
ABILITY(MortarAbility, MortarAbility, 0)

}  // namespace BattleLogic
