#pragma once
#include "base/Ptr.h"
#include "battle/logic/damage/DamageModifiers.h"
#include <optional>

namespace BattleLogic {

class Board;
struct IReignInBloodDefinition;
struct IWeAreLegionDefinition;

// What lasting abilities change about attacks. Each ability says when it puts its modifier on a unit and takes it away.

/// Adds a share of the base damage, or multiplies it, in those attacks of or on its owner that it picks out.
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

    /// No value when it does not apply.
    virtual std::optional<float> ShareOf(const Attack& attack) const = 0;

    BaseUnit& owner;

private:
    DamagePartType _part;
    BattleLogic::ModifierType _modifierType;
    DamagePartApplyType _apply;
};

/// In every attack, its own and those on it.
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

/// Against wounded attackers.
class EmbraceThePainDamageModifier final : public AbilityPartModifier {
public:
    EmbraceThePainDamageModifier(BaseUnit& owner, double amount)
        : AbilityPartModifier(owner, DamagePartType::EmbraceThePain), _amount(amount) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _amount;
};

/// Against magic, and against everything that comes from afar.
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

/// A share that is asked for at each attack.
class PercentageAttackModifier final : public AbilityPartModifier {
public:
    PercentageAttackModifier(BaseUnit& owner, std::function<float()> damagePercentage, DamagePartType damagePartType)
        : AbilityPartModifier(owner, damagePartType, BattleLogic::ModifierType::Offensive),
          _damagePercentage(std::move(damagePercentage)) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    std::function<float()> _damagePercentage;
};

/// Stronger and harder to hurt by each ally at its side.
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

/// Against archers.
class ThickSkinDamageModifier final : public AbilityPartModifier {
public:
    ThickSkinDamageModifier(BaseUnit& owner, double bonus)
        : AbilityPartModifier(owner, DamagePartType::ThickSkin), _bonus(bonus) {}

private:
    std::optional<float> ShareOf(const Attack& attack) const override;
    double _bonus;
};

/// Stronger by each ally next to it, and shows them.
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

/// On plains, against all but pikes.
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

/// After a move as far as the unit can go.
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
    int _searchedRange = -1;  // the board's distances hold for this movement range
};

}  // namespace BattleLogic
