#pragma once
#include "rules/logic/BattleObjects.h"
#include "rules/logic/damage/DamageResult.h"

namespace BattleLogic {

class BaseUnit;
class ITile;

/// Tells whether a change is a buff or a debuff for its unit.
class IHelpful {
public:
    virtual ~IHelpful() = default;
    virtual bool IsHelpful() const = 0;
};

/// A factor for the whole damage of an attack, with its reason.
struct DamageMultiplier {
    DamagePartType Type = DamagePartType::Base;
    double Multiplier = 0;

    bool IsHelpful() const { return Multiplier >= 1.0; }
};

/// Can add one part to each attack in which its unit is attacker or defender.
class IDamagePartModifier : public BattleObject {
public:
    virtual BattleLogic::ModifierType ModifierType() const = 0;
    /// Returns DamagePart::None if the modifier doesn't apply. `damage` is the result of the computation so far.
    virtual DamagePart GetDamagePart(int32_t damage, BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                     ITile& defenderTile, DamageType type) = 0;
};

/// Multiplies the damage of each attack in which its unit is attacker or defender.
class IDamagePostMultiplier : public BattleObject, public IHelpful {
public:
    virtual DamageMultiplier GetDamageMultiplier(BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                                 ITile& defenderTile) = 0;
};

/// Changes the damage parts of every attack on its unit. The estimates of computer players ignore it.
class IDamagePartsModifier {
public:
    virtual ~IDamagePartsModifier() = default;
    /// A forecast asks for the same change, but nothing may come of it.
    virtual void Modify(DamageResult& damageResult, bool isForecast) = 0;
};

/// An IDamagePartModifier that is notified before an attack of its unit is reported.
class IBeforeAttackEventDispatcher {
public:
    virtual ~IBeforeAttackEventDispatcher() = default;
    virtual void OnBeforeAttack() = 0;
};

}  // namespace BattleLogic
