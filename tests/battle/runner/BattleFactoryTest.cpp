#include "battle/runner/BattleFactory.h"
#include "rules/abilities/IAbility.h"
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/ai/ComputerPlayers.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/units/SimpleRanged.h"
#include "support/SteppedEngine.h"
#include "support/game/FirstBattle.h"
#include "support/game/SmallDefinition.h"

#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

class FactoryTest : public testing::Test {
protected:
    SteppedEngine engine;
    FirstBattle first;  // provides the regiments
    BattleFactory factory{first.Regiments()};
    SmallDefinition definition;
    BattleObjects objects;
    DizaBattleState& state = objects.Make<DizaBattleState>(
        objects, DizaBattleState::Sides{objects.Make<StupidAIExample>(), objects.Make<StupidAIExample>()},
        Link<GameStateEventDispatcher>());

    Board& MakeBoard() { return factory.GetBoard(*definition.board, *definition.config, state); }

    /// Makes a unit from the last definition that was added.
    SimpleRanged& MakeUnit(Ptr<const IMetaGameUnitContext> context = {}) {
        const auto last = definition.battle->Players[0].Units.back();
        const auto unit = Make<UnitDefinition>(last->BattleDefinition(), last->ViewDefinition(), context);
        return dynamic_cast<SimpleRanged&>(factory.GetUnit({}, state, {}, unit, definition.config, {}));
    }
    UnitStats& StatsWith(const std::vector<std::string>& abilities) {
        UnitStats& stats = definition.Add(0, 0, 0);
        stats.SetAbilities(Make<AbilitiesDefinition>(abilities));
        return stats;
    }
};

template <class List>
std::vector<AbilityTypes> Types(const List& abilities) {
    std::vector<AbilityTypes> types;
    for (const auto& ability : abilities) types.push_back(ability->Type());
    return types;
}

using Kinds = std::vector<AbilityTypes>;

/// The battle's parameters: the record of each class is for the ability type at the same index.
template <class... Definitions>
Ptr<const IAbilitiesDefinition> Parameters(const Kinds& types) {
    const auto abilities = Make<AbilitiesDefinition>();
    size_t at = 0;
    for (const Ptr<IAbilityDefinition>& record : {Ptr<IAbilityDefinition>(Make<Definitions>())...}) {
        record->Type = types.at(at++);
        abilities->AddAbility(record);
    }
    return abilities;
}

}  // namespace

TEST_F(FactoryTest, GroundFollowsTheMap) {
    definition.Tile(0, 0).Type = TileTypes::Harbour;
    definition.Tile(0, 1).Type = TileTypes::Water;
    definition.Tile(0, 2).Type = TileTypes::Swamp;
    definition.Tile(0, 3).Type = static_cast<TileTypes>(99);
    definition.Tile(1, 0) = {.Type = TileTypes::Road, .Height = 2, .Bonus = 0.25};
    definition.config->SwampDamageFactor = 0.5;
    Board& board = MakeBoard();

    const ITile& harbour = board.TileAt(0, 0);
    EXPECT_EQ(harbour.TileType(), TileType::Plain);
    EXPECT_FALSE(harbour.Movable());
    EXPECT_EQ(board.TileAt(0, 1).TileType(), TileType::Empty);
    EXPECT_EQ(board.TileAt(0, 2).SwampBonus(), 0.5);
    EXPECT_FALSE(board.TileAt(0, 3).Movable()) << "ground that nobody knows is a hole";
    EXPECT_EQ(board.TileAt(1, 0).Height(), 2);
    EXPECT_EQ(board.TileAt(1, 0).DefendingBonus(), 0.25);
}

TEST_F(FactoryTest, BridgesAndTowersOpenWhereTheyAreTurnedTo) {
    // Two bridges in a row only fit together if each recognises the other as a bridge.
    definition.Tile(2, 1) = {.Type = TileTypes::Bridge, .Rotation = TileRotation::Top};
    definition.Tile(2, 2) = {.Type = TileTypes::Bridge, .Rotation = TileRotation::Bottom};
    definition.Tile(0, 2) = {.Type = TileTypes::Tower, .Rotation = TileRotation::Top};
    definition.Tile(4, 2) = {.Type = TileTypes::Bridge, .Rotation = static_cast<TileRotation>(7)};
    Board& board = MakeBoard();
    const auto areConnected = [&](int x, int y, int otherX, int otherY) {
        const ITile& a = board.TileAt(x, y);
        const ITile& b = board.TileAt(otherX, otherY);
        return a.IsConnected(b) && b.IsConnected(a);
    };
    EXPECT_TRUE(areConnected(2, 1, 2, 2));
    EXPECT_TRUE(areConnected(2, 2, 2, 3));
    EXPECT_TRUE(areConnected(2, 1, 2, 0));
    EXPECT_FALSE(areConnected(2, 1, 1, 1));
    EXPECT_TRUE(areConnected(0, 2, 0, 3));
    EXPECT_FALSE(areConnected(0, 2, 0, 1));
    EXPECT_FALSE(areConnected(4, 2, 4, 3)) << "a bridge turned nowhere";
}

