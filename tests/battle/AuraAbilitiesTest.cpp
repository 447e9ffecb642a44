#include "battle/abilities/SandStormAbility.h"
#include "battle/events/PassiveAuraEvent.h"
#include "battle/events/SequenceEvent.h"
#include "support/battle/SmallBattle.h"

namespace BattleLogic {
namespace {

Ptr<const ISandStormDefinition> StormTo(float share) {
    auto definition = Make<ISandStormDefinition>();
    definition->DamageReductionPercentage = share;
    return definition;
}

class SandStorm : public testing::Test, public SmallBattle {
protected:
    SandStormAbility& Start() {
        auto& storm = objects.Make<SandStormAbility>(owner, StormTo(0.5f), state);
        state.StartBattle();
        return storm;
    }
    int CoveredTiles() const {
        int covered = 0;
        for (const Link<ITile> tile : board.Tiles()) covered += static_cast<int>(tile->TerrainEffects(board).size());
        return covered;
    }
    SimpleRanged& owner = SteadyUnit(first, 3, 3);
};

TEST_F(SandStorm, FollowsItsSideAndEndsWithItsUnit) {
    auto& near = SteadyUnit(first, 3, 4);
    auto& far = SteadyUnit(first, 0, 0);
    SteadyUnit(second, 3, 2);
    Forget();
    Start();
    EXPECT_EQ(Story(), "PassiveAuraEvent PassiveAuraEvent") << "the ally and the unit itself, not the enemy";
    EXPECT_EQ(CoveredTiles(), 7);
    std::string story;
    for (const auto& event : events) {
        const auto aura = event.As<PassiveAuraEvent>();
        aura->EndAction = [&, target = aura->Target] { story += target == &near ? "near " : "owner "; };
    }

    near.Move(At(3, 6), MoveFlags::Normal);
    EXPECT_EQ(story, "near ");
    Forget();
    far.Move(At(3, 4), MoveFlags::Normal);
    EXPECT_EQ(Story(), "UnitMovedEvent PassiveAuraEvent");
    auto& joined = SteadyUnit(first, 4, 4);
    Forget();
    owner.Move(At(4, 3), MoveFlags::Normal);
    EXPECT_EQ(Last<PassiveAuraEvent>()->Target, &joined) << "covered with the first move after it came";
    EXPECT_EQ(CoveredTiles(), 7);
    EXPECT_EQ(At(2, 3).TerrainEffects(board).size(), 0u);

    owner.RemoveUnit();
    EXPECT_EQ(story, "near owner ");
    EXPECT_TRUE(Last<PassiveAuraEvent>()->HasEnded);
    EXPECT_EQ(CoveredTiles(), 0);
    joined.Move(At(5, 5), MoveFlags::Normal);
    EXPECT_EQ(CoveredTiles(), 0);
}

struct Trap {
    BaseUnit& victim;
    void Spring() { victim.RemoveUnit(); }
};

TEST_F(SandStorm, StaysAwayWhenAMoveHasEndedItsUnit) {
    auto& ally = SteadyUnit(first, 3, 4);
    Trap trap{owner};
    ally.OnAfterMoveEventHandler.AddAction(&trap, &Trap::Spring);
    Start();
    ally.Move(At(3, 5), MoveFlags::Normal);
    EXPECT_EQ(CoveredTiles(), 0);
}

TEST_F(SandStorm, NeverStartsForAUnitThatIsNotThere) {
    owner.RemoveUnit();
    Start();
    EXPECT_EQ(CoveredTiles(), 0);
}

TEST_F(SandStorm, WeakensShotsButNoBlows) {
    auto& ally = SteadyUnit(first, 3, 4);
    auto& beside = SteadyUnit(second, 3, 5);
    auto& archer = SteadyUnit(second, 3, 6, 3);
    const int blow = beside.DamagePrediction(ally).Max;
    const int shot = archer.DamagePrediction(ally).Max;
    const int shotAtEnemy = archer.DamagePrediction(beside).Max;
    auto& storm = Start();
    EXPECT_EQ(beside.DamagePrediction(ally).Max, blow);
    EXPECT_EQ(archer.DamagePrediction(ally).Max, shot / 2);
    EXPECT_EQ(archer.DamagePrediction(beside).Max, shotAtEnemy);
    const auto aura = Last<PassiveAuraEvent>();
    EXPECT_FALSE(aura->AttackerChecker(beside, ally));
    EXPECT_TRUE(aura->AttackerChecker(archer, ally));
    EXPECT_EQ(storm.GetLocalizedDescription(), "SandStorm_description");
    EXPECT_EQ(SandStormExtensions::LocalizedDescription(*StormTo(0.625f), "to {0}%"), "to 62%");
}

}  // namespace
}  // namespace BattleLogic
