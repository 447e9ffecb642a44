#include "rules/logic/PlayingRules.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

/// The result of a rule: a dot for each step of its calculation, and its decision.
struct Told {
    std::string Steps;
    Ptr<PlayerAction> Decision;
};

class PlayingRules : public testing::Test, public SmallBattle {
protected:
    Told Ask(IPlayingRule& rule, Candidates actions) {
        Told told;
        for (const Ptr<PlayerAction>& action : rule.PlayStep(Make<const Candidates>(std::move(actions)), state)) {
            EXPECT_FALSE(told.Decision) << "something follows the decision";
            told.Steps += action ? "!" : ".";
            told.Decision = action;
        }
        return told;
    }
    Candidates ActionsOf(SimpleRanged& unit) {
        Candidates actions;
        for (const Ptr<TileObjectAction>& action : unit.Actions(board)) actions.push_back(action);
        return actions;
    }
    static Link<ITile> Destination(const Told& told) {
        const auto move = told.Decision.As<MoveAction>();
        return move ? move->To : Link<ITile>();
    }
    ITile& Village(int x, int y) {
        auto& tile = objects.Make<VillageTile>(board.Positions(), x, y, TileType::Village, 0, 0, state, 0.2, 0);
        board.Positions().Set(x, y, tile);
        return tile;
    }
    void Hurt(BaseUnit& unit, int soldiersLeft = 3) { unit.DamageSystem().SetUnitsLeft(soldiersLeft); }
};

/// Rates actions by their index in a list.
class ListedFitness final : public FitnessSelectionRule {
public:
    explicit ListedFitness(std::vector<std::optional<float>> ratings) : _ratings(std::move(ratings)) {}
    std::optional<float> Fitness(TileObjectAction&, DizaBattleState&) override { return _ratings.at(Asked++); }

    size_t Asked = 0;

private:
    std::vector<std::optional<float>> _ratings;
};

TEST_F(PlayingRules, SelectionTakesTheFirstOfTheBestAboveMinusOne) {
    auto& unit = Unit(first, 3, 3);
    const Candidates actions{Make<YieldAction>(unit), Make<YieldAction>(unit), Make<YieldAction>(unit)};
    const struct {
        std::vector<std::optional<float>> ratings;
        int chosen;
    } cases[] = {{{5, 7, 7}, 1}, {{{}, -0.5, -3}, 1}, {{-1, -2, {}}, -1}, {{0, {}, 0}, 0}};
    for (const auto& [ratings, chosen] : cases) {
        ListedFitness rule(ratings);
        const Told told = Ask(rule, actions);
        EXPECT_EQ(told.Decision, chosen < 0 ? Ptr<TileObjectAction>() : actions[chosen]);
        EXPECT_EQ(told.Steps, chosen < 0 ? "...." : "...!");
    }
}

TEST_F(PlayingRules, AChainAsksTheNextRuleOnlyWhenTheFirstPasses) {
    auto& unit = Unit(first, 3, 3);
    const Candidates actions{Make<YieldAction>(unit), Make<YieldAction>(unit)};
    const auto passes = Make<ListedFitness>(std::vector<std::optional<float>>{{}, {}});
    const auto decides = Make<ListedFitness>(std::vector<std::optional<float>>{1, 2});
    const auto never = Make<ListedFitness>(std::vector<std::optional<float>>{9, 9});
    const auto chain = PlayingRuleExtensions::OrElse(passes, PlayingRuleExtensions::OrElse(decides, never));

    // Each step does only one thing.
    auto steps = chain->PlayStep(Make<const Candidates>(actions), state);
    for (size_t step = 0; step < 3; ++step) {
        EXPECT_FALSE(*steps.Next());
        EXPECT_EQ(passes->Asked, step);
    }
    passes->Asked = 0;
    const Told told = Ask(*chain, actions);
    EXPECT_EQ(told.Steps, "......!");
    EXPECT_EQ(told.Decision, actions[1]);
    EXPECT_EQ(never->Asked, 0u);
}

