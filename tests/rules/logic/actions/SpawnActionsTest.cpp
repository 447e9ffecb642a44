/*
 * Brings a prepared unit onto the board with two kinds of spawn action and checks its side, its
 * summoner, the events and the turn. SpawnUnitAction is given the unit and the tile, while
 * SpawnUnitNearbyAction asks two functions for them. The fixture's ability belongs to the summoner
 * and also sits among the new unit's passive abilities, where it counts how often it is
 * initialised.
 */
#include "rules/logic/actions/SpawnActions.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/UnitEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// An ability that summons a unit. The summoned unit has it too, as a passive ability that must be initialised.
struct Summon final : SingleUseAbility, IPassiveAbility, IInitializeWithState {
    explicit Summon(BaseUnit& owner) : SingleUseAbility(owner) {}
    AbilityTypes Type() const override { return AbilityTypes::None; }
    // The answers are empty because these tests don't cast the ability; they name it as the cause
    // of a spawn and read its counter.
    std::vector<Link<ITargetable>> ValidCastTiles(ITile&, Board&) override { return {}; }
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles&, Board&) override { return {}; }
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return {}; }
    Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile&, Board&) override { return {}; }
    void Initialize(DizaBattleState&) override { ++started; }
    int started = 0;
};

class Spawning : public testing::Test, public SmallBattle {
protected:
    Spawning() { spawned.PassiveAbilities.push_back(summon); }

    SimpleRanged& summoner = Unit(first, 3, 3);
    // Created without side, tile or board, so it joins the battle only through an action.
    SimpleRanged& spawned = SimpleRanged::Create(objects, {}, {}, {}, 2, 10, 1, 1);
    Summon& summon = objects.Make<Summon>(summoner);
};

TEST_F(Spawning, BringsAUnitToItsSide) {
    At(2, 2).SetItem(objects.Make<TileItem>("chest", dispatcher));
    Forget();
    // The item on the tile goes to the summoner, not to the new unit. Applying doesn't end the
    // summoner's turn; that is left to FinishTurn.
    const auto spawn = Make<SpawnUnitAction>(first, spawned, At(2, 2), summon, summoner);
    spawn->Apply(state);
    EXPECT_EQ(Story(), "UnitAddedEvent CollectItemEvent");
    // Summon has several bases, so the cast picks its IAbility part for comparing addresses.
    EXPECT_EQ(Last<UnitAddedEvent>()->Context->Ability, static_cast<IAbility*>(&summon));
    EXPECT_EQ(Last<CollectItemEvent>()->Unit, &summoner);
    EXPECT_EQ(spawned.Owner(), &first);
    EXPECT_EQ(first.GetUnits().back(), &spawned);
    EXPECT_EQ(spawned.Spawner(), &summoner);
    EXPECT_EQ(summon.started, 1);
    EXPECT_FALSE(summoner.TurnFinished());
    spawn->FinishTurn();
    EXPECT_TRUE(summoner.TurnFinished());
    EXPECT_ANY_THROW(spawn->Apply(state));  // the unit is already on the board
}

TEST_F(Spawning, OnlySingleUseAbilitiesAreSummoners) {
    At(2, 2).SetItem(objects.Make<TileItem>("chest", dispatcher));
    // The ability's owner is on the first side, yet the new unit joins the second, which is passed
    // in.
    Make<SpawnUnitAction>(second, spawned, At(2, 2), objects.Make<AttackAbility>(summoner))->Apply(state);
    EXPECT_FALSE(spawned.Spawner());
    EXPECT_TRUE(At(2, 2).Item()) << "nobody has sent it there";
    EXPECT_EQ(spawned.Owner(), &second);
}

TEST_F(Spawning, NearbyNeedsATile) {
    Link<ITile> tile;
    // The tile is captured by reference, so the same action does nothing now and works once a tile
    // is set below.
    const auto spawn = Make<SpawnUnitNearbyAction>(
        first, [&] { return Link<BaseUnit>(spawned); }, [&] { return tile; }, summon);
    const auto nobody = Make<SpawnUnitNearbyAction>(
        first, [] { return Link<BaseUnit>(); }, [&] { return Link<ITile>(At(2, 2)); }, summon);
    Forget();
    spawn->Apply(state);
    nobody->Apply(state);
    EXPECT_EQ(Story(), "");
    EXPECT_THAT(first.GetUnits(), testing::SizeIs(1));

    tile = At(2, 2);
    spawn->Apply(state);
    EXPECT_EQ(spawned.CurrentTile(), &At(2, 2));
    // Unlike SpawnUnitAction, this action doesn't initialise the passive abilities.
    EXPECT_EQ(summon.started, 0);
}

}  // namespace
}  // namespace BattleLogic
