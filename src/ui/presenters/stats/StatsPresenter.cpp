#include "ui/presenters/stats/StatsPresenter.h"
#include "foundation/StringUtils.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/StatPresenter.h"

namespace Diza {

void StatSheet::AddNumber(StatType type, int value) {
    Add(Make<StatPresenter>(type, static_cast<float>(value), false));
}

void StatSheet::AddPercentage(StatType type, double fraction) {
    Add(Make<StatPresenter>(type, static_cast<float>(fraction), true));
}

void StatSheet::AddBaseValues(const BattleLogic::IUnitStats& stats) {
    AddNumber(StatType::MovementRange, stats.Movement());
    AddNumber(StatType::AttackRange, stats.Range());
    AddNumber(StatType::Hitpoints, stats.HP());
    AddNumber(StatType::AverageAttackPower, (stats.DamageMin() + stats.DamageMax()) / 2);
}

StatsPresenter::StatsPresenter(const BattleLogic::IUnitStats& stats, const IRegimentPresenter& regiment) {
    Add(Make<RegimentNameStatPresenter>(StatType::Name, regiment));
    Add(Make<RegimentClassStatPresenter>(regiment));
    AddNumber(StatType::StarLevel, regiment.StarLevel());
    Add(Make<DualStringStatPresenter>(
        StatType::Rank,
        StringUtils::SafeFormat("{0} : {1}", StringUtils::GetLocalizedString("Unit_Rank"), regiment.Level()), ""));
    AddNumber(StatType::Stacksize, stats.StackSize());
    Add(Make<DualStatPresenter>(StatType::XP, regiment.CurrentXP(), regiment.MaxLevelXP(), false));
    AddBaseValues(stats);
    AddPercentage(StatType::Decimate, stats.DecimateBonus());
    AddPercentage(StatType::CriticalChance, stats.CriticalHitChance());
    AddNumber(StatType::CriticalBonus, stats.CriticalHitBonusDamage());
    Add(StringStatPresenter::LightningRange(stats.LightningHitBonusDamageMin(), stats.LightningHitBonusDamageMax()));
    AddPercentage(StatType::LightningJumpChance, stats.LightningJumpChance());
    Add(Make<DamageTypeStatPresenter>(StatType::DamageType, regiment.DamageType()));
    AddNumber(StatType::AttackRating, stats.Attack());
    AddNumber(StatType::Armor, stats.Defense());
    AddNumber(StatType::Resistance, stats.Resist());
    for (const StatType heading : {StatType::Abilities, StatType::CommanderItems})
        Add(Make<StringStatPresenter>(heading, "", "", 0, true));
}

ComparedStatsPresenter::ComparedStatsPresenter(const IStatsPresenter& original, const IStatsPresenter& compare) {
    for (const auto& before : original.Stats().Values()) {
        const auto& after = compare.Stats().Item(before->Type());
        ComparisionType change = ComparisionType::Neutral;
        if (after->Value() > before->Value()) change = ComparisionType::Positive;
        if (after->Value() < before->Value()) change = ComparisionType::Negative;
        Add(Make<ComparedStatPresenter>(after, before, change));
    }
}

}  // namespace Diza
