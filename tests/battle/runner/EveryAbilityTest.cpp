#include "support/game/EveryAbility.h"
#include "battle/abilities/AbilitiesManager.h"
#include "battle/abilities/AbilityAction.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include "support/game/PlacedBattle.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace Diza {
namespace {

using namespace BattleLogic;

class EveryAbilityTest : public testing::Test {
protected:
    const bool areClassesListed = (ListClasses(), true);
    SteppedEngine engine;
    EveryAbility battles;
};

/// Default attacks don't count as casts. Computer players give PiercingDualShot the same rating as the single shot,
/// which comes first, so it may never be chosen.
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

/// Removes the abilities that the action casts from the missing ones.
void TickOff(const Ptr<PlayerAction>& action, std::set<AbilityTypes>& missing) {
    if (const auto cast = action.As<AbilityAction>()) missing.erase(cast->Ability->Type());
    if (const auto sequence = action.As<SequenceAction>())
        for (const Ptr<TileObjectAction>& step : sequence->Actions) TickOff(step, missing);
}

/// BATTLES="200 1000" plays 1000 battles, beginning with seed 200, and prints each seed. Beetles are random, so it may
/// take several attempts to reproduce an error.
TEST_F(EveryAbilityTest, BattlesWithAllAbilitiesPlayToTheirEnd) {
    int from = 0, count = 24;
    const char* wanted = std::getenv("BATTLES");
    if (wanted) std::sscanf(wanted, "%d %d", &from, &count);
    std::set<AbilityTypes> missing;
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes())
        if (IsCast(type)) missing.insert(type);
    // Beetles transform at random, so the same seed can lead to different battles. Rare abilities may need additional
    // ones.
    for (int seed = from; seed < from + count || (!missing.empty() && seed < from + 5 * count); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        if (wanted) std::printf("seed %d\n", seed), std::fflush(stdout);
        try {
            PlacedBattle battle(battles.Definition(seed), battles.Regiments());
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
