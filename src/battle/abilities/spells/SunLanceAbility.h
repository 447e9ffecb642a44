#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

class SunLanceEvent;

/// A strike whose damage increases each turn until it is cast. It pierces an enemy and the units behind it.
class SunLanceAbility final : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    SunLanceAbility(SimpleRanged& unit, Ptr<const ISunLanceDefinition> definition, DizaBattleState& state);

    float DamageBonusPercentage() const;

    AbilityTypes Type() const override { return AbilityTypes::SunLance; }
    std::string GetLocalizedDescription() const override;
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

/// Creates the description for screens that have only the parameters of the ability.
struct SunLanceExtensions {
    static std::string LocalizedDescription(const ISunLanceDefinition& definition, std::string_view localizedText);
};

}  // namespace BattleLogic
