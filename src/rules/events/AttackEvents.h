#pragma once
#include "rules/events/SequenceEvent.h"
#include "rules/logic/damage/DamageModifiers.h"
#include "rules/logic/damage/DamageResult.h"

namespace BattleLogic {

struct IAbilityDefinition;

class UnitAttackedEvent final : public BaseEvent {
public:
    UnitAttackedEvent(BaseUnit& attacker, BaseUnit& defender, int32_t damage, DamageType type, bool defenderDied,
                      int animationID)
        : Attacker(&attacker),
          Defender(&defender),
          Damage(damage),
          Type(type),
          DefenderDied(defenderDied),
          AnimationID(animationID) {}

    Link<BaseUnit> Attacker;
    Link<BaseUnit> Defender;
    int32_t Damage;
    DamageType Type;
    bool DefenderDied;
    int AnimationID;
    // Set before the event is emitted.
    DamagePartList DamageParts;  // one per type
    std::vector<DamageMultiplier> PostMultipliers;

    /// Returns 0 if there is no part of this type.
    int32_t GetDamageByType(DamagePartType type) const;
    int32_t BaseDamage() const { return GetDamageByType(DamagePartType::Base); }
    int32_t CritDamage() const { return GetDamageByType(DamagePartType::Critical); }
    int32_t LightningDamage() const { return GetDamageByType(DamagePartType::Lightning); }
    int32_t CappedDamage() const { return GetDamageByType(DamagePartType::Capped); }
    bool Critical() const { return CritDamage() != 0; }
    bool IsLightning() const { return LightningDamage() != 0; }
    int32_t FinalDamage() const;
};

enum class DamageReceivedEventType {
    RainOfFire = 1,
    Corrupt,
    TaintingPresence,
    Bleeding,
    SoulTrade,
    PullOfTheGrave,
    UnholyRift,
};
ENUM_NAMES(DamageReceivedEventType, RainOfFire, Corrupt, TaintingPresence, Bleeding, SoulTrade, PullOfTheGrave,
           UnholyRift)

/// Attacks that deal direct damage have a negative animation id, which encodes this type.
struct DamageReceivedEventTypeExtensions {
    static int ToAnimationID(DamageReceivedEventType type) { return -static_cast<int>(type); }
    static DamageReceivedEventType FromAnimationID(int id) { return static_cast<DamageReceivedEventType>(-id); }
};

/// A unit has taken damage without a visible attacker.
class DamageReceivedEvent final : public EffectEvent {
public:
    DamageReceivedEvent(DamageReceivedEventType type, BaseUnit& defender, int32_t damage, bool defenderDied,
                        DamagePartList damageParts)
        : Type(type),
          Defender(&defender),
          Damage(damage),
          DefenderDied(defenderDied),
          DamageParts(std::move(damageParts)) {}

    DamageReceivedEventType Type;
    Link<BaseUnit> Defender;
    int32_t Damage;
    bool DefenderDied;
    DamagePartList DamageParts;
};

class AttackedEmptyTileEvent final : public BaseEvent {
public:
    AttackedEmptyTileEvent(Link<BaseUnit> unit, ITile& tile) : Unit(unit), Tile(&tile) {}

    Link<BaseUnit> Unit;  // null if the attacker isn't a unit
    Link<ITile> Tile;
};

/// A batch with the attacks of one unit. Each subclass is shown differently.
class AttackBatchEvent : public BaseEvent {
public:
    AttackBatchEvent(BaseUnit& caster, Ptr<SequenceEvent> events) : Attacker(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Attacker;
    Ptr<SequenceEvent> Events;
};

/// A unit has answered an attack with a counter-shock.
class CounteredEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

/// Attacks that are shown together with an effect on the caster.
class VfxAttackEvent final : public BaseEvent {
public:
    VfxAttackEvent(BaseUnit& caster, Ptr<const IAbilityDefinition> definition,
                   Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Caster(&caster), Definition(std::move(definition)), SequenceEvent(std::move(sequenceEvent)) {}

    Link<BaseUnit> Caster;
    Ptr<const IAbilityDefinition> Definition;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;
};

}  // namespace BattleLogic
