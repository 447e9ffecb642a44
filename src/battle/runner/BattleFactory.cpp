#include "battle/runner/BattleFactory.h"
#include "battle/runner/TileFactory.h"
#include "battle/runner/players.h"
#include "foundation/logging/faults.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/PiercingAttackAbility.h"
#include "rules/abilities/attacks/PiercingDualShot.h"
#include "rules/abilities/passives/DesecratedPlagueAbility.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/abilities/strikes/SlaughterAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/battleChecks.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/ai/ComputerPlayers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace Diza {

using namespace BattleLogic;

namespace {

// Tiles

/// Returns the two ends of a bridge with this rotation.
std::pair<Link<ITile>, Link<ITile>> BridgeEnds(const ITile& tile, TileRotation rotation) {
    switch (rotation) {
    case TileRotation::TopRight:
    case TileRotation::BottomLeft:
        return {tile.SouthWest(), tile.NorthEast()};
    case TileRotation::BottomRight:
    case TileRotation::TopLeft:
        return {tile.SouthEast(), tile.NorthWest()};
    case TileRotation::Bottom:
    case TileRotation::Top:
        return {tile.North(), tile.South()};
    default:
        return {};
    }
}

Link<ITile> TowerEntrance(const ITile& tile, TileRotation rotation) {
    switch (rotation) {
    case TileRotation::TopRight:
        return tile.NorthEast();
    case TileRotation::BottomRight:
        return tile.SouthEast();
    case TileRotation::Bottom:
        return tile.South();
    case TileRotation::BottomLeft:
        return tile.SouthWest();
    case TileRotation::TopLeft:
        return tile.NorthWest();
    case TileRotation::Top:
        return tile.North();
    default:
        return {};
    }
}

// Units

UnitClass GetClass(UnitTypes type) {
    switch (type) {
    case UnitTypes::Archer:
        return UnitClass::Archer;
    case UnitTypes::Cavalry:
        return UnitClass::LightCavalry;
    case UnitTypes::Mage:
        return UnitClass::Mage;
    case UnitTypes::Pike:
        return UnitClass::Pike;
    case UnitTypes::Boss:
        return UnitClass::Boss;
    case UnitTypes::Environment:
        return UnitClass::Environment;
    default:
        return UnitClass::Guardian;
    }
}

Ptr<Stats> StatsOf(const IUnitStats& definition, int32_t fullStackSize) {
    const auto stats = Stats::Zero();
    stats->SetAttack(definition.Attack());
    stats->SetCriticalHitChance(definition.CriticalHitChance());
    stats->SetCriticalHitBonusDamage(definition.CriticalHitBonusDamage());
    stats->SetDamageMax(definition.DamageMax());
    stats->SetDamageMin(definition.DamageMin());
    stats->SetDefense(definition.Defense());
    stats->SetHP(definition.HP());
    stats->SetResist(definition.Resist());
    stats->SetDecimateBonus(definition.DecimateBonus());
    stats->SetMovement(definition.Movement());
    stats->SetRange(definition.Range());
    stats->SetStackSize(definition.StackSize());
    stats->SetFullyRecoveredStackSize(fullStackSize);
    stats->SetLightningJumpChance(definition.LightningJumpChance());
    stats->SetLightningHitBonusDamageMax(definition.LightningHitBonusDamageMax());
    stats->SetLightningHitBonusDamageMin(definition.LightningHitBonusDamageMin());
    return stats;
}

/// Gives the unit its damage system and its base statistics. Must be called before anything reads the unit's
/// statistics.
void Equip(SimpleRanged& unit, const IUnitStats& definition, int32_t fullStackSize, UnitClass unitClass,
           DizaBattleState& state, const IBattleParameterConfig& gameConfig) {
    CheckStats(definition);
    const Ptr<Stats> stats = StatsOf(definition, fullStackSize);
    const auto damage = Make<DamageSystem>(stats, definition.StackSize(), state.RNG, unitClass);
    damage->MinMultiplier = gameConfig.EffectivenessMin;
    damage->MaxMultiplier = gameConfig.EffectivenessMax;
    damage->CriticalDamageMinimumPercentage = gameConfig.CriticalDamageMinimumPercentage;
    damage->CriticalDamageMaximumPercentage = gameConfig.CriticalDamageMaximumPercentage;
    damage->HasFeatureNewCritCalculationEvo1 = gameConfig.HasFeatureNewCritCalculationEvo1;
    unit.SetDamageSystem(damage);
    unit.SetBaseStats(stats);
}

/// Builds a unit. If an error occurs, the unit's name is added to its message.
template <class F>
void BuildNamed(std::string_view name, F build) {
    try {
        build();
    } catch (const DizaGameModelException& refusal) {
        throw DizaGameModelException(std::string(name) + ": " + refusal.Message());
    }
}

// Abilities

/// An ability that lacks its parameters is left out, since it must not prevent the battle.
bool IsComplete(AbilityTypes type, const Ptr<const IAbilityDefinition>& parameters) {
    if (!parameters) RecordFault("[BattleFactory]", "The ability " + std::string(NameOf(type)) + " has no parameters");
    return bool(parameters);
}

/// The abilities of a unit or of the whole battle; may be null.
struct Source {
    Ptr<const IAbilitiesDefinition> abilities;

