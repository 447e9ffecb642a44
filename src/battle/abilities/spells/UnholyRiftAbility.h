#pragma once
#include "battle/abilities/strikes/StrikeAbility.h"
#include "battle/definitions/IUnitFactories.h"

namespace BattleLogic {

/// Strikes a neighbour, pushes it back by one tile, and spawns a regiment in its place whose class has an advantage
/// over it.
class UnholyRiftAbility final : public StrikeAbility, public ISpawnAbility {
public:
    UnholyRiftAbility(BaseUnit& unit, DizaBattleState& state, Ptr<const IUnholyRiftDefinition> definition,
                      IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                      Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::UnholyRift; }
    std::string GetLocalizedDescription() const override;
    /// Returns the regiment of the action that was built last, or null.
    Ptr<const IUnitDefinition> UnitDefinition() const override { return _unitDefinition; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    /// Also rolls the damage and creates the regiment. Returns null if there is no tile behind the target or no
    /// regiment to counter it.
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    struct Counter {
        Ptr<const IUnitDefinition> Regiment;
        int Level = 1;
    };

    /// Returns the regiment that counters the target's class, or else the one that counters guardians. Returns null
    /// without either.
    const Counter* CounterAgainst(const BaseUnit& target) const;
    BaseUnit& InstantiateNewUnit(const Counter& counter);

    Ptr<const IUnholyRiftDefinition> _definition;
    DizaBattleState& _state;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    OrderedMap<UnitClass, Counter> _counters;
    Ptr<const IUnitDefinition> _unitDefinition;
};

/// Creates the description for screens that have only the parameters of the ability.
struct UnholyRiftExtensions {
    static std::string LocalizedDescription(const IUnholyRiftDefinition& definition, std::string_view localizedText);
};

}  // namespace BattleLogic
