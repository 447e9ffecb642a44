#include "battle/ui/infotexts/Generators.h"
#include "battle/ui/infotexts/infoTypes.h"
#include "foundation/enumerations.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/board/TerrainEffects.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

using BattleLogic::AbilityTypes;

constexpr const char* BonusKey = "GenericBonusDamage";
constexpr const char* IconTextKey = "GenericIconText";
constexpr const char* PortraitStackKey = "PortraitStacksize";

struct EffectDamageLook {
    AbilityTypes ability;  // whose title is shown
    const char* icon = "Generic_Icon_Magical";
};

const OrderedMap<BattleLogic::DamageReceivedEventType, EffectDamageLook> EffectDamageLooks{
    {BattleLogic::DamageReceivedEventType::RainOfFire, {AbilityTypes::RainOfFire}},
    {BattleLogic::DamageReceivedEventType::Corrupt, {AbilityTypes::TreeOfCorruption}},
    {BattleLogic::DamageReceivedEventType::TaintingPresence,
     {AbilityTypes::TaintingPresence, "Generic_Icon_TaintingPresence"}},
    {BattleLogic::DamageReceivedEventType::Bleeding, {AbilityTypes::Impale, "Generic_Icon_Bleeding"}},
    {BattleLogic::DamageReceivedEventType::SoulTrade, {AbilityTypes::SoulTrade}},
    {BattleLogic::DamageReceivedEventType::PullOfTheGrave, {AbilityTypes::PullOfTheGrave}},
    {BattleLogic::DamageReceivedEventType::UnholyRift, {AbilityTypes::UnholyRift}},
};

const OrderedMap<BattleLogic::InvalidActionType, std::string> RefusalKeys{
    {BattleLogic::InvalidActionType::RangeInMelee, "Battle_Feedback_RangedInMelee"},
    {BattleLogic::InvalidActionType::TileBehindInvalid, "Battle_Feedback_Cannot_Push_Back"},
    {BattleLogic::InvalidActionType::Locked, "Battle_Feedback_Locked"},
};

std::string TitleOfAbility(AbilityTypes ability) {
    return Localized(NamingConventions::Localization::AbilityTitle(std::optional(ability)));
}

void AddStatText(StatType stat, std::string text, const char* renderKey, BITQueue& queue) {
    queue.Enqueue(Make<BITGenericIconTextInfo>(NamingConventions::Assets::BITStatsIcon(stat), std::move(text)),
                  renderKey);
}

std::string RecoveredText(int units) { return Localized("BIT_RECOVER_HP", units == 0 ? "<1" : std::to_string(units)); }

}  // namespace

void Generators::AddAttackToQueue(const BattleLogic::UnitAttackedEvent& attack, BITQueue& queue) {
    using enum BattleLogic::DamagePartType;
    constexpr BattleLogic::DamagePartTypes HiddenParts{Final, Capped, Rush, MasterOfPlains, EmbraceThePain, Other};
    constexpr BattleLogic::DamagePartTypes ShownMultipliers{MasterOfPlains, Rush};

    if (const auto damage = static_cast<float>(attack.FinalDamage()); damage > 0) {
        if (attack.Critical())
            queue.Enqueue(Make<BITCritDamageInfo>(damage, attack.Type, static_cast<float>(attack.CritDamage())),
                          "UnitCritDamage");
        else
            queue.Enqueue(Make<BITDamageInfo>(damage, attack.Type), "UnitDamage");
    }
    for (const BattleLogic::DamagePart& part : attack.DamageParts)
        if (!HiddenParts.Has(part.Type()) && BITBonusDamageInfo::CanShow(part))
            queue.Enqueue(Make<BITBonusDamageInfo>(part, attack.Type), BonusKey);
    for (const BattleLogic::DamageMultiplier& multiplier : attack.PostMultipliers)
        if (ShownMultipliers.Has(multiplier.Type) && BITBonusDamageInfo::CanShow(multiplier))
            queue.Enqueue(Make<BITBonusDamageInfo>(multiplier, attack.Type), BonusKey);
}

void Generators::AddMovementHinderedToQueue(BattleLogic::ITile& tile,
                                            const std::vector<Link<BattleLogic::TerrainEffect>>& effects,
                                            BITQueue& queue) {
    const auto add = [&](const char* key) { AddStatText(StatType::MovementRange, Localized(key), IconTextKey, queue); };
    for (const auto& effect : effects) {
        if (effect.As<BattleLogic::FireEffect>()) return add("Movement_Stopped_Fire");
        if (effect.As<BattleLogic::BattleFieldControlEffect>()) return add("Movement_Stopped_ZOC");
    }
    if (auto* ground = dynamic_cast<BattleLogic::Tile*>(&tile); ground && ground->Terrain().Hindering)
        add("Movement_Stopped_Swamp");
}

void Generators::AddRecoveredUnits(int units, BITQueue& queue) {
    AddStatText(StatType::Stacksize, RecoveredText(units), IconTextKey, queue);
}

void Generators::AddLootCollected(const std::string& titleKey, BITQueue& queue) {
    queue.Enqueue(Make<BITLootWagonTextInfo>(titleKey), "LootWagon");
}

void Generators::AddLootFailed(BITQueue& queue) { queue.Enqueue(Make<BITLootWagonTextFail>(), "LootWagonFail"); }

void Generators::AddMortarCharging(BITQueue& queue) { queue.Enqueue(Make<BITMortarChargingInfo>(), "MortarInfo"); }

void Generators::AddDamageToQueue(const BattleLogic::DamageReceivedEvent& damage, BITQueue& queue) {
    const EffectDamageLook& look = EffectDamageLooks.At(damage.Type);
    queue.Enqueue(Make<BITBonusDamageInfo>(static_cast<float>(damage.Damage), look.icon, TitleOfAbility(look.ability)),
                  BonusKey);
}

void Generators::AddInvalidActionRuleToQueue(BattleLogic::InvalidActionType reason, BITQueue& queue) {
    AddRuleToQueue(RefusalKeys.Get(reason), queue);
}

void Generators::AddRuleToQueue(const std::string& ruleKey, BITQueue& queue) {
    queue.Enqueue(Make<BITGenericIconTextInfo>("", ruleKey.empty() ? "" : Localized(ruleKey)), "UnitRuleText");
}

void Generators::AddResourceToQueue(const Ptr<IResourcePresenter>& resource, bool grant, BITQueue& queue) {
    queue.Enqueue(Make<BITResourceInfo>(resource, grant), "Resource");
}

void Generators::AddUsedAbilityToQueue(AbilityTypes ability, BITQueue& queue) {
    const std::string icon = NamingConventions::Assets::AbilityIcon(NamingConventions::Assets::AbilityNumber(ability));
    queue.Enqueue(Make<BITGenericIconTextInfo>(icon, Localized("BIT_Ability_Used", TitleOfAbility(ability))),
                  IconTextKey);
}

void Generators::AddXPToQueue(int xp, BITQueue& queue) {
    if (xp > 0) AddStatText(StatType::XPBonus, Localized("PLUS_XP", xp), "PortraitXPText", queue);
}

void Generators::AddPortraitStacksize(int unitsLost, BITQueue& queue) {
    AddStatText(StatType::Stacksize, std::to_string(unitsLost), PortraitStackKey, queue);
}

void Generators::AddPortraitRecover(int unitsRecovered, BITQueue& queue) {
    AddStatText(StatType::Stacksize, RecoveredText(unitsRecovered), PortraitStackKey, queue);
}

}  // namespace Diza