/// An ability with a rating or without one.
class RatedAbility final : public SingleUseAbility, public IFitnessProvider {
public:
    RatedAbility(BaseUnit& owner, std::optional<float> rating) : SingleUseAbility(owner), _rating(rating) {}
    AbilityTypes Type() const override { return AbilityTypes::None; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board&) override { return {&tile}; }
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& to, Board&) override { return Cast(*to.at(0), {}); }
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return {}; }
    std::optional<float> ComputeFitness(AbilityAction&, ITile& castedFrom, DizaBattleState&) override {
        From = &castedFrom;
        return _rating;
    }

    Link<ITile> From;

private:
    std::optional<float> _rating;
};

TEST_F(PlayingRules, AbilitiesAreChosenByTheirOwnRating) {
    auto& unit = SteadyUnit(first, 3, 3);
    auto& target = SteadyUnit(second, 3, 4);
    auto& weak = objects.Make<RatedAbility>(unit, 12);
    auto& good = objects.Make<RatedAbility>(unit, 250);
    auto& unrated = objects.Make<RatedAbility>(unit, std::nullopt);
    const auto cast = [&](RatedAbility& ability) { return ability.BuildActionTo(At(3, 3), {At(3, 3)}, board); };
    const auto move = Make<MoveAction>(unit, At(2, 3), MoveFlags::Normal);
    const auto movedCast = SequenceAction::MoveAndAbility(move, cast(weak));
    const auto attack = Make<AttackAction>(unit, target);

    AbilitiesRule rule;
    EXPECT_FALSE(Ask(rule, {attack, move, cast(unrated)}).Decision);
    EXPECT_EQ(Ask(rule, {attack, movedCast, cast(weak)}).Decision, movedCast);
    EXPECT_EQ(weak.From, &At(3, 3));

    // 20 damage counts as 200 in the same comparison.
    AbilitiesWithDefaultAttackRule both;
    EXPECT_EQ(Ask(both, {attack, movedCast}).Decision, attack);
    const auto better = cast(good);
    EXPECT_EQ(Ask(both, {attack, better}).Decision, better);

    const auto strange = Make<SequenceAction>(SequenceAction::List{attack, move});
    EXPECT_THROW(Ask(rule, {strange}), DizaGameModelException);
    EXPECT_THROW(Ask(both, {strange}), DizaGameModelException);
}

TEST_F(PlayingRules, AttacksAreBetterFromBetterGround) {
    Ground(2, 3).TileType = TileType::Forest;
    Ground(2, 3).Height = 1;
    auto& unit = SteadyUnit(first, 2, 2);
    auto& target = SteadyUnit(second, 3, 3);
    AttackRules rule;
    const auto attack = Make<AttackAction>(unit, target);
    const auto plain = SequenceAction::MoveAndAttack(Make<MoveAction>(unit, At(3, 2), MoveFlags::Normal), attack);
    const auto forest = SequenceAction::MoveAndAttack(Make<MoveAction>(unit, At(2, 3), MoveFlags::Normal), attack);
    EXPECT_EQ(*rule.Fitness(*forest, state), DamageMaximizer::Instance()->Apply(*attack, At(2, 3), state) + 11);
    EXPECT_EQ(*rule.Fitness(*plain, state), 200);
    EXPECT_EQ(Ask(rule, {plain, forest}).Decision, forest);
    EXPECT_EQ(Ask(rule, {Make<YieldAction>(unit)}).Steps, ".");
}

