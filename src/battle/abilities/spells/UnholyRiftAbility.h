#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/definitions/IUnitFactories.h"

namespace BattleLogic {

/// Strikes a neighbour, shoves it one tile back, and raises in its place a regiment that its class cannot stand.
class UnholyRiftAbility final : public StrikeAbility, public ISpawnAbility {
public:
    UnholyRiftAbility(BaseUnit& unit, DizaBattleState& state, Ptr<const IUnholyRiftDefinition> definition,
                      IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                      Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::UnholyRift; }
    std::string GetLocalizedDescription() const override;
    /// Of the regiment that the last action built would raise, or none.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Rolls the damage and makes the regiment. None without a tile behind the target or a regiment against it.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    struct Counter {
        Ptr<const IUnitDefinition> Regiment;
        int Level = 1;
    };

    /// That against guardians stands in for those that are missing; null without it.
    const Counter* CounterAgainst(const BaseUnit& target) const;
    BaseUnit& InstantiateNewUnit(const Counter& counter);

    Ptr<const IUnholyRiftDefinition> _definition;
    DizaBattleState& _state;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    OrderedMap<UnitClass, Counter> _counters;
    Ptr<const IUnitDefinition> _unitDefinition;
};

/// For screens that have no ability, only its parameters.
struct UnholyRiftExtensions {
    static std::string LocalizedDescription(const IUnholyRiftDefinition& definition, std::string_view localizedText);
};

}  // namespace BattleLogic
