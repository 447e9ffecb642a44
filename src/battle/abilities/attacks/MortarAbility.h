#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"

namespace BattleLogic {

/// Shells one enemy every few turns, wherever it stands; splinters hit tiles around it by chance. In between it waits.
/// Belongs to environment units.
class MortarAbility final : public Ability, public IActiveAbility, public IFitnessProvider {
public:
    MortarAbility(BaseUnit& unit, Ptr<const IMortarDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::MortarAbility; }
    /// The waiting, or a shot at each enemy.
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;
    /// The tiles of the enemy's units.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    /// Draws where the splinters go.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    void Use() override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

    /// An error for a mortar that is no environment unit.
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

}  // namespace BattleLogic
