/*
 * Describes an attack skill that is also a damage modifier. The definition holds the two numbers,
 * the config class gives their defaults, and the ability keeps a read-only pointer to them.
 * Because the ability implements IDamagePartsModifier, it can register itself on a defender while
 * its attack runs.
 */
#pragma once
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/logic/damage/DamageModifiers.h"

namespace BattleLogic {

class SimpleRanged;

struct IMonsterSlayerDefinition : IAbilityDefinition {
    // Factor for the percentages of the Affected parts; 1 changes nothing.
    double Multiplier = 0;
    // An enemy is a target only while its unit count is below this share of the caster's count.
    double StackThreshold = 0;

    // Shows the increase, not the whole factor: a Multiplier of 2.0 passes 1.0 to Percent.
    Value::List Numbers() const override { return {Percent(Multiplier - 1)}; }
};

class MonsterSlayerSOConfig final : public AbilitySOConfig<IMonsterSlayerDefinition, AbilityTypes::MonsterSlayer> {
public:
    // By default the affected bonuses double, and the enemy must have fewer units than the caster.
    MonsterSlayerSOConfig() {
        Multiplier = 2.0;
        StackThreshold = 1.0;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Multiplier, "_multiplier"), (StackThreshold, "_stackThreshold"))
};

/// An ordinary attack on an enemy with few soldiers, with increased class and terrain bonuses.
class MonsterSlayerAbility final : public AttackSkillAbility, public IDamagePartsModifier {
public:
    // Class is also among the excluded parts below, so it is increased but doesn't by itself make
    // a computer player cast.
    static constexpr DamagePartTypes Affected{DamagePartType::Class, DamagePartType::Downhill,
                                              DamagePartType::SwampDamage};
    static constexpr const char* BuffName = "MonsterSlayerBuff";
    /// Computer players use the ability only if the damage has other parts than these.
    static constexpr DamagePartTypes MonsterSlayerExcludeParts{
        DamagePartType::Forest, DamagePartType::Base,      DamagePartType::Capped, DamagePartType::Critical,
        DamagePartType::Class,  DamagePartType::Lightning, DamagePartType::Rush};

    MonsterSlayerAbility(SimpleRanged& unit, Ptr<const IMonsterSlayerDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::MonsterSlayer; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override;
    Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) override;
    /// Returns nothing if the unit's attack has no prediction.
    std::optional<BattleLogic::DamagePrediction> DamagePrediction(ITile& tile, BaseUnit& enemy, Board& board);
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) override;
    // Ignores isForecast, so forecasts and real damage are scaled alike.
    void Modify(DamageResult& damageResult, bool isForecast) override;
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;
    std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) override;

private:
    Ptr<const IMonsterSlayerDefinition> _definition;
};
ABILITY(MonsterSlayerAbility, MonsterSlayer, 15)

}  // namespace BattleLogic
