#pragma once
#include "battle/logic/BattleObjects.h"
#include "battle/logic/damage/DamageResult.h"

namespace BattleLogic {

class BaseUnit;
class ITile;

/// Whether a change is a buff for whoever carries it.
class IHelpful {
public:
    virtual ~IHelpful() = default;
    virtual bool IsHelpful() const = 0;
};

/// A typed factor on the whole damage of an attack.
struct DamageMultiplier {
    DamagePartType Type = DamagePartType::Base;
    double Multiplier = 0;

    bool IsHelpful() const { return Multiplier >= 1.0; }
};

/// Adds one part to each attack in which its unit is attacker or defender; it finds out itself whether it applies.
class IDamagePartModifier : public BattleObject {
public:
    virtual BattleLogic::ModifierType ModifierType() const = 0;
    /// `damage` is what has been computed so far. DamagePart::None when it does not apply.
    virtual DamagePart GetDamagePart(int32_t damage, BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                     ITile& defenderTile, DamageType type) = 0;
};

/// Multiplies the damage of each attack in which its unit is attacker or defender.
class IDamagePostMultiplier : public BattleObject, public IHelpful {
public:
    virtual DamageMultiplier GetDamageMultiplier(BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                                 ITile& defenderTile) = 0;
};

/// Edits the parts of every real attack on its unit; previews leave it out.
class IDamagePartsModifier {
public:
    virtual ~IDamagePartsModifier() = default;
    virtual void Modify(DamageResult& damageResult) = 0;
};

/// An IDamagePartModifier that wants to know when an attack of its unit is about to be announced.
class IBeforeAttackEventDispatcher {
public:
    virtual ~IBeforeAttackEventDispatcher() = default;
    virtual void OnBeforeAttack() = 0;
};

}  // namespace BattleLogic
