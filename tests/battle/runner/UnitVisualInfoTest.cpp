#include "battle/runner/UnitVisualInfo.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityModifiers.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/abilities/passives/UnholyRegenerationAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/StatsModifiers.h"
#include "support/rules/SmallBattle.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

/// Hits one unit. The damage depends on the tile from which it is cast.
struct Storm final : SingleUseAbility, IUnitTargetAbility {
    Storm(BaseUnit& owner, BaseUnit& target) : SingleUseAbility(owner), target(target) {}
    BaseUnit& target;
    std::map<const ITile*, int> damage;

    AbilityTypes Type() const override { return AbilityTypes::None; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile&, Board&) override { return {target}; }
    Tiles ZoneOfTerror(ITile& tile, Board&) override { return {tile}; }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles&, Board&) override { return {}; }
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    void Foresee(Forecast& forecast, ITile& from, ITile&, Board&) override {
        if (damage.contains(&from)) forecast.Damage({}, target, 1, damage[&from], DamageType::Physical);
    }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return {}; }
};

class UnitVisualInfoTest : public testing::Test, public SmallBattle {
protected:
    BaseDizaGame& game = objects.Make<KillThemAllDizaGame>(state);
    SimpleRanged& unit = Unit(first, 3, 3, 1, 1);
    SimpleRanged& enemy = Unit(second, 3, 6);
    Storm& storm = objects.Make<Storm>(unit, enemy);
    UnitVisualInfoQuery info{game, unit, {}, false};

    UnitVisualInfoTest() { unit.Abilities = {storm}; }
    UnitVisualInfo Copy() { return {info, game, unit, {}}; }
    template <class List>
    static int Count(List list) {
        int count = 0;
        for ([[maybe_unused]] const auto& item : list) ++count;
        return count;
    }
};

TEST_F(UnitVisualInfoTest, DamageIsMeasuredInStars) {
    unit.DamageSystem().SetUnitsLeft(10);
    StatsOf(unit).SetCriticalHitChance(0.25);
    StatsOf(unit).SetCriticalHitBonusDamage(8);
    EXPECT_EQ(info.AverageDamage(), 52);
    EXPECT_FLOAT_EQ(info.GetDamageMeter(100), 0.6f);
}

TEST_F(UnitVisualInfoTest, TheDeadReachNothing) {
    EXPECT_EQ(Count(info.AttackableTargets()), 7);
    const UnitVisualInfo before = Copy();
    unit.DamageSystem().SetUnitsLeft(-3);
    unit.PassiveAbilities = {objects.Make<TreeHealAbility>(state, unit, 0.1)};
    EXPECT_EQ(info.StackSize(), 0);
    EXPECT_THAT(info.MovementTiles(), testing::IsEmpty());
    EXPECT_EQ(Count(info.AttackableTargets()), 0);
    EXPECT_THAT(info.ActiveAbilities(), testing::IsEmpty());
    EXPECT_THAT(info.AllAbilities(), testing::IsEmpty());
    EXPECT_THAT(info.PassiveAbilities(), testing::SizeIs(1));
    // A copy of the information still refers to the living unit.
    EXPECT_EQ(before.StackSize(), 5);
    EXPECT_THAT(before.ActiveAbilities(), testing::SizeIs(1));
    EXPECT_EQ(Count(before.AttackableTargets()), 0);
}

TEST_F(UnitVisualInfoTest, AHealIsForeseenOnlyForTheHurt) {
    const auto definition = Make<IUnholyRegenerationDefinition>();
    definition->RegenPercentage = 0.5;
    auto& healer = Unit(second, 0, 0);
    healer.PassiveAbilities = {objects.Make<UnholyRegenerationAbility>(healer, definition, state)};
    state.StartBattle();
    storm.damage[&At(3, 3)] = 9;
    const auto foreseen = [&] { return Forecast::OfCast(storm, At(3, 3), *enemy.CurrentTile(), board); };
    EXPECT_FALSE(foreseen().Has(healer));
    healer.TakeDamage(20, unit, {});
    EXPECT_TRUE(foreseen().At(healer).IsHeal);
}

