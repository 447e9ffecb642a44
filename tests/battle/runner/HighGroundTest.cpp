#include "rules/abilities/Ability.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/game/PlacedBattle.h"
#include "support/game/SmallDefinition.h"
#include "support/rules/RaisedRegiments.h"
#include <gmock/gmock.h>

namespace Diza {
namespace {

using namespace BattleLogic;

constexpr ITileDefinition Plain{};
constexpr ITileDefinition Hill{.Height = 1};
constexpr ITileDefinition Cliff{.Height = 2};
constexpr ITileDefinition OpenTower{.Type = TileTypes::Tower, .Rotation = TileRotation::Top};  // open towards the enemy
constexpr ITileDefinition ShutTower{.Type = TileTypes::Tower, .Rotation = TileRotation::Bottom};
constexpr int OutOfReach = 0;

Ptr<AbilitiesDefinition> Parameters() {
    const auto abilities = Make<AbilitiesDefinition>();
    const auto add = [&]<class Definition>(AbilityTypes type, Ptr<Definition> definition) {
        definition->Type = type;
        abilities->AddAbility(definition);
        return definition;
    };
    add(AbilityTypes::FuriousWhirlwind, Make<IFuriousWhirlwindDefinition>())->DamageMultiplier = 1;
    add(AbilityTypes::ReturnToDust, Make<IReturnToDustDefinition>())->DamagePercentage = 1;
    add(AbilityTypes::CripplingShot, Make<ICripplingShotDefinition>())->BaseDamageMultiplier = 1;
    return abilities;
}

/// A regiment deals 20 damage on level ground, and 30 from higher ground.
TEST(HighGround, DecidesReachPreviewAndDamage) {
    struct Case {
        const char* ability;
        ITileDefinition ground;
        int range, distance, damage;
    };
    const Case cases[] = {
        {"PhysicalAttack", Plain, 2, 2, 20},
        {"PhysicalAttack", Plain, 2, 3, OutOfReach},
        {"PhysicalAttack", ShutTower, 2, 3, 30},
        {"PhysicalAttack", ShutTower, 2, 4, OutOfReach},
        {"PhysicalAttack", OpenTower, 1, 1, 30},
        {"PhysicalAttack", OpenTower, 1, 2, OutOfReach},
        {"PhysicalAttack", ShutTower, 1, 1, OutOfReach},
        {"PhysicalAttack", Hill, 1, 1, 30},
        {"PhysicalAttack", Cliff, 1, 1, OutOfReach},
        {"PhysicalAttack", Cliff, 2, 1, 30},
        {"FuriousWhirlwind", Hill, 1, 1, 30},
        {"FuriousWhirlwind", Cliff, 1, 1, OutOfReach},
        {"ReturnToDust", Plain, 2, 3, OutOfReach},
        {"ReturnToDust", ShutTower, 2, 3, 20},  // raw damage, without a bonus
        {"CripplingShot", Hill, 2, 2, 30},
        {"CripplingShot", ShutTower, 2, 3, OutOfReach},  // its range isn't increased by the tower
    };
    for (const Case& row : cases) {
        SCOPED_TRACE("row " + std::to_string(&row - cases));
        SmallDefinition definition;
        definition.config->TileHighGroundBonus = 0.5;
        definition.config->AbilitiesConfig = Parameters();
        definition.Tile(2, 0) = row.ground;
        UnitStats& stats = definition.Add(0, 2, 0);
        stats.SetRange(row.range);
        stats.SetAbilities(Make<AbilitiesDefinition>(std::vector<std::string>{row.ability}));
        definition.Add(1, 2, row.distance);
        RaisedRegiments regiments;
        PlacedBattle battle(definition.battle, regiments);
        battle.Start();

        BattleRunner& runner = battle.runner;
        BaseUnit& enemy = *runner.GetUnit(2, row.distance);
        BaseUnit& unit = *runner.GetUnit(2, 0);
        ASSERT_THAT(unit.Abilities, testing::SizeIs(1)) << unit.ToString() << " needs its " << row.ability;
        IActiveAbility& ability = *unit.Abilities[0];
        const auto previews = ability.AllMinDamagePredictionsOn(*runner.GetTile(2, 0), runner.GetBoard(), {});
        EXPECT_EQ(previews.Has(enemy) ? previews.At(enemy).Min : OutOfReach, row.damage);
        if (row.damage == OutOfReach) continue;
        runner.GetAbilityActions(unit, *enemy.CurrentTile(), ability)->Apply(runner.CurrentState());
        EXPECT_EQ(50 - enemy.HP(), row.damage);
    }
}

}  // namespace
}  // namespace Diza
