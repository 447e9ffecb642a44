#include "battle/ui/infotexts/infoTypes.h"
#include "foundation/enumerations.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

ComparisionType SignOf(float value) { return value < 0 ? ComparisionType::Negative : ComparisionType::Positive; }

ComparisionType SignOfAmount(const BattleLogic::DamagePart& part) {
    using enum BattleLogic::DamagePartType;
    // Their amounts say how much they take off.
    constexpr BattleLogic::DamagePartTypes Lessening{Evasion, Rush, ThickSkin, DeviousStep, MagicalAura};
    return Lessening.Has(part.Type()) ? ComparisionType::Negative : SignOf(static_cast<float>(part.Amount()));
}

bool IsBonus(BattleLogic::DamagePartType type) {
    return type != BattleLogic::DamagePartType::Critical && type != BattleLogic::DamagePartType::Base;
}

/// A bonus without a text of its own is called like the ability from which it comes.
std::string BonusText(BattleLogic::DamagePartType type) {
    const std::string key = "DamageBonus_" + std::string(NameOf(type));
    return LocalizationManager::LocalizationExists(key)
               ? Localized(key)
               : Localized(NamingConventions::Localization::AbilityTitle(NameOf(type)));
}

}  // namespace

std::string BITDamageInfo::DamageString() const {
    constexpr std::array Signs{"", "+", "-", "x"};
    const std::string number =
        IsPercentage ? std::to_string(Truncate(Damage * 100)) + "%" : std::to_string(Truncate(Damage));
    return Signs.at(static_cast<size_t>(Comparision)) + number;
}

std::string BITDamageInfo::DamageIcon() const {
    return NamingConventions::Assets::RegimentAttackIconByType(DamageType);
}

BITCritDamageInfo::BITCritDamageInfo(float baseDamage, BattleLogic::DamageType damageType, float critDamage)
    : BITFamily(critDamage, damageType, ComparisionType::Positive),
      BaseDamage(baseDamage, damageType),
      CritIcon(NamingConventions::Assets::StatsIcon(StatType::CriticalChance)),
      CritPrefix(Localized("BIT_CRIT")) {}

BITBonusDamageInfo::BITBonusDamageInfo(const BattleLogic::DamagePart& part, BattleLogic::DamageType damageType)
    : BITFamily(std::abs(static_cast<float>(part.Amount())), damageType, SignOfAmount(part)) {
    const bool isLightning = part.Type() == BattleLogic::DamagePartType::Lightning;
    Text = isLightning ? Localized("BIT_LIT") : BonusText(part.Type());
    Icon = isLightning ? NamingConventions::Assets::StatsIcon(StatType::LightningJumpChance)
                       : NamingConventions::Assets::DamageBonusIcon(part.Type());

    if (part.ApplyType() == BattleLogic::DamagePartApplyType::PostMultiplicative) {
        Comparision = ComparisionType::Multiply;
        Damage = part.Percentage();
        IsPercentage = true;
    } else if (part.ApplyType() == BattleLogic::DamagePartApplyType::AdditivePercentage) {
        Comparision = SignOf(part.Percentage());
        Damage = std::abs(part.Percentage());
        IsPercentage = true;
    }
}

// A factor of 1.2 is a fifth more.
BITBonusDamageInfo::BITBonusDamageInfo(const BattleLogic::DamageMultiplier& multiplier,
                                       BattleLogic::DamageType damageType)
    : BITBonusDamageInfo(BattleLogic::DamagePart::Share(multiplier.Type, static_cast<float>(multiplier.Multiplier - 1),
                                                        BattleLogic::DamagePartApplyType::AdditivePercentage),
                         damageType) {}

bool BITBonusDamageInfo::CanShow(const BattleLogic::DamagePart& part) {
    return IsBonus(part.Type()) && (part.Amount() != 0 || part.Percentage() != 0);
}

bool BITBonusDamageInfo::CanShow(const BattleLogic::DamageMultiplier& multiplier) {
    return IsBonus(multiplier.Type) && multiplier.Multiplier != 1;
}

BITLootWagonTextInfo::BITLootWagonTextInfo(const std::string& titleKey)
    : UnitName(Localized(titleKey)), Description(Localized("BIT_Loot_Collected")) {}

BITLootWagonTextFail::BITLootWagonTextFail() : Description(Localized("BIT_Loot_Failed")) {}

BITMortarChargingInfo::BITMortarChargingInfo() : Description(Localized("BIT_Mortar_Charging")) {}

}  // namespace Diza
