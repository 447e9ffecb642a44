#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/SequenceEvent.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/DizaGameModelException.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

struct ShoutedEvent final : BaseEvent {
    ShoutedEvent(BaseUnit& caster, Ptr<SequenceEvent> events) : Caster(&caster), Events(std::move(events)) {}
    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
};

/// An ability that runs the test's own function.
struct ShoutDefinition final : IAbilityDefinition {
    Value::List Numbers() const override { return {Percent(0.125), 3}; }
};

class Shout final : public SingleUseAbility {
public:
    Shout(BaseUnit& owner, std::function<void()> step, AbilityTypes type = AbilityTypes::DualShot)
        : SingleUseAbility(owner), _step(std::move(step)), _type(type) {}

    std::vector<Link<ITargetable>> Targets;  // used instead of the tile from which it is cast

    AbilityTypes Type() const override { return _type; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board&) override {
        return Targets.empty() ? std::vector<Link<ITargetable>>{tile} : Targets;
    }
    Tiles ZoneOfTerror(ITile&, Board&) override { return {}; }
    /// Can only be cast on tiles on which units can stand.
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& to, Board&) override {
        ITile& target = *to.front();
        if (!target.Movable()) return {};
        return Cast(target, {Make<GenericUnitAction>(Link<TileObject>(), _step)});
    }
    Predictions AllMinDamagePredictionsOn(ITile&, Board&, Link<ITile>) override { return {}; }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return EmitWithBatch<ShoutedEvent>(Owner()); }

private:
    std::function<void()> _step;
    AbilityTypes _type;
};

class Abilities : public testing::Test, public SmallBattle {
protected:
    Shout& MakeShout(std::function<void()> step) { return objects.Make<Shout>(unit, std::move(step)); }
    static int Count(Generator<Ptr<TileObjectAction>> casts) {
        int count = 0;
        while (casts.Next()) ++count;
        return count;
    }
    SimpleRanged& unit = Unit(first, 3, 3);
};

TEST_F(Abilities, ReportACastAsOneEvent) {
    auto& shout = MakeShout([&] { unit.Heal(0); });
    EXPECT_EQ(Count(shout.CastsFrom(At(3, 3), board)), 1);
    const auto action = shout.BuildActionTo(At(3, 3), {At(3, 3)}, board);
    Forget();
    action->Apply(state);
    EXPECT_EQ(Story(), "ShoutedEvent");
    EXPECT_THAT(Last<ShoutedEvent>()->Events->Events, testing::SizeIs(1));
    EXPECT_TRUE(shout.Used());
    EXPECT_EQ(Count(shout.CastsFrom(At(3, 3), board)), 0);

    unit.SetEventDispatcher({});
    EXPECT_NO_THROW(action->Apply(state));  // there are no listeners
    EXPECT_EQ(dispatcher.OpenBatches(), 0);
}

TEST_F(Abilities, OfferACastForEachTargetThatTheyAccept) {
    auto& other = Unit(second, 5, 5);
    auto& shout = MakeShout([] {});
    shout.Targets = {other, At(1, 1), At(2, 2)};
    Ground(1, 1).Movable = false;
    std::vector<Link<ITile>> aimed;
    for (const auto& cast : shout.CastsFrom(At(3, 3), board)) {
        aimed.push_back(cast.As<AbilityAction>()->Target);
        EXPECT_EQ(cast->Source, &unit);
        EXPECT_EQ(cast.As<AbilityAction>()->Action->Source, &unit) << "whatever the source of its steps";
    }
    EXPECT_EQ(aimed, (std::vector<Link<ITile>>{At(5, 5), At(2, 2)}));
}

TEST_F(Abilities, AnErrorInACastLeavesNoBatchOpen) {
    auto& shout = MakeShout([&] {
        unit.Heal(0);
        throw DizaGameModelException("defenseValue is Zero");
    });
    Forget();
    EXPECT_THROW(shout.BuildActionTo(At(3, 3), {At(3, 3)}, board)->Apply(state), DizaGameModelException);
    dispatcher.Emit<CheckGameEndEvent>();
    EXPECT_EQ(Story(), "SequenceEvent[HealEffectEvent] CheckGameEndEvent");
}

TEST_F(Abilities, FindTheirTextsByTheirKind) {
    EXPECT_EQ(MakeShout({}).GetLocalizedTitle(), "DualShot_title");
    EXPECT_EQ(MakeShout({}).GetLocalizedDescription(), "DualShot_description");
    EXPECT_EQ(objects.Make<Shout>(unit, nullptr, AbilityTypes::None).GetLocalizedTitle(), "");

    BattleServices services;
    services.GetLocalizedString = [](std::string_view key) {
        return key == "DualShot_description" ? "{0}% more for {1} turns" : "<" + std::string(key) + ">";
    };
    BattleObjects translated(services);
    auto& shout = translated.Make<Shout>(SimpleMelee::Create(translated, {}, {}, {}, 1, 1, 1), nullptr);
    shout.SetParameters(Make<ShoutDefinition>());
    EXPECT_EQ(shout.GetLocalizedTitle(), "<DualShot_title>");
    EXPECT_EQ(shout.GetLocalizedDescription(), "12% more for 3 turns");
}

/// Counts how often it was initialised.
struct Waiting final : Ability, IPassiveAbility, IInitializeWithState {
    explicit Waiting(BaseUnit& owner) : Ability(owner) {}
    AbilityTypes Type() const override { return AbilityTypes::None; }
    void Initialize(DizaBattleState&) override { ++started; }
    int started = 0;
};

TEST_F(Abilities, PassiveOnesStartWithTheBattleOrWithTheirUnit) {
    auto& gone = Unit(first, 1, 1);
    std::string started;
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [&](DizaBattleState&) { started += "here "; }, state);
    PassiveAbilityExtensions::AddPassiveHook(
        gone, [&](DizaBattleState&) { started += "gone "; }, state);
    gone.RemoveUnit();
    state.StartBattle();
    EXPECT_EQ(started, "here ");

    auto& waiting = objects.Make<Waiting>(unit);
    unit.PassiveAbilities.push_back(waiting);
    InitializeWithStateExtensions::Initialize(unit, state);
    EXPECT_EQ(waiting.started, 1);
}

}  // namespace
}  // namespace BattleLogic