TEST_F(FactoryTest, AbilitiesStandInTheirOrder) {
    StatsWith({"Goblinschreck", "Evasion", "RainOfFire", "PhysicalAttack", "FuriousWhirlwind", "ExplodeOnDeath"});
    definition.config->AbilitiesConfig =
        Parameters<IAttackAndSpawnDefinition, IEvasionDefinition, IRainOfFireDefinition, IFuriousWhirlwindDefinition>(
            {AbilityTypes::Goblinschreck, AbilityTypes::Evasion, AbilityTypes::RainOfFire,
             AbilityTypes::FuriousWhirlwind});
    const SimpleRanged& unit = MakeUnit();
    EXPECT_EQ(Types(unit.Abilities), (Kinds{AbilityTypes::FuriousWhirlwind, AbilityTypes::RainOfFire,
                                            AbilityTypes::PhysicalAttack, AbilityTypes::Goblinschreck}));
    EXPECT_EQ(Types(unit.PassiveAbilities), (Kinds{AbilityTypes::ExplodeOnDeath, AbilityTypes::Evasion}));
}

TEST_F(FactoryTest, AnAbilityWithoutParametersIsLeftOut) {
    StatsWith({"PhysicalAttack", "Slam", "UnholyRift", "PiercingPassive"});
    const SimpleRanged& unit = MakeUnit();
    EXPECT_EQ(Types(unit.Abilities), Kinds{AbilityTypes::PhysicalAttack});
    EXPECT_EQ(Types(unit.PassiveAbilities), Kinds{});
}

TEST_F(FactoryTest, ALightningTakesThePlaceOfThePlainAttack) {
    const auto lightning = Make<ILightningAttackDefinition>();
    lightning->Type = AbilityTypes::LightningAttack;
    lightning->IgnitionChance = 0.75;
    const auto common = Make<AbilitiesDefinition>();
    common->AddAbility(lightning);

    UnitStats& stats = StatsWith({"MagicalAttack"});
    EXPECT_EQ(Types(MakeUnit().Abilities), Kinds{AbilityTypes::MagicalAttack});

    stats.SetLightningJumpChance(0.1);
    EXPECT_EQ(Types(MakeUnit().Abilities), Kinds{AbilityTypes::MagicalAttack}) << "nobody says how its lightning works";

    definition.config->AbilitiesConfig = common;
    const SimpleRanged& unit = MakeUnit();
    EXPECT_EQ(Types(unit.Abilities), Kinds{AbilityTypes::LightningAttack});
    const auto ability = unit.FindAbility<LightningAttackAbility>();
    EXPECT_EQ(ability->IgnitionChance, 0.75);
    EXPECT_EQ(ability->BaseDamageType, DamageType::Magical);

    StatsWith({"PhysicalAttack", "LightningAttack"}).SetLightningJumpChance(0.1);  // only the attack's name is given
    EXPECT_EQ(MakeUnit().FindAbility<LightningAttackAbility>()->IgnitionChance, 0.75);
}

TEST_F(FactoryTest, ObjectsExplodeForTheirOwnDamageAndHaveAnAlly) {
    definition.AddBarrel(1, 1);
    IEnvironmentUnitDefinition barrel = definition.environment->Units[0];
    const auto make = [&]() -> EnvironmentUnit& {
        return factory.GetEnvironmentUnit(state.EnvironmentPlayer(), state, {}, barrel, definition.config, {});
    };
    const auto damage = [&] { return make().FindAbility<ExplodeOnDeath>()->Definition->DamageMax; };
    EXPECT_EQ(make().Ally(), &state.EnvironmentPlayer());
    EXPECT_EQ(damage(), barrel.BattleDefinition->DamageMax());

    const auto stats = Make<UnitStats>(*barrel.BattleDefinition);
    stats->SetAbilities(Parameters<IExplodeOnDeathDefinition>({AbilityTypes::ExplodeOnDeath}));
    barrel.BattleDefinition = stats;
    EXPECT_EQ(damage(), stats->DamageMax()) << "its parameters name none";
    const auto explosion = Make<IExplodeOnDeathDefinition>();
    explosion->Type = AbilityTypes::ExplodeOnDeath;
    explosion->DamageMax = 30;
    const auto abilities = Make<AbilitiesDefinition>();
    abilities->AddAbility(explosion);
    stats->SetAbilities(abilities);
    EXPECT_EQ(damage(), 30);

    barrel.AllyIndex = 1;
    EXPECT_EQ(make().Ally(), state.Players()[1]);
    barrel.AllyIndex = 2;
    EXPECT_THROW(make(), GameError);
}

