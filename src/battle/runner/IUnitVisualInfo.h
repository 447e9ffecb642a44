#pragma once
#include "battle/abilities/IAbility.h"

namespace Diza {

/// What the view marks a unit with.
enum class BuffTypes {
    Village,
    Fire,
    Forest,
    Tower,
    Crippled,
    ProtectedFlanks,
    Lock,
    MagicalAura,
    BloodFrenzy,
    EmbraceThePain,
    Bleeding,
    Impale,
    OrcGadgeteer,
};
ENUM_NAMES(BuffTypes, Village, Fire, Forest, Tower, Crippled, ProtectedFlanks, Lock, MagicalAura, BloodFrenzy,
           EmbraceThePain, Bleeding, Impale, OrcGadgeteer)

/// What an ability can be aimed at, and what it refuses, from one tile.
template <class Target>
struct AbilityTargets {
    Link<BattleLogic::IAbility> Ability;
    Link<BattleLogic::ITile> From;
    std::vector<Target> Targets;
};

/// What the screens of a battle show of one unit. Nothing here fails for a unit that is dead or not placed yet.
class IUnitVisualInfo {
public:
    using Predictions = BattleLogic::IActiveAbility::Predictions;
    using Attackable = AbilityTargets<Link<BattleLogic::ITargetable>>;
    using Invalid = AbilityTargets<BattleLogic::InvalidAction>;

    virtual ~IUnitVisualInfo() = default;

    /// Hit points of the front soldier.
    virtual int ResidualHP() const = 0;
    /// Soldiers left.
    virtual int StackSize() const = 0;
    /// Of one attack.
    virtual float AverageDamage() const = 0;
    /// The average damage as a share of the highest one, in stars: 0.2, 0.4, …
    virtual float GetDamageMeter(float maxDamage) const = 0;
    virtual bool IsHindered() const = 0;
    /// The same one may stand there several times.
    virtual std::vector<BuffTypes> Buffs() const = 0;

    virtual BattleLogic::Tiles MovementTiles() const = 0;
    /// By ability, and then by the tile that the unit would act from.
    virtual Generator<Attackable> AttackableTargets() const = 0;
    virtual Generator<Invalid> InvalidTargets() const = 0;
    virtual std::vector<Link<BattleLogic::IActiveAbility>> AllAbilities() const = 0;
    virtual std::vector<Link<BattleLogic::IPassiveAbility>> PassiveAbilities() const = 0;
    /// Those that are not used up.
    virtual std::vector<Link<BattleLogic::IActiveAbility>> ActiveAbilities() const = 0;
    /// The enemies whose class it counters.
    virtual std::vector<Link<BattleLogic::BaseUnit>> DecimateUnits() const = 0;
    virtual BattleLogic::Tiles BattlefieldControlTiles() const = 0;

    /// Cast from this tile; without a target tile at anything. Nothing without an ability or a tile.
    virtual Predictions GetDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability,
                                                   Link<BattleLogic::ITile> tile,
                                                   Link<BattleLogic::ITile> targetTile) const = 0;
    /// From wherever the unit could act.
    virtual Predictions GetCombinedDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability,
                                                           Link<BattleLogic::ITile> targetTile) const = 0;
    /// What the unit would suffer on this tile.
    virtual BattleLogic::DamagePrediction GetSelfDamagePrediction(Link<BattleLogic::ITile> tile) const = 0;
    virtual BattleLogic::Tiles ZoneOfTerror() const = 0;
    virtual bool IsSpawnedFromAbility() const = 0;
};

}  // namespace Diza
