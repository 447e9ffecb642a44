#include "battle/abilities/AbilitiesManager.h"
#include "battle/abilities/AbilityAction.h"
#include "battle/definitions/AbilitiesDefinition.h"
#include "battle/definitions/UnitDefinition.h"
#include "battle/definitions/UnitStats.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "engine/content/Resources.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include "support/battle/FirstBattle.h"
#include "support/game/PlacedBattle.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace Diza {
namespace {

using namespace BattleLogic;

/// Battles on the first battle's board in which the twelve regiments share all abilities that there are.
class EveryAbilityTest : public testing::Test {
protected:
    FirstBattle first;

    const bool areClassesListed = (ListClasses(), true);
    SteppedEngine engine;
    Ref<BattleConfigSettings> shipped = engine::Resources::Load<BattleConfigSettings>("Settings/BattleConfigSettings");

    /// What any regiment can have; the others come with statistics, with PiercingPassive or from the environment.
    static std::vector<AbilityTypes> Shared(const IAbilitiesDefinition& parameters) {
        std::vector<AbilityTypes> types;
        for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes()) switch (type) {
            case AbilityTypes::PhysicalAttack:
            case AbilityTypes::MagicalAttack:
            case AbilityTypes::LightningAttack:
            case AbilityTypes::MortarAbility:
            case AbilityTypes::PiercingAttackAbility:
            case AbilityTypes::PiercingDualShot:
            case AbilityTypes::Scarab:
            case AbilityTypes::None:
                break;
            default:
                EXPECT_TRUE(AbilitiesManager::GetAbilityType(type)) << NameOf(type) << " has no class";
                EXPECT_TRUE(parameters.Contains(type)) << NameOf(type) << " has no parameters";
                types.push_back(type);
            }
        return types;
    }

    Ptr<IBattleDefinition> Definition(int32_t seed) {
        static constexpr PlayerTypes sides[] = {PlayerTypes::FastGreedyAI, PlayerTypes::AntiMagesAI,
                                                PlayerTypes::DamagePreventionAI, PlayerTypes::AntiRangedAI};
        const auto battle = first.Definition(seed);
        const auto config = shipped->ComputeBattleConfig(battle->BattleConfig);
        battle->BattleConfig = config;
        battle->Players[0].Type = sides[seed % 4];
        battle->Players[1].Type = sides[seed / 4 % 4];

        DetRNG chance(seed);
        std::vector<AbilityTypes> types = Shared(*config->AbilitiesConfig);
        for (size_t i = types.size(); i > 1; --i) std::swap(types[i - 1], types[chance.Next(static_cast<int32_t>(i))]);
        auto deal = [&, next = size_t(0)](const IUnitStats& from) mutable {
            const auto stats = Make<UnitStats>(from);
            const auto abilities = Make<AbilitiesDefinition>();
            const bool isMagical = from.Abilities()->Contains(AbilityTypes::MagicalAttack);
            abilities->SetAbility(
                Make<AbilityDefinition>(isMagical ? AbilityTypes::MagicalAttack : AbilityTypes::PhysicalAttack));
            for (int i = 0; i < 5; ++i) abilities->SetAbility(Make<AbilityDefinition>(types[next++ % types.size()]));
            stats->SetAbilities(abilities);
            if (chance.Next(6) == 0) {
                stats->SetLightningJumpChance(0.4);
                stats->SetLightningHitBonusDamageMin(3);
                stats->SetLightningHitBonusDamageMax(9);
            }
            return stats;
        };
        for (IPlayerDefinition& player : battle->Players)
            for (Ptr<const IUnitDefinition>& unit : player.Units) {
                const auto context = Make<IMetaGameUnitContext>();
                context->StarLevel = chance.Next(4);
                context->RegimentScore = 20 + chance.Next(50);
                context->FullStackSize = unit->BattleDefinition()->StackSize() + chance.Next(5);
                unit = Make<UnitDefinition>(deal(*unit->BattleDefinition()), unit->ViewDefinition(), context);
            }
        AddEnvironment(*battle);
        return battle;
    }

