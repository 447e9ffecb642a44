#include "engine/container/Container.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Bought {
    int price = 0;
};
struct Closed {};
enum class Place { Forge, Shop };
ENUM_NAMES(Place, Forge, Shop)

/// Records what it receives, and can run a reaction.
struct Guest : base::Object {
    explicit Guest(std::string called) : name(std::move(called)) {}
    void OnBought(const Bought& bought) { Hear(name + std::to_string(bought.price)); }
    void OnAnything() { Hear(name); }
    void Hear(std::string what) {
        SteppedEngine::Record(std::move(what));
        if (const auto reaction = std::exchange(react, nullptr)) reaction();
    }
    std::string name;
    std::function<void()> react;
};

struct Command : base::Object {
    Command() { SteppedEngine::Record("new"); }
    void Execute(const Bought& bought) { SteppedEngine::Record("command" + std::to_string(bought.price)); }
    void Close() { SteppedEngine::Record("close"); }
};

}  // namespace

TEST(SignalBus, DeliversAtOnceInOrderAndOverACopy) {
    SteppedEngine engine;
    SignalBus bus;
    bus.Declare<Bought>();
    bus.Declare<Closed>();
    Guest a("a"), b("b"), c("c"), late("late");
    bus.Subscribe<Bought>(&a, &Guest::OnBought);
    bus.Subscribe<Bought>(&b, &Guest::OnAnything);
    bus.Subscribe<Bought>(&c, &Guest::OnBought);
    bus.Subscribe<Closed>(&a, &Guest::OnAnything);

    a.react = [&] {
        bus.Unsubscribe<Bought>(&b, &Guest::OnAnything);
        bus.Subscribe<Bought>(&late, &Guest::OnBought);
        bus.Fire(Closed{});
    };
    bus.Fire(Bought{1});
    EXPECT_EQ(engine.Recorded(),
              "a1, a, c1");  // the removed one is skipped, the new one waits, the nested signal is delivered at once

    bus.Unsubscribe<Bought>(&b, &Guest::OnAnything);  // isn't subscribed any more
    engine.Expect("broken");
    a.react = [] { throw GameError("broken"); };
    bus.Fire(Bought{2});
    EXPECT_EQ(engine.Recorded(), "a2, c2, late2");
}

TEST(SignalBus, KnowsWhoMustDeclareAndWhoMustListen) {
    SteppedEngine engine;
    SignalBus bus;
    EXPECT_THROW(bus.Fire(Bought{}), SignalError);
    bus.TryFire(Bought{});
    {
        SignalBus face(&bus);
        face.Declare<Bought>();
        face.Declare<Bought>(Place::Forge).Optional();
        bus.TryFire(Bought{});
        bus.Fire(Place::Forge, Bought{});
        EXPECT_TRUE(engine.Notices().empty());
        bus.Fire(Bought{});
        EXPECT_THAT(engine.Notices(), testing::ElementsAre(testing::HasSubstr("Bought")));
        EXPECT_THROW(bus.Fire(Place::Shop, Bought{}), SignalError);
    }
    EXPECT_THROW(bus.Fire(Bought{}), SignalError);  // the declaration has ended with its SignalBus object
}

TEST(SignalBus, ListeningEndsWithTheOwnerTheSubscriptionOrTheFace) {
    SteppedEngine engine;
    SignalBus bus;
    SignalBus face(&bus);
    bus.Declare<Bought>().Optional();
    Guest kept("kept"), held("held");
    face.Subscribe<Bought>(&kept, &Guest::OnBought);
    Subscription subscription = bus.Subscribe<Bought>(&held, &Guest::OnBought);
    {
        Guest gone("gone");
        bus.Subscribe<Bought>(&gone, &Guest::OnBought);
    }
    bus.Fire(Bought{1});
    subscription.End();
    bus.Fire(Bought{2});
    face.End();
    bus.Fire(Bought{3});
    EXPECT_EQ(engine.Recorded(), "kept1, held1, kept2");
    EXPECT_EQ(bus.CountHandlers(), 0);
}

TEST(SignalBus, RunsCommandsBeforeSubscribersUntilTheirContainerEnds) {
    SteppedEngine engine;
    Container root;
    Guest guest("guest");
    root.Signals().Subscribe<Bought>(&guest, &Guest::OnBought);
    {
        Container child(&root);
        child.Bind<Command>().Single();
        child.BindSignal<Bought>().To<Command>(&Command::Execute);
        child.BindSignal<Bought>().ToNew<Command>(&Command::Close);
        child.BindSignal<Bought>(Place::Forge).To<Command>([](Command& command, const Bought& bought) {
            command.Execute({bought.price + 1});
        });
        child.Signals().Declare<Bought>();  // after the binding, as another feature may do
        child.Signals().Declare<Bought>(Place::Forge);
        child.Initialize();
        EXPECT_EQ(engine.Recorded(), "");
        root.Signals().Fire(Bought{1});
        root.Signals().Fire(Bought{2});
        root.Signals().Fire(Place::Forge, Bought{3});
        EXPECT_EQ(engine.Recorded(), "new, command1, new, close, guest1, command2, new, close, guest2, command4");
    }
    root.Signals().Declare<Bought>();
    root.Signals().Fire(Bought{5});
    EXPECT_EQ(engine.Recorded(), "guest5");
}
