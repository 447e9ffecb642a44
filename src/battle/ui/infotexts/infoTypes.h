#pragma once
#include "battle/ui/infotexts/IBITDisplayInfo.h"
#include "rules/logic/damage/DamageModifiers.h"
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

class IResourcePresenter;

/// Implements the visitor call, so that the viewer is chosen by the class of the record.
template <class Info, class Base = IBITDisplayInfo>
struct BITFamily : Base {
    using Base::Base;
    BITViewer* GetViewerForRenderKeyAccept(IBITDisplayInfoVisitor& visitor, const std::string& key) const override {
        return visitor.GetViewerForRenderKey(static_cast<const Info&>(*this), key);
    }
};

struct BITDamageInfo : BITFamily<BITDamageInfo> {
    BITDamageInfo(float damage, BattleLogic::DamageType damageType,
                  ComparisionType comparision = ComparisionType::Neutral, bool isPercentage = false)
        : Damage(damage), DamageType(damageType), Comparision(comparision), IsPercentage(isPercentage) {}

    float Damage;  // for a percentage, 1 means 100 %
    BattleLogic::DamageType DamageType;
    ComparisionType Comparision;
    bool IsPercentage;

    /// Returns a text such as "120", "+15", "-25%" or "x150%".
    std::string DamageString() const;
    std::string DamageIcon() const;
};

/// The critical bonus, shown beside the total damage.
struct BITCritDamageInfo final : BITFamily<BITCritDamageInfo, BITDamageInfo> {
    BITCritDamageInfo(float baseDamage, BattleLogic::DamageType damageType, float critDamage);

    BITDamageInfo BaseDamage;
    std::string CritIcon, CritPrefix;
};

/// A bonus or penalty to the damage, with its reason.
struct BITBonusDamageInfo : BITFamily<BITBonusDamageInfo, BITDamageInfo> {
    BITBonusDamageInfo(const BattleLogic::DamagePart& part, BattleLogic::DamageType damageType);
    BITBonusDamageInfo(const BattleLogic::DamageMultiplier& multiplier, BattleLogic::DamageType damageType);
    /// Creates the text for the damage of an effect, such as fire.
    BITBonusDamageInfo(float damage, std::string icon, std::string text)
        : BITFamily(damage, BattleLogic::DamageType::Magical), Icon(std::move(icon)), Text(std::move(text)) {}

    static bool CanShow(const BattleLogic::DamagePart& part);
    static bool CanShow(const BattleLogic::DamageMultiplier& multiplier);

    std::string Icon, Text;
};

struct BITGenericIconTextInfo final : BITFamily<BITGenericIconTextInfo> {
    BITGenericIconTextInfo(std::string icon, std::string text) : Icon(std::move(icon)), Text(std::move(text)) {}

    std::string Icon;  // may be empty
    std::string Text;
};

struct BITLootWagonTextInfo final : BITFamily<BITLootWagonTextInfo> {
    explicit BITLootWagonTextInfo(const std::string& titleKey);

    std::string UnitName, Description;
};

struct BITLootWagonTextFail final : BITFamily<BITLootWagonTextFail> {
    BITLootWagonTextFail();

    std::string Description;
};

struct BITMortarChargingInfo final : BITFamily<BITMortarChargingInfo> {
    BITMortarChargingInfo();

    std::string Description;
};

struct BITResourceInfo final : BITFamily<BITResourceInfo> {
    BITResourceInfo(Ptr<IResourcePresenter> resource, bool grant) : Resource(std::move(resource)), Grant(grant) {}

    Ptr<IResourcePresenter> Resource;
    bool Grant;  // true if gained, false if lost
};

}  // namespace Diza