    /// A mortar for each side, and barrels where they meet.
    static void AddEnvironment(IBattleDefinition& battle) {
        const auto board = Make<IBoardDefinition>(*battle.Board);
        board->ItemData.emplace();
        battle.Board = board;
        const auto environment = Make<IEnvironmentDefinition>();
        const auto add = [&](AbilityTypes ability, EnvironmentUnitTypes type, int ally, int x, int y) {
            const auto stats = Make<UnitStats>();
            stats->SetStackSize(1);
            stats->SetHP(30);
            stats->SetAttack(10);
            stats->SetDefense(10);
            stats->SetResist(10);
            stats->SetDamageMin(20);
            stats->SetDamageMax(40);
            stats->SetRange(6);
            stats->SetAbilities(Make<AbilitiesDefinition>(std::vector{std::string(NameOf(ability))}));
            environment->Units.push_back({stats, {type, "", ""}, ally, x, y});
        };
        add(AbilityTypes::MortarAbility, EnvironmentUnitTypes::Mortar, 0, 2, 4);
        add(AbilityTypes::MortarAbility, EnvironmentUnitTypes::Mortar, 1, 10, 4);
        add(AbilityTypes::ExplodeOnDeath, EnvironmentUnitTypes::Barrel, -1, 5, 6);
        add(AbilityTypes::ExplodeOnDeath, EnvironmentUnitTypes::Barrel, -1, 7, 2);
        battle.Environment = environment;
    }
};

/// Default attacks are no casts, and computer players rate a double shot that pierces like the single one before it.
bool IsCast(AbilityTypes type) {
    switch (type) {
    case AbilityTypes::PhysicalAttack:
    case AbilityTypes::MagicalAttack:
    case AbilityTypes::LightningAttack:
    case AbilityTypes::PiercingAttackAbility:
    case AbilityTypes::PiercingDualShot:
        return false;
    default:
        return AbilitiesManager::GetAbilityType(type) && AbilitiesManager::IsActiveAbility(type);
    }
}

/// Those that the action casts are missing no more.
void TickOff(const Ptr<PlayerAction>& action, std::set<AbilityTypes>& missing) {
    if (const auto cast = action.As<AbilityAction>()) missing.erase(cast->Ability->Type());
    if (const auto sequence = action.As<SequenceAction>())
        for (const Ptr<TileObjectAction>& step : sequence->Actions) TickOff(step, missing);
}

/// BATTLES="200 1000" plays 1000 battles from seed 200 on and says which one it has begun. Beetles surprise, so a seed
/// may need a few attempts to show its fault again.
TEST_F(EveryAbilityTest, BattlesWithAllAbilitiesPlayToTheirEnd) {
    int from = 0, count = 24;
    const char* wanted = std::getenv("BATTLES");
    if (wanted) std::sscanf(wanted, "%d %d", &from, &count);
    std::set<AbilityTypes> missing;
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes())
        if (IsCast(type)) missing.insert(type);
    // Beetles become what they like, so the same seed can give another battle: what is rare may need some more of them.
    for (int seed = from; seed < from + count || (!missing.empty() && seed < from + 5 * count); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        if (wanted) std::printf("seed %d\n", seed), std::fflush(stdout);
        try {
            PlacedBattle battle(Definition(seed), first.Regiments());
            battle.Start();
            while (!battle.runner.IsOver() && battle.runner.CurrentState().CurrentTurn() < 200) {
                for (const Ptr<PlayerAction>& action : battle.runner.ExecutePlayerActionStep())
                    TickOff(action, missing);
                battle.runner.ChangeTurnIfNeeded();
            }
            EXPECT_TRUE(battle.runner.IsOver()) << "goes on and on";
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
    for (const AbilityTypes type : missing) ADD_FAILURE() << NameOf(type) << " was never cast";
}

}  // namespace
}  // namespace Diza
