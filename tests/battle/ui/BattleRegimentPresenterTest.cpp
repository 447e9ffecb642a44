#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/states/IUnit.h"
#include "rules/logic/units/SimpleRanged.h"
#include "support/game/FirstBattle.h"
#include "support/game/PlacedBattle.h"
#include "support/game/Veteran.h"

namespace Diza {

class RegimentsInBattle : public Veteran {
protected:
    struct UnseenUnit final : IUnit {
        UnseenUnit(BattleRunner& runner, BattleLogic::BaseUnit& unit)
            : unit(dynamic_cast<BattleLogic::SimpleRanged&>(unit)),
              definition(runner.GetUnitDefinition(unit, nullptr)) {}
        BattleLogic::SimpleRanged& Base() const override { return unit; }
        Ptr<const BattleLogic::IUnitDefinition> Definition() const override { return definition; }
        Ptr<const BattleLogic::IEnvironmentUnitDefinition> EnvDefinition() const override { return nullptr; }
        UnitView* View() const override { return nullptr; }
        Ptr<IUnitVisualInfo> VisualInfo() const override { return nullptr; }
        Ptr<IUnitVisualInfo> UncachedVisualInfo() const override { return nullptr; }
        TileView* CurrentTileView() const override { return nullptr; }

        BattleLogic::SimpleRanged& unit;
        Ptr<const BattleLogic::IUnitDefinition> definition;
    };
};

TEST_F(RegimentsInBattle, SoldiersFollowTheBattleAndExperienceStaysWithinItsBar) {
    BattleLogic::FirstBattle first;
    PlacedBattle battle(first.Definition(7), first.Regiments());
    battle.Start();
    std::vector<BattleLogic::BaseUnit*> units;
    for (const auto& unit : battle.runner.AllActiveUnits()) units.push_back(&*unit);
    const auto present = [&](BattleLogic::BaseUnit* unit, const BattleLogic::IMetaGameUnitContext& context) {
        return Make<BattleRegimentPresenter>(Make<UnseenUnit>(battle.runner, *unit), context, nullptr);
    };

    const auto own = present(units.front(), {.XP = 480, .CurrentLevelMaxXP = 450});
    const auto enemy = present(units.back(), {});
    EXPECT_EQ(own->LevelProgress(), 1);
    EXPECT_EQ(own->Stats()->Stats().Item(StatType::XP)->Value(), 450);
    EXPECT_EQ(enemy->LevelProgress(), 0);
    EXPECT_FALSE(enemy->Stats()->Stats().ContainsKey(StatType::XP));
    EXPECT_TRUE(own->Equals(present(units.front(), {})));
    EXPECT_FALSE(own->Equals(enemy));

    const int full = enemy->CurrentStackSize();
    units.back()->TakeDamage(enemy->Stats()->Stats().Item(StatType::Hitpoints)->Value(), nullptr, [] {});
    EXPECT_EQ(enemy->Stats()->Stats().Item(StatType::Stacksize)->Value(), full - 1);
    EXPECT_EQ(enemy->MaxLevelStackSize(), full);
}

}  // namespace Diza
