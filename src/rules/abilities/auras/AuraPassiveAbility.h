#pragma once
#include "rules/abilities/Ability.h"

namespace BattleLogic {

class PassiveAuraEvent;
class TerrainEffect;
struct IAbilityDefinition;

/// An aura that covers the tiles around its unit and moves with it. Each covered ally has an event, through which the
/// view shows the aura on that ally. The aura begins with the battle and ends when its unit leaves the board. It is
/// updated after each move of a unit of its side.
class AuraPassiveAbility : public Ability, public IPassiveAbility {
protected:
    AuraPassiveAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);

    /// Creates the effect for one tile. The battle's objects must own it.
    virtual TerrainEffect& CreateEffect() = 0;
    /// Returns true if the aura affects this attack on a unit that it covers.
    virtual bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const = 0;
    /// Returns true if an ally on this neighbouring tile gets the aura's event. The terrain effect covers the tile in
    /// any case.
    virtual bool Reaches(const ITile& ownerTile, const ITile& neighbour) const;

private:
    std::vector<Link<BaseUnit>> GetAffectedUnits(ITile& ownerTile) const;
    static Tiles GetAffectedTiles(ITile& ownerTile);

    void AddListeners();
    void RemoveListeners();
    void OnUnitAddedHandler(TileObject& object);
    void OnUnitRemovedHandler(TileObject& object);
    void RecalculateEffects();
    void RecalculateAffectedAllies(const std::vector<Link<BaseUnit>>& wanted);
    void RecalculateAffectedTiles(const Tiles& wanted);
    void DisableAura();

    Ptr<const IAbilityDefinition> _definition;
    Board& _board;
    // The keys are in the order in which the aura covered them.
    OrderedMap<Link<BaseUnit>, Ptr<PassiveAuraEvent>> _activeEvents;
    OrderedMap<Link<ITile>, Link<TerrainEffect>> _affectedTiles;
};

}  // namespace BattleLogic
