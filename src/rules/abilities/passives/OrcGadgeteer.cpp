/*
 * Gives a damage bonus to one unit and to those units of its side whose regiment id or species is
 * listed, until that unit leaves the board. SetUp runs when the battle starts, subscribes to the
 * side's unit events and sends the units already there through OnUnitSpawned, the same path that
 * later arrivals take. _buffedUnits pairs each strengthened unit with its modifier, which the
 * removal handlers need to take the bonus back.
 */
#include "rules/abilities/passives/OrcGadgeteer.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include <algorithm>

namespace BattleLogic {

OrcGadgeteer::OrcGadgeteer(DizaBattleState& state, BaseUnit& unit, double damageBonus,
                           std::vector<std::string> affectedPlayerRegiments, std::vector<int> affectedSpecies)
    : Ability(unit),
      DamageBonus(damageBonus),
      AffectedPlayerRegiments(std::move(affectedPlayerRegiments)),
      AffectedSpecies(std::move(affectedSpecies)) {
    state.OnBattleStarted.AddAction(this, &OrcGadgeteer::SetUp);
}

void OrcGadgeteer::SetUp() {
    const Link<BaseDizaPlayer> side = Owner().Owner();
    // A unit that isn't among its side's units gets no subscriptions, so neither it nor its allies
    // are strengthened.
    if (!side || !std::ranges::count(side->GetUnits(), Link<TileObject>(Owner()))) return;
    Owner().OnRemoveFromBoardEventHandler.AddAction(this, &OrcGadgeteer::OnOwningUnitRemoved);
    side->OnUnitAdded.Add(this, &OrcGadgeteer::OnUnitSpawned);
    side->OnUnitRemoved.Add(this, &OrcGadgeteer::OnUnitRemoved);
    for (const Link<TileObject> unit : side->GetUnits()) OnUnitSpawned(*unit);
}

// The owner qualifies whatever the lists say. Another unit needs a view definition and a match in
// just one of the two lists.
bool OrcGadgeteer::Affects(BaseUnit& unit) const {
    if (&unit == &Owner()) return true;
    const Ptr<const IUnitDefinition>& definition = unit.UnitDefinition();
    const Ptr<const IUnitViewDefinition> view = definition ? definition->ViewDefinition() : nullptr;
    return view && (std::ranges::count(AffectedPlayerRegiments, view->UnitId) ||
                    std::ranges::count(AffectedSpecies, static_cast<int>(view->Specie)));
}

void OrcGadgeteer::OnUnitSpawned(TileObject& object) {
    const Link<BaseUnit> unit = object.AsUnit();
    // The map check keeps a unit that is reported twice from getting the bonus twice.
    if (!unit || _buffedUnits.Has(unit) || !Affects(*unit)) return;
    const auto modifier = Make<OrcGadgeteerDamageModifier>(DamageBonus, *unit);
    _buffedUnits.Set(unit, modifier);
    unit->AddDamageBonus(modifier);
}

void OrcGadgeteer::OnUnitRemoved(TileObject& object) {
    const Link<BaseUnit> unit = object.AsUnit();
    if (!unit) return;
    // A unit that matched neither list has no modifier in the map, so there is nothing to take
    // off.
    if (const Ptr<IDamagePartModifier> modifier = _buffedUnits.Get(unit)) unit->RemoveDamageBonus(modifier);
    _buffedUnits.Remove(unit);
}

void OrcGadgeteer::OnOwningUnitRemoved() {
    BaseDizaPlayer& side = *Owner().Owner();
    side.OnUnitAdded.Remove(this, &OrcGadgeteer::OnUnitSpawned);
    side.OnUnitRemoved.Remove(this, &OrcGadgeteer::OnUnitRemoved);
    for (const auto& [unit, modifier] : _buffedUnits) unit->RemoveDamageBonus(modifier);
    _buffedUnits.Clear();
}

}  // namespace BattleLogic
