#include "support/game/EveryAbility.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "engine/content/Resources.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/units/BaseUnit.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

/// Adds a mortar for each side, and barrels where the armies meet.
void AddEnvironment(IBattleDefinition& battle, const EveryAbility::Places& places) {
    const auto board = Make<IBoardDefinition>(*battle.Board);
    if (!board->ItemData) board->ItemData.emplace();
    battle.Board = board;
    const auto environment = Make<IEnvironmentDefinition>();
    const auto add = [&](AbilityTypes ability, EnvironmentUnitTypes type, int ally) {
        const auto [x, y] = places.at(environment->Units.size());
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
    add(AbilityTypes::MortarAbility, EnvironmentUnitTypes::Mortar, 0);
    add(AbilityTypes::MortarAbility, EnvironmentUnitTypes::Mortar, 1);
    add(AbilityTypes::ExplodeOnDeath, EnvironmentUnitTypes::Barrel, -1);
    add(AbilityTypes::ExplodeOnDeath, EnvironmentUnitTypes::Barrel, -1);
    battle.Environment = environment;
}

}  // namespace

std::vector<AbilityTypes> EveryAbility::Types(const IAbilitiesDefinition& parameters) {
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
            EXPECT_TRUE(parameters.Contains(type)) << NameOf(type) << " has no parameters";
            types.push_back(type);
        }
    return types;
}

Ptr<IBattleDefinition> EveryAbility::Definition(int32_t seed, Ptr<const IBoardDefinition> board, const Places& places) {
    static constexpr PlayerTypes sides[] = {PlayerTypes::FastGreedyAI, PlayerTypes::AntiMagesAI,
                                            PlayerTypes::DamagePreventionAI, PlayerTypes::AntiRangedAI};
    const auto shipped = engine::Resources::Load<BattleConfigSettings>("Settings/BattleConfigSettings");
    const auto battle = _first.Definition(seed);
    const auto config = Make<IBattleConfig>(*shipped->ComputeBattleConfig(battle->BattleConfig));
    config->HasFeatureNewCritCalculationEvo1 = true;
    battle->BattleConfig = config;
    battle->Players[0].Type = sides[seed % 4];
    battle->Players[1].Type = sides[seed / 4 % 4];

    DetRNG chance(seed), order(seed);  // a new ability changes the order alone
    std::vector<AbilityTypes> types = Types(*config->AbilitiesConfig);
    std::erase_if(types, [&](AbilityTypes type) { return type > last; });
    for (size_t i = types.size(); i > 1; --i) std::swap(types[i - 1], types[order.Next(static_cast<int32_t>(i))]);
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
    if (board) battle->Board = board;
    AddEnvironment(*battle, places);
    return battle;
}

}  // namespace Diza