    bool Contains(AbilityTypes type) const { return abilities && abilities->Contains(type); }
    /// Returns the parameters of an ability. For a specific T, this is null if the source only names the ability, and
    /// an error if its parameters have another class.
    template <class T = IAbilityDefinition>
    Ptr<const T> Get(AbilityTypes type) const {
        const Ptr<const IAbilityDefinition> found = Contains(type) ? abilities->GetAbility(type) : nullptr;
        const Ptr<const T> own = found.As<const T>();
        if (found && !own && !found.As<const AbilityDefinition>())
            throw DizaGameModelException("the parameters of " + std::string(NameOf(type)) + " are no " +
                                         ReadableName(typeid(T).name()));
        return own;
    }
};

/// Links the class of an ability that spawns units with the class of its parameters.
template <class Ability, class Definition>
struct Spawner {};

void AddAbility(SimpleRanged& unit, AbilityTypes type, Ptr<const IAbilityDefinition> parameters, const Source& common,
                DizaBattleState& state) {
    if (!AbilitiesManager::CanCreate(type)) return;  // unknown abilities must not prevent the battle
    if (parameters.As<const AbilityDefinition>()) parameters = common.Get(type);
    if (AbilitiesManager::NeedsParameters(type) && !IsComplete(type, parameters)) return;
    if (AbilitiesManager::IsActiveAbility(type))
        unit.Abilities.insert(unit.Abilities.begin(),
                              AbilitiesManager::CreateActiveAbility(type, unit, parameters, state));
    else
        unit.PassiveAbilities.push_back(AbilitiesManager::CreatePassiveAbility(type, unit, parameters, state));
}

}  // namespace

