#pragma once
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/definitions/IUnitFactories.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

struct ISlaughterDefinition : IAbilityDefinition {
    float TargetHPPercentageBelow = 0;
    Ptr<const IScarabAbilityDefinition> ScarabAbility;

    Value::List Numbers() const override { return {Percent(TargetHPPercentageBelow)}; }
};

class SlaughterSOConfig final : public AbilitySOConfig<ISlaughterDefinition, AbilityTypes::Slaughter> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (TargetHPPercentageBelow, "_targetHPPercentageBelow"), _scarabAbility)

private:
    void Complete(ISlaughterDefinition& record) const override { record.ScarabAbility = _scarabAbility->Scarab(); }

    Ref<ScarabAbilitySOConfig> _scarabAbility;
};

/// Kills an enemy that is already weak, and spawns a scarab in its place.
class SlaughterAbility final : public StrikeAbility, public ISpawnAbilityView {
public:
    SlaughterAbility(SimpleRanged& unit, DizaBattleState& state, Ptr<const ISlaughterDefinition> definition,
                     IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                     Ptr<const IBattleConfig> config);

    /// Creates a scarab that serves the caster. It has no owner yet, and isn't on the board.
    static BaseUnit& SpawnScarab(BaseUnit& caster, DizaBattleState& state,
                                 Ptr<const IScarabAbilityDefinition> scarabAbility,
                                 IUnitDefinitionFactory& definitionFactory, IBattleUnitFactory& unitFactory,
                                 Ptr<const IBattleConfig> config);

    AbilityTypes Type() const override { return AbilityTypes::Slaughter; }
    std::string AssetName() const override { return "Prop_Scarab_Beetle_01"; }
    EnvironmentUnitTypes SpawnedUnitType() const override { return EnvironmentUnitTypes::Scarab; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Tiles ZoneOfTerror(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

private:
    SimpleRanged& _unit;
    DizaBattleState& _state;
    Ptr<const ISlaughterDefinition> _definition;
    IUnitDefinitionFactory& _definitionFactory;
    IBattleUnitFactory& _unitFactory;
    Ptr<const IBattleConfig> _config;
    AttackBFS _attackStrategy;
};
ABILITY(SlaughterAbility, Slaughter, 57)

}  // namespace BattleLogic
