/*
 * Records changes of effects on units and tiles. The base class decides how an event is found
 * later: a turn change collects each EffectEvent of its batch, while an IRemovableEvent can be
 * asked for its tile. Buff changes are no EffectEvents, so such a search passes them by and they
 * are reached only through the batch itself.
 */
#pragma once
#include "rules/events/IGameStateEvent.h"
#include "rules/logic/units/StatsModifiers.h"

namespace BattleLogic {

class IDamagePostMultiplier;
struct IAbilityDefinition;
struct IUnholyRegenerationDefinition;

// As an EffectEvent it is also collected by RainOfFireEvent. It has a tile but is no
// IRemovableEvent, so it isn't grouped by tile through that interface.
class FireEffectActivatedEvent final : public EffectEvent {
public:
    FireEffectActivatedEvent(BaseUnit& unit, ITile& tile, int turns) : Unit(&unit), Tile(&tile), Turns(turns) {}

    Link<BaseUnit> Unit;
    Link<ITile> Tile;
    int Turns;
};

// Keeps the tile itself, as no unit is involved, so the result of Tile stays the same for the life
// of the event.
class FireEffectDeactivatedEvent final : public EffectEvent, public IRemovableEvent {
public:
    explicit FireEffectDeactivatedEvent(ITile& tile) : _tile(&tile) {}
    Link<ITile> Tile() const override { return _tile; }

private:
    Link<ITile> _tile;
};

// TreeHealedEvent gathers these from its batch, one for each heal.
class HealEffectEvent final : public EffectEvent {
public:
    HealEffectEvent(BaseUnit& unit, int32_t hitpoints, int32_t soldiersHealed)
        : Unit(&unit), Hitpoints(hitpoints), Soldiers(soldiersHealed) {}

    Link<BaseUnit> Unit;
    int32_t Hitpoints;
    int32_t Soldiers;
};

// One class serves both directions: WasAdded is true when the modifier was added and false when it
// was removed.
class BuffChangedEvent final : public BaseEvent, public IRemovableEvent {
public:
    BuffChangedEvent(BaseUnit& unit, Ptr<IStatsModifier> buff, bool wasAdded)
        : Unit(&unit), Buff(std::move(buff)), WasAdded(wasAdded) {}

    Link<BaseUnit> Unit;
    Ptr<IStatsModifier> Buff;
    bool WasAdded;

    // Not a stored value: if the unit has moved since the event was made, this gives the new tile.
    Link<ITile> Tile() const override;
};

// The counterpart of BuffChangedEvent for modifiers of the damage. The two buff types are
// unrelated here, so a search for one event class doesn't find the other.
class BonusPostMultiplierChangedEvent final : public BaseEvent, public IRemovableEvent {
public:
    BonusPostMultiplierChangedEvent(BaseUnit& unit, Ptr<IDamagePostMultiplier> buff, bool wasAdded)
        : Unit(&unit), Buff(std::move(buff)), WasAdded(wasAdded) {}

    Link<BaseUnit> Unit;
    Ptr<IDamagePostMultiplier> Buff;
    bool WasAdded;

    Link<ITile> Tile() const override;
};

/// Shows one of the ability's effects, chosen by its index, on the unit until Undo is called.
class UnitVfxWithDurationEvent final : public BaseEvent, public IUndoable {
public:
    UnitVfxWithDurationEvent(Ptr<const IAbilityDefinition> ability, BaseUnit& unit, int index)
        : Ability(std::move(ability)), Unit(&unit), Index(index) {}

    Ptr<const IAbilityDefinition> Ability;
    Link<BaseUnit> Unit;
    // Stored without a range check, so the caller must pass an index that the ability has an
    // effect for.
    int Index;
};

/// Replaces the effect of the next hit on the unit by one of the ability's effects, chosen by its index.
class UnitHitVfxQueuingEvent final : public BaseEvent {
public:
    UnitHitVfxQueuingEvent(Ptr<const IAbilityDefinition> ability, BaseUnit& unit, int index)
        : Ability(std::move(ability)), Unit(&unit), Index(index) {}

    Ptr<const IAbilityDefinition> Ability;
    Link<BaseUnit> Unit;
    int Index;
};

/// Shows the ability's effect on the unit.
class VfxTriggerEvent final : public BaseEvent {
public:
    VfxTriggerEvent(Ptr<const IAbilityDefinition> ability, BaseUnit& unit) : Ability(std::move(ability)), Unit(&unit) {}

    Ptr<const IAbilityDefinition> Ability;
    Link<BaseUnit> Unit;
};

class UnholyRegenerationEvent final : public BaseEvent {
public:
    UnholyRegenerationEvent(Ptr<const IUnholyRegenerationDefinition> definition, BaseUnit& caster)
        : Definition(std::move(definition)), Caster(&caster) {}

    Ptr<const IUnholyRegenerationDefinition> Definition;
    Link<BaseUnit> Caster;
};

}  // namespace BattleLogic