TEST_F(PlayingRules, HealersStandNextToTheHurt) {
    auto& healer = Unit(first, 3, 0);
    auto& mage = Unit(first, 1, 3);
    auto& pike = Unit(first, 5, 3);
    auto& enemy = Unit(second, 3, 6);
    mage.DamageSystem().SetClass(UnitClass::Mage);
    HealingRules rule(first);

    // Nobody is hurt, so it goes as far away from the enemy as possible.
    Told told = Ask(rule, ActionsOf(healer));
    EXPECT_EQ(Destination(told), &At(0, 0));
    At(0, 0).SetItem(objects.Make<TileItem>("chest", dispatcher));
    EXPECT_NE(Destination(Ask(rule, ActionsOf(healer))), &At(0, 0)) << "the chest is the player's";
    EXPECT_FALSE(Ask(rule, {Make<MoveAction>(healer, At(3, 1), MoveFlags::Normal)}).Decision);

    Hurt(pike);
    EXPECT_THAT(HealAttackRules::HealableFriendliesAround(healer, *pike.CurrentTile()->South(), state),
                testing::SizeIs(1));
    told = Ask(rule, ActionsOf(healer));
    EXPECT_TRUE(HealAttackRules::HasHealableFriendlyAround(healer, Destination(told), state));

    // Mages are healed first.
    Hurt(mage);
    told = Ask(rule, ActionsOf(healer));
    const auto neighbors = Destination(told)->Neighbors();
    EXPECT_TRUE(std::count(neighbors.begin(), neighbors.end(), mage.CurrentTile()));

    EXPECT_FALSE(HealAttackRules::IsHealableFriendly(first, enemy));
    EXPECT_FALSE(HealAttackRules::HasHealableFriendlyAround({}, At(1, 2), state));
}

TEST_F(PlayingRules, HealersAttackFromBesideTheHurt) {
    auto& healer = Unit(first, 3, 2);
    auto& friendly = Unit(first, 1, 3);
    Unit(second, 3, 4);
    HealAttackRules rule;
    EXPECT_FALSE(Ask(rule, ActionsOf(healer)).Decision);
    Hurt(friendly);
    const auto attack = Ask(rule, ActionsOf(healer)).Decision.As<SequenceAction>();
    ASSERT_TRUE(attack);
    EXPECT_TRUE(HealAttackRules::HasHealableFriendlyAround(healer, attack->Actions[0].As<MoveAction>()->To, state));
}

TEST_F(PlayingRules, TheHurtRetreatToASafeVillage) {
    ITile& near = Village(1, 3);
    ITile& safe = Village(1, 0);
    auto& archer = SteadyUnit(first, 2, 1);
    auto& enemy = SteadyUnit(second, 2, 4, 3);
    archer.DamageSystem().SetClass(UnitClass::Archer);
    RetreatRules rule(first);
    const auto retreat = [&] {
        Candidates moves;
        for (const Ptr<MoveAction>& move : archer.Moves(board)) moves.push_back(move);
        return Ask(rule, moves);
    };
    EXPECT_EQ(retreat().Steps, "") << "not hurt";
    Hurt(archer);
    EXPECT_EQ(retreat().Steps, "") << "would survive";
    Hurt(archer, 1);
    EXPECT_EQ(Destination(retreat()), &safe);
    EXPECT_EQ(retreat().Steps, "!");

    archer.DamageSystem().SetClass(UnitClass::Guardian);
    EXPECT_EQ(retreat().Steps, "") << "guardians stay";
    archer.DamageSystem().SetClass(UnitClass::Archer);

    // A village from which the unit can attack isn't used for fleeing.
    const auto attack = SequenceAction::MoveAndAttack(Make<MoveAction>(archer, safe, MoveFlags::Normal),
                                                      Make<AttackAction>(archer, enemy));
    EXPECT_FALSE(Ask(rule, {Make<MoveAction>(archer, near, MoveFlags::Normal),
                            Make<MoveAction>(archer, safe, MoveFlags::Normal), attack})
                     .Decision);
}

TEST_F(PlayingRules, YieldingAlwaysDecides) {
    auto& unit = Unit(first, 3, 3);
    auto& other = Unit(first, 4, 3);
    YieldRule rule(first);
    const auto actions = ActionsOf(other);
    EXPECT_EQ(Ask(rule, actions).Decision, actions.back());
    EXPECT_EQ(Ask(rule, {}).Decision.As<YieldAction>()->Source, &unit);
    unit.FinishTurn();
    other.FinishTurn();
    EXPECT_THROW(Ask(rule, {}), DizaGameModelException);
}

