#pragma once
#include "base/Generator.h"
#include "base/OrderedMap.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/definitions/EnvironmentUnitTypes.h"
#include "battle/logic/board/Tile.h"
#include "battle/logic/damage/DamageResult.h"
#include <optional>

namespace BattleLogic {

class AbilityAction;
class AttackAction;
class DizaBattleState;
class IGameStateEvent;
class IUnitDefinition;
class TileObjectAction;

// How the rest of the battle sees abilities. An ability class derives from Ability (or SingleUseAbility), then from
// those of these that it offers.

/// Anything that a unit can do.
class IAbility {
public:
    virtual ~IAbility() = default;
    virtual BaseUnit& Owner() const = 0;
    /// The kind; None for a class that is no kind of its own.
    virtual AbilityTypes Type() const = 0;
    virtual std::string GetLocalizedTitle() const = 0;
    virtual std::string GetLocalizedDescription() const = 0;
};

/// Reports its own use.
class IEventAwareAbility : public virtual IAbility {
public:
    /// Closes the batch that the cast has opened, wraps it into the ability's event and emits that. None without a
    /// dispatcher.
    virtual Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) = 0;
};

/// An ability that is cast.
class IActiveAbility : public IEventAwareAbility {
public:
    using Predictions = OrderedMap<Link<BaseUnit>, DamagePrediction>;

    /// Every cast from this tile, complete, made one by one.
    virtual Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) = 0;
    /// What the player can select.
    virtual std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) = 0;
    /// The tiles that it covers.
    virtual Tiles ZoneOfTerror(ITile& tile, Board& board) = 0;
    /// None when nothing can be cast there. Most abilities look at the first target only.
    virtual Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) = 0;
    /// For every unit that the cast can hit. Without a target tile: that any cast from there can hit.
    virtual Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) = 0;
    virtual void Use() = 0;
};

/// An ability that works by itself.
class IPassiveAbility : public virtual IAbility {};

/// Aimed at an area, which the view shows.
class ITileTargeatable {
public:
    virtual ~ITileTargeatable() = default;
    virtual Tiles TargetsFrom(ITile& from, Board& board) = 0;
};

/// Aimed at a unit.
class IUnitTargetAbility {
public:
    virtual ~IUnitTargetAbility() = default;
};

class IMultiUnitTargetAbility : public IUnitTargetAbility {
public:
    virtual std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board) = 0;
};

/// Aimed at a tile, affects several.
class IMultiTileAbility {
public:
    virtual ~IMultiTileAbility() = default;
    virtual Tiles TargetsFrom(ITile& from, Board& board) = 0;
    /// Whether the view marks the targets as harmed or as helped.
    virtual bool HasHarmfulTarget() const = 0;
};

class ISpawnAbility {
public:
    virtual ~ISpawnAbility() = default;
    virtual Ptr<const IUnitDefinition> UnitDefinition() const = 0;
};

/// Spawns units of the environment; the view asks for their kind and model.
class ISpawnAbilityView {
public:
    virtual ~ISpawnAbilityView() = default;
    virtual std::string AssetName() const = 0;
    virtual EnvironmentUnitTypes SpawnedUnitType() const = 0;
};

/// Cast at once when selected.
class IInstantCastAbility {
public:
    virtual ~IInstantCastAbility() = default;
};

/// The view shows its prediction as a percentage.
class IPercentagePredictionAbility {
public:
    virtual ~IPercentagePredictionAbility() = default;
};

/// A passive ability that starts anew when its unit is spawned during the battle.
class IInitializeWithState {
public:
    virtual ~IInitializeWithState() = default;
    virtual void Initialize(DizaBattleState& state) = 0;
};

/// Lets computer players score a cast.
class IFitnessProvider {
public:
    virtual ~IFitnessProvider() = default;
    /// No value: the ability gives no rating.
    virtual std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) = 0;
};

/// Scores a plain attack.
class IAttackFitness {
public:
    virtual ~IAttackFitness() = default;
    virtual float Apply(AttackAction& action, ITile& from, DizaBattleState& state) = 0;
    virtual float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                        Board& board) = 0;
};

enum class InvalidActionType { RangeInMelee, TileBehindInvalid, Locked };
ENUM_NAMES(InvalidActionType, RangeInMelee, TileBehindInvalid, Locked)

/// A refused target.
struct InvalidAction {
    Link<ITile> Target;
    InvalidActionType Reason;

    static InvalidAction TileBehindInvalid(ITile& tile) { return {&tile, InvalidActionType::TileBehindInvalid}; }
    static InvalidAction Locked(ITile& tile) { return {&tile, InvalidActionType::Locked}; }
};

/// Knows which targets are refused, and why.
class INonCastable {
public:
    virtual ~INonCastable() = default;
    virtual std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) = 0;
};

}  // namespace BattleLogic
