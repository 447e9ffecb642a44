#pragma once
#include "base/Generator.h"
#include "base/OrderedMap.h"
#include "rules/definitions/EnvironmentUnitTypes.h"
#include "rules/logic/board/Tile.h"
#include "rules/logic/damage/DamageResult.h"
#include <optional>

namespace BattleLogic {

class AbilityAction;
class AttackAction;
class DizaBattleState;
class Forecast;
class IGameStateEvent;
class IUnitDefinition;
class TileObjectAction;
enum class AbilityTypes;

// The interfaces of abilities. An ability class derives from Ability or SingleUseAbility, and then from those of the
// following interfaces that it supports.

/// The base interface of everything that a unit can do.
class IAbility {
public:
    virtual ~IAbility() = default;
    virtual BaseUnit& Owner() const = 0;
    /// Returns None for a class without a type of its own.
    virtual AbilityTypes Type() const = 0;
    virtual std::string GetLocalizedTitle() const = 0;
    virtual std::string GetLocalizedDescription() const = 0;
};

/// An ability that emits an event when it is used.
class IEventAwareAbility : public virtual IAbility {
public:
    /// Closes the batch that the cast has opened, wraps it into the ability's event, and emits that event. Returns null
    /// without a dispatcher.
    virtual Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) = 0;
};

/// An ability that the unit casts.
class IActiveAbility : public IEventAwareAbility {
public:
    using Predictions = OrderedMap<Link<BaseUnit>, DamagePrediction>;

    /// Yields every possible cast from this tile, ready to be executed. Each one is built when it is requested.
    virtual Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) = 0;
    /// Returns the targets that the player can select.
    virtual std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) = 0;
    /// Returns all tiles that the ability can affect from this tile.
    virtual Tiles ZoneOfTerror(ITile& tile, Board& board) = 0;
    /// Returns null if nothing can be cast there. Most abilities use only the first target.
    virtual Ptr<TileObjectAction> BuildActionTo(ITile& from, const Tiles& to, Board& board) = 0;
    /// Returns a prediction for every unit that the cast can hit. Without a target tile, all casts from the caster's
    /// tile are included.
    virtual Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile> targetTile) = 0;
    /// Tells what a cast at this tile would do. By default the steps of that cast do so.
    virtual void Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board);
    virtual void Use() = 0;
};

/// An ability that works without being cast.
class IPassiveAbility : public virtual IAbility {};

/// An ability that is aimed at an area, which the view shows.
class ITileTargeatable {
public:
    virtual ~ITileTargeatable() = default;
    virtual Tiles TargetsFrom(ITile& from, Board& board) = 0;
};

/// An ability that is aimed at a unit.
class IUnitTargetAbility {
public:
    virtual ~IUnitTargetAbility() = default;
};

class IMultiUnitTargetAbility : public IUnitTargetAbility {
public:
    virtual std::vector<Link<BaseUnit>> TargetsFrom(ITile& from, Board& board) = 0;
};

inline bool HasOneTarget(const IActiveAbility& ability) {
    return dynamic_cast<const IUnitTargetAbility*>(&ability) && !dynamic_cast<const IMultiUnitTargetAbility*>(&ability);
}

/// An ability that is aimed at one tile and affects several.
class IMultiTileAbility {
public:
    virtual ~IMultiTileAbility() = default;
    virtual Tiles TargetsFrom(ITile& from, Board& board) = 0;
    /// Returns true if the view should mark the targets as harmed, and false if it should mark them as helped.
    virtual bool HasHarmfulTarget() const = 0;
};

class ISpawnAbility {
public:
    virtual ~ISpawnAbility() = default;
    virtual Ptr<const IUnitDefinition> UnitDefinition() const = 0;
};

/// An ability that spawns environment units. The view reads their type and model.
class ISpawnAbilityView {
public:
    virtual ~ISpawnAbilityView() = default;
    virtual std::string AssetName() const = 0;
    virtual EnvironmentUnitTypes SpawnedUnitType() const = 0;
};

/// An ability that is cast as soon as it is selected.
class IInstantCastAbility {
public:
    virtual ~IInstantCastAbility() = default;
};

/// An ability whose prediction is shown as a percentage.
class IPercentagePredictionAbility {
public:
    virtual ~IPercentagePredictionAbility() = default;
};

/// A passive ability that must be initialized when its unit is spawned during the battle.
class IInitializeWithState {
public:
    virtual ~IInitializeWithState() = default;
    virtual void Initialize(DizaBattleState& state) = 0;
};

/// An ability that rates its casts for computer players.
class IFitnessProvider {
public:
    virtual ~IFitnessProvider() = default;
    /// Returns nothing if the ability doesn't recommend this cast.
    virtual std::optional<float> ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) = 0;
};

/// Rates plain attacks for computer players.
class IAttackFitness {
public:
    virtual ~IAttackFitness() = default;
    virtual float Apply(AttackAction& action, ITile& from, DizaBattleState& state) = 0;
    virtual float Apply(BaseUnit& attacker, BaseUnit& target, ITile& from, const DamagePrediction& damagePrediction,
                        Board& board) = 0;
};

enum class InvalidActionType { RangeInMelee, TileBehindInvalid, Locked };
ENUM_NAMES(InvalidActionType, RangeInMelee, TileBehindInvalid, Locked)

/// A target that an ability refuses, with the reason.
struct InvalidAction {
    Link<ITile> Target;
    InvalidActionType Reason;

    static InvalidAction TileBehindInvalid(ITile& tile) { return {&tile, InvalidActionType::TileBehindInvalid}; }
    static InvalidAction Locked(ITile& tile) { return {&tile, InvalidActionType::Locked}; }
};

/// An ability that can explain which targets it refuses.
class INonCastable {
public:
    virtual ~INonCastable() = default;
    virtual std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) = 0;
};

}  // namespace BattleLogic
