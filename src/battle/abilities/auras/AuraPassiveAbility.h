#pragma once
#include "battle/abilities/Ability.h"

namespace BattleLogic {

class PassiveAuraEvent;
class TerrainEffect;
struct IAbilityDefinition;

/// Lies on the tiles around its unit and follows it. Covered allies carry an event, so that the view can show the aura
/// on them. It starts with the battle and ends when its unit leaves the board; in between it is adjusted whenever a
/// unit of its side has moved.
class AuraPassiveAbility : public Ability, public IPassiveAbility {
protected:
    AuraPassiveAbility(BaseUnit& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState& state);

    /// For one tile; made by the battle's objects.
    virtual TerrainEffect& CreateEffect() = 0;
    /// Whether the aura answers this attack on a unit that it covers.
    virtual bool IsValidAttacker(BaseUnit& attacker, BaseUnit& target) const = 0;
    /// Whether an ally on this neighbour carries the event; the effect lies there in any case.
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
    // In the order in which they were covered.
    OrderedMap<Link<BaseUnit>, Ptr<PassiveAuraEvent>> _activeEvents;
    OrderedMap<Link<ITile>, Link<TerrainEffect>> _affectedTiles;
};

}  // namespace BattleLogic
