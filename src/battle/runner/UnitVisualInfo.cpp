#include "battle/runner/UnitVisualInfo.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/damage/CounterTable.h"
#include "rules/logic/units/BaseUnit.h"
#include <cmath>

namespace Diza {

using namespace BattleLogic;

namespace {

/// Returns the first item of this class, or null.
template <class T, class List>
auto First(const List& list) {
    for (const auto& item : list)
        if (auto found = item.template As<T>()) return found;
    return decltype(list.front().template As<T>())();
}

// These coroutines outlive the call that created them. They may only refer to objects that live as long as the battle.

Generator<IUnitVisualInfo::Attackable> TargetsFrom(BaseUnit& unit, Tiles tiles, BattleLogic::Board& board) {
    for (size_t at = 0; at < unit.Abilities.size(); ++at) {
        const Link<IActiveAbility> ability = unit.Abilities[at];
        for (const Link<ITile> tile : tiles)
            co_yield IUnitVisualInfo::Attackable{ability, tile, ability->ValidCastTiles(*tile, board)};
    }
}

Generator<IUnitVisualInfo::Invalid> RefusedFrom(BaseUnit& unit, Tiles tiles, BattleLogic::Board& board) {
    const std::vector<Link<INonCastable>> abilities = unit.NonCastableAbilities();
    for (const Link<INonCastable> ability : abilities)
        for (const Link<ITile> tile : tiles)
            co_yield IUnitVisualInfo::Invalid{ability.As<IAbility>(), tile, ability->InvalidCastsFrom(*tile, board)};
}

}  // namespace

int UnitVisualInfoQuery::ResidualHP() const { return unit.DamageSystem().ResidualHP(); }

int UnitVisualInfoQuery::StackSize() const { return std::max(unit.DamageSystem().UnitsLeft(), 0); }

float UnitVisualInfoQuery::AverageDamage() const {
    const DamageSystem& soldiers = unit.DamageSystem();
    const IStats& stats = *soldiers.UnitStats();
    const float usual =
        static_cast<float>(stats.DamageMin() + stats.DamageMax()) * 0.5f * static_cast<float>(soldiers.UnitsLeft());
    const double chance = stats.CriticalHitChance();
    const double critical = static_cast<double>(usual) + stats.CriticalHitBonusDamage();
    return static_cast<float>((1 - chance) * usual + chance * critical);
}

float UnitVisualInfoQuery::GetDamageMeter(float maxDamage) const {
    return std::ceil(AverageDamage() * AMOUNT_STARS / maxDamage) / AMOUNT_STARS;
}

bool UnitVisualInfoQuery::IsHindered() const {
    const Link<ITile> tile = unit.CurrentTile();
    return tile && AffectedTile(*tile, Board())->Hinders(unit);
}

std::vector<BuffTypes> UnitVisualInfoQuery::Buffs() const {
    std::vector<BuffTypes> buffs;
    if (!unit.ExistsOnBoard()) return buffs;
    ITile& tile = *unit.CurrentTile();

    const auto& effects = tile.TerrainEffects(Board());
    for (const Link<TerrainEffect> effect : effects)
        if (effect.As<FireEffect>()) buffs.push_back(BuffTypes::Fire);
    const auto isProtectedBy = [&](Link<TerrainEffect> effect) {
        const auto aura = effect.As<MagicalAuraEffect>();
        return aura && aura->Protects(unit);
    };
    if (std::ranges::any_of(effects, isProtectedBy)) buffs.push_back(BuffTypes::MagicalAura);
    if (tile.TileType() == TileType::Forest)
        buffs.push_back(BuffTypes::Forest);
    else if (dynamic_cast<VillageTile*>(&tile))
        buffs.push_back(BuffTypes::Village);
    else if (dynamic_cast<TowerTile*>(&tile))
        buffs.push_back(BuffTypes::Tower);

    if (const auto movement = First<MovementOverrideDebuff>(unit.StatModifiers())) {
        if (movement->NewMovement() == 1) buffs.push_back(BuffTypes::Crippled);
        if (movement->NewMovement() == 0) buffs.push_back(BuffTypes::Lock);
    }
    if (AddMovementDamageBuffAction::IsBleeding(unit, game.CurrentState())) buffs.push_back(BuffTypes::Impale);

    bool hasFriendAtItsSide = false;
    for (const Link<ITile> neighbor : tile.Neighbors()) {
        const Link<BaseUnit> other = TileHelpers::UnitOn(*neighbor, Board());
        if (!other || other->Owner() != unit.Owner()) continue;
        if (TileHelpers::AreSymetricallyConnected(tile, *neighbor)) hasFriendAtItsSide = true;
        if (First<TreeHealAbility>(other->PassiveAbilities)) buffs.push_back(BuffTypes::Village);
    }
    if (hasFriendAtItsSide && First<ProtectedFlanksDamageModifier>(unit.AdditiveBonusModifiers()))
        buffs.push_back(BuffTypes::ProtectedFlanks);

    if (const auto frenzy = First<BloodFrenzyAbility>(unit.PassiveAbilities); frenzy && frenzy->IsActive())
        buffs.push_back(BuffTypes::BloodFrenzy);
    if (First<OrcGadgeteerDamageModifier>(unit.AdditiveBonusModifiers())) buffs.push_back(BuffTypes::OrcGadgeteer);
    return buffs;
}

Tiles UnitVisualInfoQuery::MovementTiles() const {
    return StackSize() > 0 && unit.CurrentTile() ? unit.ReachableTiles(Board()) : Tiles();
}

Tiles UnitVisualInfoQuery::MovementTilesPlusCurrentTile() const {
    Tiles tiles = MovementTiles();
    if (StackSize() > 0 && unit.CurrentTile()) tiles.push_back(unit.CurrentTile());
    return tiles;
}

Generator<IUnitVisualInfo::Attackable> UnitVisualInfoQuery::AttackableTargets() const {
    return TargetsFrom(unit, MovementTilesPlusCurrentTile(), Board());
}

Generator<IUnitVisualInfo::Invalid> UnitVisualInfoQuery::InvalidTargets() const {
    return RefusedFrom(unit, MovementTilesPlusCurrentTile(), Board());
}

std::vector<Link<IActiveAbility>> UnitVisualInfoQuery::AllAbilities() const {
    return StackSize() > 0 ? unit.Abilities : std::vector<Link<IActiveAbility>>();
}

std::vector<Link<IPassiveAbility>> UnitVisualInfoQuery::PassiveAbilities() const { return unit.PassiveAbilities; }

std::vector<Link<IActiveAbility>> UnitVisualInfoQuery::ActiveAbilities() const {
    std::vector<Link<IActiveAbility>> abilities = AllAbilities();
    std::erase_if(abilities, [](Link<IActiveAbility> ability) {
        const auto once = ability.As<SingleUseAbility>();
        return once && once->Used();
    });
    return abilities;
}

std::vector<Link<BaseUnit>> UnitVisualInfoQuery::DecimateUnits() const {
    std::vector<Link<BaseUnit>> countered;
    for (const Link<BaseDizaPlayer> player : game.Players()) {
        if (player == unit.Owner()) continue;
        for (const Link<TileObject> object : player->GetUnits())
            if (const Link<BaseUnit> enemy = object->AsUnit();
                enemy && CounterTable::Counters(unit.DamageSystem().Class(), enemy->DamageSystem().Class()))
                countered.push_back(enemy);
        break;
    }
    return countered;
}

Tiles UnitVisualInfoQuery::BattlefieldControlTiles() const {
    Tiles tiles;
    const Ptr<const IAbilitiesDefinition> abilities = statsDef ? statsDef->Abilities() : nullptr;
    if (StackSize() < 1 || !unit.CurrentTile() || !abilities || !abilities->Contains(AbilityTypes::BattlefieldControl))
        return tiles;
    for (const Link<ITile> neighbor : unit.CurrentTile()->Neighbors())
        if (First<BattleFieldControlEffect>(neighbor->TerrainEffects(Board()))) tiles.push_back(neighbor);
    tiles.push_back(unit.CurrentTile());
    return tiles;
}

IUnitVisualInfo::Predictions UnitVisualInfoQuery::GetDamagePredictionTargets(Link<IActiveAbility> ability,
                                                                             Link<ITile> tile,
                                                                             Link<ITile> targetTile) const {
    if (!ability || !tile) return {};
    return targetTile ? Forecast::OfCast(*ability, *tile, *targetTile, Board())
                      : Forecast::OfAnyCast(*ability, *tile, Board());
}

IUnitVisualInfo::Predictions UnitVisualInfoQuery::GetCombinedDamagePredictionTargets(Link<IActiveAbility> ability,
                                                                                     Link<ITile> targetTile) const {
    Predictions combined;
    if (!ability) return combined;
    // The others are cast from where the unit stands, or are previewed for each tile.
    for (const Link<ITile> tile : HasOneTarget(*ability) ? MovementTiles() : Tiles())
        for (const auto& [target, prediction] : Forecast::OfTargets(*ability, *tile, Board())) {
            DamagePrediction* known = combined.Find(target);
            if (!known)
                combined.Set(target, prediction);
            else if (prediction.Max < known->Max)
                *known = prediction;
        }
    // Predictions from the unit's current tile take precedence over those from tiles that it could move to.
    for (const auto& [target, prediction] : GetDamagePredictionTargets(ability, unit.CurrentTile(), targetTile))
        combined.Set(target, prediction);
    return combined;
}

DamagePrediction UnitVisualInfoQuery::GetSelfDamagePrediction(Link<ITile> tile) const {
    const auto fire = tile ? First<FireEffect>(tile->TerrainEffects(Board())) : Link<FireEffect>();
    return fire ? fire->DamagePrediction(unit) : DamagePrediction::Zero();
}

Tiles UnitVisualInfoQuery::ZoneOfTerror() const {
    Tiles covered;
    const Tiles from = MovementTilesPlusCurrentTile();
    for (const Link<IActiveAbility> ability : unit.Abilities)
        for (const Link<ITile> tile : from)
            for (const Link<ITile> reached : ability->ZoneOfTerror(*tile, Board()))
                if (reached->Movable()) covered.push_back(reached);
    return TileHelpers::Distinct(covered);
}

UnitVisualInfo::UnitVisualInfo(const IUnitVisualInfo& copyFrom, BaseDizaGame& game, BaseUnit& unit,
                               Ptr<const IUnitStats> statsDef)
    : UnitVisualInfoQuery(game, unit, std::move(statsDef), false) {
    CopyFrom(copyFrom);
}

void UnitVisualInfo::CopyFrom(const IUnitVisualInfo& copyFrom) {
    _residualHP = copyFrom.ResidualHP();
    _stackSize = copyFrom.StackSize();
    _buffs = copyFrom.Buffs();
    _battlefieldControlTiles = copyFrom.BattlefieldControlTiles();
    _averageDamage = copyFrom.AverageDamage();
    _isHindered = copyFrom.IsHindered();
    SetIsSpawnedFromAbility(copyFrom.IsSpawnedFromAbility());
}

Generator<IUnitVisualInfo::Attackable> UnitVisualInfo::AttackableTargets() const {
    return _stackSize > 0 ? Now().AttackableTargets() : Generator<Attackable>();
}

Generator<IUnitVisualInfo::Invalid> UnitVisualInfo::InvalidTargets() const {
    return _stackSize > 0 ? Now().InvalidTargets() : Generator<Invalid>();
}

}  // namespace Diza
