#pragma once
#include "battle/abilities/Ability.h"
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/logic/board/MovementBFS.h"

namespace BattleLogic {

class SunLanceEvent;

/// Grows stronger with every turn of a side, until it pierces an enemy and whoever stands behind.
class SunLanceAbility final : public SingleUseAbility, public IMultiTileAbility, public IFitnessProvider {
public:
    SunLanceAbility(SimpleRanged& unit, Ptr<const ISunLanceDefinition> definition, DizaBattleState& state);

    float DamageBonusPercentage() const;

    AbilityTypes Type() const override { return AbilityTypes::SunLance; }
    std::string GetLocalizedDescription() const override;
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// None without a target tile.
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    /// An error for a tile that is no neighbour.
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
    /// Nobody when the first tile is empty.
    std::vector<Hit> GetHits(ITile& casterTile, ITile& targetTile, Board& board) const;

    Ptr<const ISunLanceDefinition> _definition;
    DizaBattleState& _state;
    AttackBFS _attackStrategy;
    int _stackLevel = 0;
    std::vector<Ptr<SunLanceEvent>> _undoableEvents;  // of the levels so far
};

/// For screens that have no ability, only its parameters.
struct SunLanceExtensions {
    static std::string LocalizedDescription(const ISunLanceDefinition& definition, std::string_view localizedText);
};

}  // namespace BattleLogic