TEST_F(FactoryTest, PiercingShootersGetBothOfTheirShots) {
    definition.config->AbilitiesConfig = Parameters<IPiercingPassiveAbilityDefinition>({AbilityTypes::PiercingPassive});
    StatsWith({"PhysicalAttack", "DualShot", "PiercingPassive"});
    const SimpleRanged& unit = MakeUnit();
    EXPECT_EQ(Types(unit.Abilities), (Kinds{AbilityTypes::PiercingAttackAbility, AbilityTypes::PiercingDualShot}));
    EXPECT_EQ(Types(unit.PassiveAbilities), Kinds{AbilityTypes::PiercingPassive});
}

TEST_F(FactoryTest, AHurtRegimentRemembersItsFullSize) {
    StatsWith({"PhysicalAttack"}).SetStackSize(80);
    const auto context = Make<IMetaGameUnitContext>();
    context->FullStackSize = 120;
    const SimpleRanged& unit = MakeUnit(context);
    EXPECT_EQ(unit.UnitStats()->StackSize(), 80);
    EXPECT_EQ(unit.UnitStats()->FullyRecoveredStackSize(), 120);
    EXPECT_EQ(unit.DamageSystem().UnitsLeft(), 80);
}

TEST_F(FactoryTest, EachTypeOfRegimentFightsInItsClass) {
    StatsWith({"PhysicalAttack"});
    const auto stats = definition.battle->Players[0].Units.back()->BattleDefinition();
    std::string classes;
    using enum UnitTypes;
    for (const UnitTypes type : {Guardian, Warrior, Archer, Cavalry, Mage, Pike, Boss, Environment}) {
        const auto view = Make<IUnitViewDefinition>();
        view->Type = type;
        BaseUnit& unit = factory.GetUnit({}, state, {}, Make<UnitDefinition>(stats, view), definition.config, {});
        classes += Format("{0}: {1}, ", {std::string(NameOf(type)), std::string(NameOf(unit.DamageSystem().Class()))});
    }
    EXPECT_EQ(classes, "Guardian: Guardian, Warrior: Guardian, Archer: Archer, Cavalry: LightCavalry, Mage: Mage, "
                       "Pike: Pike, Boss: Boss, Environment: Environment, ");
}

TEST_F(FactoryTest, TheBattlesRulesLimitTheShareOfACriticalBonus) {
    definition.config->HasFeatureNewCritCalculationEvo1 = true;
    definition.config->CriticalDamageMinimumPercentage = 0.2;
    definition.config->CriticalDamageMaximumPercentage = 0.7;
    UnitStats& stats = StatsWith({"PhysicalAttack"});
    stats.SetStackSize(100);
    stats.SetCriticalHitBonusDamage(10);
    DamageSystem& damage = MakeUnit().DamageSystem();
    EXPECT_EQ(damage.CriticalBonusDamage(), 7) << "the greatest share, with all soldiers";
    damage.SetUnitsLeft(1);
    EXPECT_EQ(damage.CriticalBonusDamage(), 2) << "the least share, with one soldier";
}

TEST_F(FactoryTest, SidesThatNoComputerPlaysWaitForSomebody) {
    const std::pair<PlayerTypes, bool> cases[] = {
        {PlayerTypes::Human, true},         {PlayerTypes::MCTS, true},         {PlayerTypes::Environment, true},
        {PlayerTypes::FastGreedyAI, false}, {PlayerTypes::Replay, false},      {PlayerTypes::Networked, false},
        {PlayerTypes::StupidAI, false},     {PlayerTypes::AntiMagesAI, false},
    };
    for (const auto& [type, isHuman] : cases)
        EXPECT_EQ(factory.GetPlayer(type, *definition.battle, objects).IsHumanPlayer(), isHuman) << NameOf(type);
    for (const PlayerTypes type : {PlayerTypes::Human, PlayerTypes::Replay, PlayerTypes::Networked})
        EXPECT_FALSE(factory.GetPlayer(type, *definition.battle, objects).Play(state)) << NameOf(type);
}

}  // namespace Diza