TEST_F(PlayingRules, MovesLeadToTheEnemyAndOntoGoodGroundNearHim) {
    Ground(2, 2).TileType = TileType::Forest;
    auto& unit = Unit(first, 3, 0, 1, 2);
    MovingRules rule(first);
    const auto worth = [&](int x, int y) {
        return *rule.Fitness(*Make<MoveAction>(unit, At(x, y), MoveFlags::Normal), state);
    };
    EXPECT_EQ(worth(2, 2), 0) << "nobody is left";
    auto& enemy = Unit(second, 3, 6);
    EXPECT_EQ(worth(3, 1), 5);
    EXPECT_EQ(worth(3, 2), 6);
    EXPECT_EQ(worth(2, 2), 5) << "five away is far";
    enemy.RemoveUnit();
    Unit(second, 2, 6);
    EXPECT_EQ(worth(2, 2), 16) << "four away is near";

    // Loot is left to the player.
    At(3, 1).SetItem(objects.Make<TileItem>("item", dispatcher));
    EXPECT_EQ(Ask(rule, {Make<MoveAction>(unit, At(3, 1), MoveFlags::Normal)}).Steps, ".");
}

TEST_F(PlayingRules, TilesAreWorthTheirTerrainAndTheirHealing) {
    auto& archer = Unit(first, 0, 0, 3);
    auto& pike = Unit(first, 1, 0);
    const struct {
        TileType type;
        int height;
        Link<BaseUnit> unit;
        float worth;
    } cases[] = {
        {TileType::Forest, 2, pike, 12}, {TileType::Bridge, 0, pike, 3}, {TileType::Tower, 1, archer, 21},
        {TileType::Tower, 1, pike, 6},   {TileType::Tower, 4, {}, 5},    {TileType::Plain, 2, pike, 2},
        {TileType::Swamp, 1, archer, 1},
    };
    for (const auto& [type, height, unit, worth] : cases) {
        Ground(5, 5).TileType = type;
        Ground(5, 5).Height = height;
        EXPECT_EQ(TerrainHelpers::BenefitOfPosition(At(5, 5), board, unit), worth) << NameOf(type);
    }
    Ground(5, 5).TileType = TileType::Plain;
    At(5, 5).AddTerrainEffect(board, objects.Make<FireEffect>(At(5, 5), state, Ptr<DamageSystem>(), second, 0.1));
    EXPECT_EQ(TerrainHelpers::BenefitOfPosition(At(5, 5), board, pike), Ground(5, 5).Height - 2);

    ITile& village = Village(3, 3);
    EXPECT_EQ(TerrainHelpers::BenefitOfPosition(village, board, pike), 0);
    Hurt(pike);
    EXPECT_EQ(TerrainHelpers::BenefitOfPosition(village, board, pike), 100);
    EXPECT_EQ(TerrainHelpers::TerrainAdvantage(village, At(4, 4), board, pike, 0), -100);
}

TEST_F(PlayingRules, ItIsGoodToStandNextToAHealer) {
    auto& unit = Unit(first, 0, 0);
    auto& healer = Unit(first, 4, 4);
    healer.PassiveAbilities.push_back(objects.Make<HealingPresence>(healer, state, 0.2));
    Ground(4, 4).Height = 1;
    Ground(4, 3).Height = 2;
    const auto worth = [&] { return TerrainHelpers::BenefitOfPosition(At(4, 3), board, unit); };
    EXPECT_EQ(worth(), 1);
    Hurt(unit);
    EXPECT_EQ(worth(), 101);
    healer.SetOwner(second);
    EXPECT_EQ(worth(), 2);
}

}  // namespace
}  // namespace BattleLogic