Board& BattleFactory::GetBoard(const IBoardDefinition& definition, const IBattleParameterConfig& gameConfig,
                               DizaBattleState& state) {
    TileFactory factory(definition, gameConfig, state);
    BattleObjects& objects = state.Objects();
    Board& board = objects.Make<Board>(objects, definition.Width, definition.Height, factory);

    // Wrap all tiles before connecting the first one, so that neighbouring bridges and towers find each other.
    PositionsContainer& positions = board.Positions();
    const auto definitionAt = [&](int x, int y) -> const ITileDefinition& {
        return definition.Tiles[x * definition.Height + y];
    };
    for (int x = 0; x < definition.Width; ++x)
        for (int y = 0; y < definition.Height; ++y) {
            const TileTypes type = definitionAt(x, y).Type;
            if (type == TileTypes::Bridge) positions.Set(x, y, objects.Make<BridgeTile>(*positions.At(x, y)));
            if (type == TileTypes::Tower) positions.Set(x, y, objects.Make<TowerTile>(*positions.At(x, y)));
        }
    for (int x = 0; x < definition.Width; ++x)
        for (int y = 0; y < definition.Height; ++y) {
            const Link<ITile> tile = positions.At(x, y);
            const TileRotation rotation = definitionAt(x, y).Rotation;
            if (const auto tower = tile.As<TowerTile>()) tower->SetConnection(TowerEntrance(*tile, rotation));
            if (const auto bridge = tile.As<BridgeTile>()) {
                const auto [start, end] = BridgeEnds(*tile, rotation);
                bridge->SetConnections(start, end);
            }
        }
    return board;
}

BaseDizaPlayer& BattleFactory::GetPlayer(PlayerTypes type, const IBattleDefinition& battle, BattleObjects& objects) {
    if (const Link<BaseDizaPlayer> computer = MakeComputerPlayer(objects, type, battle.Seed)) return *computer;
    if (type == PlayerTypes::Networked) return objects.Make<NetworkedPlayer>();
    if (type == PlayerTypes::Replay) return objects.Make<Replay>();
    return objects.Make<Human>();
}

BaseUnit& BattleFactory::GetUnit(Link<BaseDizaPlayer> owner, DizaBattleState& state, Link<Board> board,
                                 Ptr<const IUnitDefinition> definition, Ptr<const IBattleConfig> gameConfig,
                                 Link<GameStateEventDispatcher> dispatcher) {
    const Ptr<const IUnitStats> stats = definition->BattleDefinition();
    const UnitClass unitClass = GetClass(definition->ViewDefinition()->Type);
    auto& unit = SimpleRanged::Create(state.Objects(), owner, {}, board, stats->Movement(), stats->HP(),
                                      stats->Attack(), stats->Range(), unitClass, dispatcher, stats->MovementType());
    const auto context = definition->MetaGameUnitContext();
    BuildNamed(definition->ViewDefinition()->UnitId, [&] {
        Equip(unit, *stats, context ? context->FullStackSize : stats->StackSize(), unitClass, state, *gameConfig);
        unit.SetUnitDefinition(definition);
        AddAbilities(unit, *stats, state, gameConfig);
    });
    return unit;
}

EnvironmentUnit& BattleFactory::GetEnvironmentUnit(Link<BaseDizaPlayer> owner, DizaBattleState& state,
                                                   Link<Board> board, const IEnvironmentUnitDefinition& definition,
                                                   Ptr<const IBattleConfig> gameConfig,
                                                   Link<GameStateEventDispatcher> dispatcher) {
    const Ptr<const IUnitStats> stats = definition.BattleDefinition;
    const Link<BaseDizaPlayer> ally =
        definition.AllyIndex == -1 ? state.EnvironmentPlayer() : At(state.Players(), definition.AllyIndex);
    auto& unit = EnvironmentUnit::Create(state.Objects(), ally, owner, {}, board, stats->Movement(), stats->HP(),
                                         stats->Attack(), stats->Range(), UnitClass::Environment, dispatcher, stats);
    BuildNamed(NameOf(definition.ViewDefinition.Type), [&] {
        Equip(unit, *stats, stats->StackSize(), UnitClass::Environment, state, *gameConfig);
        AddAbilities(unit, *stats, state, gameConfig);
    });
    return unit;
}

