#pragma once
#include "base/Ptr.h"
#include "rules/logic/damage/DamageModifiers.h"
#include <optional>

namespace BattleLogic {

class Board;
struct IReignInBloodDefinition;
struct IWeAreLegionDefinition;

// The effects of lasting abilities on attacks. Each ability decides when to add its modifier to a unit and when to
// remove it.

/// Adds a share of the base damage to an attack, or multiplies its damage. ShareOf decides which attacks by or on its
/// owner are affected.
class AbilityPartModifier : public IDamagePartModifier {
public:
    BattleLogic::ModifierType ModifierType() const final { return _modifierType; }
    DamagePart GetDamagePart(int32_t damage, BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                             ITile& defenderTile, DamageType type) final;

protected:
    struct Attack {
        BaseUnit& Attacker;
        ITile& AttackerTile;
        BaseUnit& Defender;
        ITile& DefenderTile;
        DamageType Type;
    };

    AbilityPartModifier(BaseUnit& owner, DamagePartType part,
                        BattleLogic::ModifierType modifierType = BattleLogic::ModifierType::Defensive,
                        DamagePartApplyType apply = DamagePartApplyType::AdditivePercentage)
        : owner(owner), _part(part), _modifierType(modifierType), _apply(apply) {}

    /// Returns nothing if the modifier doesn't apply to this attack.
    virtual std::optional<float> ShareOf(const Attack& attack) const = 0;

    BaseUnit& owner;

private:
    DamagePartType _part;
    BattleLogic::ModifierType _modifierType;
    DamagePartApplyType _apply;
};

/// Applies to every attack by and on its owner.
class BloodFrenzyDamageModifier final : public AbilityPartModifier {
public:
    BloodFrenzyDamageModifier(BaseUnit& owner, double bonus)
        : AbilityPartModifier(owner, DamagePartType::BloodFrenzy), _bonus(static_cast<float>(bonus)) {}

private:
    std::optional<float> ShareOf(const Attack&) const override { return _bonus; }
    float _bonus;
};

class DeviousStepDamageModifier final : public AbilityPartModifier {
public:
    DeviousStepDamageModifier(BaseUnit& owner, double bonus)
        : AbilityPartModifier(owner, DamagePartType::DeviousStep), _bonus(bonus) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _bonus;
};

/// Applies to attacks by wounded units.
class EmbraceThePainDamageModifier final : public AbilityPartModifier {
public:
    EmbraceThePainDamageModifier(BaseUnit& owner, double amount)
        : AbilityPartModifier(owner, DamagePartType::EmbraceThePain), _amount(amount) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _amount;
};

/// Applies to magical attacks and to all ranged attacks.
class EvasionDamageModifier final : public AbilityPartModifier {
public:
    EvasionDamageModifier(float bonus, BaseUnit& owner)
        : AbilityPartModifier(owner, DamagePartType::Evasion, BattleLogic::ModifierType::Defensive,
                              DamagePartApplyType::PostMultiplicative),
          _bonus(bonus) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    float _bonus;
};

class OrcGadgeteerDamageModifier final : public AbilityPartModifier {
public:
    OrcGadgeteerDamageModifier(double bonus, BaseUnit& owner)
        : AbilityPartModifier(owner, DamagePartType::Battlecraft), _bonus(bonus) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _bonus;
};

/// Calls a function at each attack to compute its share.
class PercentageAttackModifier final : public AbilityPartModifier {
public:
    PercentageAttackModifier(BaseUnit& owner, std::function<float()> damagePercentage, DamagePartType damagePartType)
        : AbilityPartModifier(owner, damagePartType, BattleLogic::ModifierType::Offensive),
          _damagePercentage(std::move(damagePercentage)) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    std::function<float()> _damagePercentage;
};

/// Increases the owner's damage and reduces the damage to it, for each ally at its side.
class ProtectedFlanksDamageModifier final : public AbilityPartModifier {
public:
    ProtectedFlanksDamageModifier(float bonus, BaseUnit& owner, Board& board)
        : AbilityPartModifier(owner, DamagePartType::ProtectedFlanks,
                              BattleLogic::ModifierType::Offensive | BattleLogic::ModifierType::Defensive),
          _bonus(bonus),
          _board(board) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    float _bonus;
    Board& _board;
};

class ReignInBloodDamageModifier final : public AbilityPartModifier {
public:
    ReignInBloodDamageModifier(Ptr<const IReignInBloodDefinition> definition, BaseUnit& owner, int32_t stackSize);

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    Ptr<const IReignInBloodDefinition> _definition;
    int32_t _stackSize;
};

/// Applies to attacks by archers.
class ThickSkinDamageModifier final : public AbilityPartModifier {
public:
    ThickSkinDamageModifier(BaseUnit& owner, double bonus)
        : AbilityPartModifier(owner, DamagePartType::ThickSkin), _bonus(bonus) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _bonus;
};

/// Increases the owner's damage for each ally next to it, and shows these allies before the attack.
class WeAreLegionDamageModifier final : public AbilityPartModifier, public IBeforeAttackEventDispatcher {
public:
    WeAreLegionDamageModifier(Ptr<const IWeAreLegionDefinition> definition, BaseUnit& owner, Board& board);

    std::vector<Link<BaseUnit>> GetAdjacentAllies(ITile& tile) const;
    float GetBonus(ITile& tile) const;
    void OnBeforeAttack() override;

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    Ptr<const IWeAreLegionDefinition> _definition;
    Board& _board;
};

/// Applies to attacks on units that stand on plains, except pikes.
class MasterOfPlainsDamageModifier final : public IDamagePostMultiplier {
public:
    MasterOfPlainsDamageModifier(BaseUnit& owner, double bonus) : _owner(owner), _bonus(bonus) {}
    DamageMultiplier GetDamageMultiplier(BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                         ITile& defenderTile) override;
    bool IsHelpful() const override { return _bonus >= 1; }

private:
    BaseUnit& _owner;
    double _bonus;
};

/// Applies after a move over the unit's full movement range.
class RushDamageModifier final : public IDamagePostMultiplier {
public:
    RushDamageModifier(float bonus, BaseUnit& owner, Board& board) : _bonus(bonus), _owner(owner), _board(board) {}
    DamageMultiplier GetDamageMultiplier(BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                         ITile& defenderTile) override;
    bool IsHelpful() const override { return _bonus >= 1; }

private:
    int DistanceTo(ITile& tile, BaseUnit& attacker);

    float _bonus;
    BaseUnit& _owner;
    Board& _board;
    int _searchedRange = -1;  // the movement range for which the board's cached distances were computed
};

}  // namespace BattleLogic
