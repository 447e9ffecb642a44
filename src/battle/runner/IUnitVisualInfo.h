#pragma once
#include "rules/abilities/IAbility.h"

namespace Diza {

/// The marks that the view shows on a unit.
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

/// The targets that an ability accepts or refuses when it is cast from one tile.
template <class Target>
struct AbilityTargets {
    Link<BattleLogic::IAbility> Ability;
    Link<BattleLogic::ITile> From;
    std::vector<Target> Targets;
};

/// The data of one unit that the screens of a battle show. All functions also work for units that are dead or not
/// placed yet.
class IUnitVisualInfo {
public:
    using Predictions = BattleLogic::IActiveAbility::Predictions;
    using Attackable = AbilityTargets<Link<BattleLogic::ITargetable>>;
    using Invalid = AbilityTargets<BattleLogic::InvalidAction>;

    virtual ~IUnitVisualInfo() = default;

    /// Returns the hit points of the front soldier.
    virtual int ResidualHP() const = 0;
    /// Returns the number of soldiers left.
    virtual int StackSize() const = 0;
    /// Returns the average damage of one attack.
    virtual float AverageDamage() const = 0;
    /// Returns the average damage as a share of the highest one, in steps of one star: 0.2, 0.4, …
    virtual float GetDamageMeter(float maxDamage) const = 0;
    virtual bool IsHindered() const = 0;
    /// The same buff may occur several times.
    virtual std::vector<BuffTypes> Buffs() const = 0;

    virtual BattleLogic::Tiles MovementTiles() const = 0;
    /// Yields the targets for each ability, and within it for each tile from which the unit could act.
    virtual Generator<Attackable> AttackableTargets() const = 0;
    virtual Generator<Invalid> InvalidTargets() const = 0;
    virtual std::vector<Link<BattleLogic::IActiveAbility>> AllAbilities() const = 0;
    virtual std::vector<Link<BattleLogic::IPassiveAbility>> PassiveAbilities() const = 0;
    /// Returns the abilities that aren't used up.
    virtual std::vector<Link<BattleLogic::IActiveAbility>> ActiveAbilities() const = 0;
    /// Returns the enemies whose class this unit counters.
    virtual std::vector<Link<BattleLogic::BaseUnit>> DecimateUnits() const = 0;
    virtual BattleLogic::Tiles BattlefieldControlTiles() const = 0;

    /// Predicts a cast from `tile`. Without a target tile, all possible targets are included. Returns nothing without
    /// an ability or a tile.
    virtual Predictions GetDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability,
                                                   Link<BattleLogic::ITile> tile,
                                                   Link<BattleLogic::ITile> targetTile) const = 0;
    /// Combines the predictions from all tiles where the unit could act.
    virtual Predictions GetCombinedDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability,
                                                           Link<BattleLogic::ITile> targetTile) const = 0;
    /// Predicts the damage that the unit would take on this tile.
    virtual BattleLogic::DamagePrediction GetSelfDamagePrediction(Link<BattleLogic::ITile> tile) const = 0;
    virtual BattleLogic::Tiles ZoneOfTerror() const = 0;
    virtual bool IsSpawnedFromAbility() const = 0;
};

}  // namespace Diza