void BattleFactory::AddAbilities(SimpleRanged& unit, const IUnitStats& definition, DizaBattleState& state,
                                 const Ptr<const IBattleConfig>& gameConfig) {
    const Source own{definition.Abilities()};
    const Source common{gameConfig->AbilitiesConfig};
    BattleObjects& objects = state.Objects();
    unit.Abilities.clear();

    const auto addFirst = [&unit](IActiveAbility& ability) { unit.Abilities.insert(unit.Abilities.begin(), ability); };
    bool hasOtherAttack = false;
    bool hasPiercing = false;

    if (definition.LightningJumpChance() > 0) {
        auto lightning = own.Get<ILightningAttackDefinition>(AbilityTypes::LightningAttack);
        if ((!lightning || lightning->IgnitionChance <= 0) && common.Contains(AbilityTypes::LightningAttack))
            lightning = common.Get<ILightningAttackDefinition>(AbilityTypes::LightningAttack);
        if (IsComplete(AbilityTypes::LightningAttack, lightning)) {
            const DamageType damageType =
                own.Contains(AbilityTypes::MagicalAttack) ? DamageType::Magical : DamageType::Physical;
            addFirst(objects.Make<LightningAttackAbility>(unit, lightning->IgnitionChance, lightning->DamageFalloff,
                                                          damageType));
            hasOtherAttack = true;
        }
    }
    if (own.Contains(AbilityTypes::PiercingPassive)) {
        const auto piercing = common.Get<IPiercingPassiveAbilityDefinition>(AbilityTypes::PiercingPassive);
        if (IsComplete(AbilityTypes::PiercingPassive, piercing)) {
            addFirst(objects.Make<PiercingAttackAbility>(unit, piercing, state));
            unit.Abilities.insert(unit.Abilities.begin() + 1, objects.Make<PiercingDualShot>(unit, piercing, state));
            hasOtherAttack = hasPiercing = true;
        }
    }

    const auto isReplaced = [&](AbilityTypes type) {
        switch (type) {
        case AbilityTypes::LightningAttack:
        case AbilityTypes::PiercingAttackAbility:
            return true;
        case AbilityTypes::PhysicalAttack:
        case AbilityTypes::MagicalAttack:
            return hasOtherAttack;
        case AbilityTypes::DualShot:
            return hasPiercing;
        default:
            return false;
        }
    };
    // Abilities that spawn units prefer the parameters of the battle to their own.
    const auto addSpawning = [&]<class A, class Definition>(auto& abilities, AbilityTypes type,
                                                            Spawner<A, Definition>) {
        const Ptr<const Definition> parameters =
            common.Contains(type) ? common.Get<Definition>(type) : own.Get(type).As<const Definition>();
        if (!IsComplete(type, parameters)) return;
        A& ability = objects.Make<A>(unit, state, parameters, _unitFactory, *this, gameConfig);
        ability.SetParameters(parameters);
        abilities.push_back(ability);
    };
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes()) {
        if (!own.Contains(type) || isReplaced(type)) continue;
        switch (type) {
        case AbilityTypes::ExplodeOnDeath: {
            const auto explosion = own.Get(type).As<const IExplodeOnDeathDefinition>();
            const int damage = explosion && explosion->DamageMax > 0 ? explosion->DamageMax : definition.DamageMax();
            unit.PassiveAbilities.push_back(objects.Make<ExplodeOnDeath>(unit, state, damage));
            break;
        }
        case AbilityTypes::Goblinschreck:
            addSpawning(unit.Abilities, type, Spawner<GoblinschreckAbility, IAttackAndSpawnDefinition>());
            break;
        case AbilityTypes::UnholyRift:
            addSpawning(unit.Abilities, type, Spawner<UnholyRiftAbility, IUnholyRiftDefinition>());
            break;
        case AbilityTypes::Slaughter:
            addSpawning(unit.Abilities, type, Spawner<SlaughterAbility, ISlaughterDefinition>());
            break;
        case AbilityTypes::DesecratedPlague:
            addSpawning(unit.PassiveAbilities, type, Spawner<DesecratedPlagueAbility, IDesecratedPlagueDefinition>());
            break;
        default:
            AddAbility(unit, type, own.Get(type), common, state);
        }
    }
}

}  // namespace Diza