TEST_F(UnitVisualInfoTest, BuffsTellOfTheGroundAndTheNeighbours) {
    using enum BuffTypes;
    using List = std::vector<BuffTypes>;
    EXPECT_EQ(info.Buffs(), List());
    At(3, 3).AddTerrainEffect(board, objects.Make<MagicalAuraEffect>(enemy, 0.2));
    EXPECT_EQ(info.Buffs(), List()) << "it protects the other side";
    Ground(3, 3).TileType = TileType::Forest;
    for (int i = 0; i < 2; ++i) {
        auto& fire = objects.Make<FireEffect>(At(3, 3), state, Make<DamageSystem>(unit.DamageSystem()), second, 0.1);
        At(3, 3).AddTerrainEffect(board, fire);
    }
    EXPECT_EQ(info.Buffs(), (List{Fire, Fire, Forest}));
    EXPECT_TRUE(info.IsHindered());
    EXPECT_GT(info.GetSelfDamagePrediction(At(3, 3)).Max, 0);
    EXPECT_EQ(info.GetSelfDamagePrediction(At(3, 4)).Max, 0);

    auto& tree = Unit(first, 3, 4);
    tree.PassiveAbilities = {objects.Make<TreeHealAbility>(state, tree, 0.1)};
    EXPECT_EQ(info.Buffs(), (List{Fire, Fire, Forest, Village}));

    const auto slow = Make<MovementOverrideDebuff>("slow", 1);
    unit.AddModifier(slow);
    EXPECT_EQ(info.Buffs()[3], Crippled);
    slow->SetNewMovement(0);
    EXPECT_EQ(info.Buffs()[3], Lock);
    slow->SetNewMovement(2);
    EXPECT_EQ(info.Buffs()[3], Village);
    const auto wound = Make<AddMovementDamageBuffAction>(enemy, unit, state, 1, 1, false);
    wound->Apply(state);
    EXPECT_EQ(info.Buffs()[3], Impale);
    wound->RemoveSelf();
    EXPECT_EQ(info.Buffs()[3], Village);
    unit.RemoveFromBoard(board);
    EXPECT_EQ(info.Buffs(), List());
}

TEST_F(UnitVisualInfoTest, TheUnitKnowsWhomItCountersAndWhatItControls) {
    unit.DamageSystem().SetClass(UnitClass::Pike);
    auto& rider = Unit(second, 0, 0);
    rider.DamageSystem().SetClass(UnitClass::LightCavalry);
    auto& friendly = Unit(first, 3, 4);
    friendly.DamageSystem().SetClass(UnitClass::LightCavalry);
    EXPECT_EQ(info.DecimateUnits(), std::vector<Link<BaseUnit>>{rider});

    At(3, 2).AddTerrainEffect(board, objects.Make<BattleFieldControlEffect>(unit));
    EXPECT_EQ(info.BattlefieldControlTiles(), Tiles()) << "its neighbour controls that tile";
    const auto stats = Make<UnitStats>();
    stats->SetAbilities(Make<AbilitiesDefinition>(std::vector<std::string>{"BattlefieldControl"}));
    EXPECT_EQ(UnitVisualInfoQuery(game, unit, stats, false).BattlefieldControlTiles(), (Tiles{At(3, 2), At(3, 3)}));

    unit.AddDamageBonus(Make<ProtectedFlanksDamageModifier>(0.1f, unit, board));
    EXPECT_EQ(info.Buffs(), std::vector{BuffTypes::ProtectedFlanks});
    friendly.RemoveUnit();
    EXPECT_EQ(info.Buffs(), std::vector<BuffTypes>()) << "nobody is at its side";
}

TEST_F(UnitVisualInfoTest, PredictionsPreferThePlaceWhereTheUnitStands) {
    storm.damage = {{&At(3, 4), 30}, {&At(3, 2), 20}};
    const auto most = [&](const IUnitVisualInfo& from) {
        return from.GetCombinedDamagePredictionTargets(storm, {}).At(enemy).Max;
    };
    EXPECT_EQ(most(info), 20);
    storm.damage[&At(3, 3)] = 40;
    EXPECT_EQ(most(info), 40);
    storm.Use();
    EXPECT_THAT(info.AllAbilities(), testing::SizeIs(1));
    EXPECT_THAT(info.ActiveAbilities(), testing::IsEmpty());
    EXPECT_TRUE(info.GetDamagePredictionTargets({}, At(3, 3), {}).IsEmpty());
}

TEST_F(UnitVisualInfoTest, ACopyKnowsWhereItsUnitIsNow) {
    const UnitVisualInfo copy = Copy();
    unit.Move(At(0, 0), MoveFlags::Teleport | MoveFlags::NotCountAsMoved);
    const Tiles zone = copy.ZoneOfTerror();
    EXPECT_EQ(zone, info.ZoneOfTerror());
    EXPECT_EQ(zone.back(), &At(0, 0));
    EXPECT_EQ(copy.MovementTiles(), info.MovementTiles());
}

}  // namespace
}  // namespace Diza
