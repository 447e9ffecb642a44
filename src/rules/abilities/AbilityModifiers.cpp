#include "rules/abilities/AbilityModifiers.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

DamagePart AbilityPartModifier::GetDamagePart(int32_t, BaseUnit& attacker, ITile& attackerTile, BaseUnit& defender,
                                              ITile& defenderTile, DamageType type) {
    const std::optional<float> share = ShareOf({attacker, attackerTile, defender, defenderTile, type});
    return share ? DamagePart::Share(_part, *share, _apply) : DamagePart::None;
}

std::optional<float> DeviousStepDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Defender != &owner) return {};
    return -static_cast<float>(_bonus);
}

std::optional<float> EmbraceThePainDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Defender != &owner || !attack.Attacker.DamageSystem().HasDamage()) return {};
    return -static_cast<float>(_amount);
}

std::optional<float> EvasionDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Defender != &owner) return {};
    const bool isFar = HexMath::Distance(attack.DefenderTile, attack.AttackerTile) > 1;
    if (!isFar && attack.Type != DamageType::Magical) return {};
    return 1 - _bonus;
}

std::optional<float> OrcGadgeteerDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Attacker != &owner) return {};
    return static_cast<float>(_bonus);
}

std::optional<float> PercentageAttackModifier::ShareOf(const Attack& attack) const {
    if (&attack.Attacker != &owner) return {};
    return _damagePercentage();
}

std::optional<float> ProtectedFlanksDamageModifier::ShareOf(const Attack& attack) const {
    const bool attacks = &attack.Attacker == &owner;
    if (!attacks && &attack.Defender != &owner) return {};
    ITile& tile = attacks ? attack.AttackerTile : attack.DefenderTile;
    float share = 0;
    for (const Link<ITile> next : tile.Neighbors()) {
        const Link<BaseUnit> ally = TileHelpers::UnitOn(*next, _board);
        if (ally && ally != &attack.Attacker && ally->Owner() == owner.Owner() &&
            TileHelpers::AreSymetricallyConnected(tile, *next))
            share += _bonus;
    }
    return attacks ? share : -share;
}

ReignInBloodDamageModifier::ReignInBloodDamageModifier(Ptr<const IReignInBloodDefinition> definition, BaseUnit& owner,
                                                       int32_t stackSize)
    : AbilityPartModifier(owner, DamagePartType::ReignInBlood, BattleLogic::ModifierType::Offensive),
      _definition(std::move(definition)),
      _stackSize(stackSize) {}

std::optional<float> ReignInBloodDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Attacker != &owner) return {};
    return ReignInBloodAbility::CurrentBonus(*_definition, _stackSize);
}

std::optional<float> ThickSkinDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Defender != &owner || attack.Attacker.DamageSystem().Class() != UnitClass::Archer) return {};
    return -static_cast<float>(_bonus);
}

WeAreLegionDamageModifier::WeAreLegionDamageModifier(Ptr<const IWeAreLegionDefinition> definition, BaseUnit& owner,
                                                     Board& board)
    : AbilityPartModifier(owner, DamagePartType::WeAreLegion), _definition(std::move(definition)), _board(board) {}

std::vector<Link<BaseUnit>> WeAreLegionDamageModifier::GetAdjacentAllies(ITile& tile) const {
    std::vector<Link<BaseUnit>> allies;
    for (const Link<ITile> next : TileHelpers::ConnectedNeighbors(tile)) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*next, _board);
        if (unit && unit != &owner && unit->Owner() == owner.Owner()) allies.push_back(unit);
    }
    return allies;
}

float WeAreLegionDamageModifier::GetBonus(ITile& tile) const {
    return _definition->DamageBonus * static_cast<float>(GetAdjacentAllies(tile).size());
}

std::optional<float> WeAreLegionDamageModifier::ShareOf(const Attack& attack) const {
    if (&attack.Attacker != &owner) return {};
    return GetBonus(attack.AttackerTile);
}

void WeAreLegionDamageModifier::OnBeforeAttack() {
    if (owner.EventDispatcher())
        owner.Report<WeAreLegionEvent>(_definition, owner, GetAdjacentAllies(*owner.CurrentTile()));
}

DamageMultiplier MasterOfPlainsDamageModifier::GetDamageMultiplier(BaseUnit& attacker, ITile&, BaseUnit& defender,
                                                                   ITile& defenderTile) {
    const bool applies = &attacker == &_owner && defenderTile.TileType() == TileType::Plain &&
                         defender.DamageSystem().Class() != UnitClass::Pike;
    if (!applies) return {DamagePartType::Base, 1};
    return {DamagePartType::MasterOfPlains, _bonus};
}

DamageMultiplier RushDamageModifier::GetDamageMultiplier(BaseUnit& attacker, ITile& attackerTile, BaseUnit&, ITile&) {
    if (&attacker != &_owner || DistanceTo(attackerTile, attacker) != attacker.MovementRange())
        return {DamagePartType::Other, 1};
    return {DamagePartType::Rush, _bonus};
}

/// Returns the distance that the unit has walked to its current tile, or would have to walk to another one.
int RushDamageModifier::DistanceTo(ITile& tile, BaseUnit& attacker) {
    ITile& current = *attacker.CurrentTile();
    if (tile.IsSamePlace(current)) return attacker.MovedDistance();
    const bool hasOtherRange = std::exchange(_searchedRange, attacker.MovementRange()) != attacker.MovementRange();
    if (hasOtherRange || _board.GetCachedPathfindDistance(current, tile) == -1)
        _board.PrecacheSingleSourcePathfindDistances(current, attacker);
    const int found = _board.GetCachedPathfindDistance(current, tile);
    return found == 0 ? attacker.MovementRange() : found;
}

}  // namespace BattleLogic
