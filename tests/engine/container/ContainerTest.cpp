/*
 * Exercises a container that fills constructor parameters from bindings, which say what to make
 * and whether to share it. A child asks its own bindings first and then its parent's. Failures are
 * compared as texts through ErrorOf. For lifetimes, witnesses add their steps to one shared list,
 * which Happened() returns and empties, so a check covers only what came since the last. What an
 * object needs is made before it, and disposing and freeing run in reverse order of making.
 */
#include "engine/container/Container.h"
#include "engine/Errors.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

std::vector<std::string> happened;

std::string Happened() {
    std::string text;
    for (const std::string& what : std::exchange(happened, {})) text += (text.empty() ? "" : ", ") + what;
    return text;
}

/// Returns the message of the ResolveError that the action throws.
template <class F>
std::string ErrorOf(F action) {
    try {
        action();
    } catch (const ResolveError& error) {
        return error.Message();
    }
    return "no error";
}

class IShop {
public:
    virtual ~IShop() = default;
    virtual int Price() const = 0;
};

class Shop : public base::Object, public IShop {
public:
    int Price() const override { return 7; }
};

class PlainShop final : public IShop {  // not an Object, so it can't be watched by a Ref, but it can be bound
public:
    explicit PlainShop(int price = 3) : _price(price) {}
    int Price() const override { return _price; }

private:
    int _price;
};

// Holds a reference and no share in ownership, so the shop has to outlive the basket.
struct Basket : base::Object {
    explicit Basket(IShop& from) : shop(from) {}
    IShop& shop;
};

/// Records its construction and destruction.
template <char Name>
struct Witness : base::Object {
    Witness() { Say("made"); }
    ~Witness() override { Say("freed"); }
    void Say(const char* what) const { happened.push_back(std::string(what) + " " + Name); }
};

}  // namespace

TEST(Container, GivesOneObjectUnderEveryNameAndFallsBackToItsParents) {
    Container root;
    root.Bind<IShop, Shop>().To<Shop>().Single();
    root.Bind<Basket>().Transient();
    Container child(&root);
    child.Bind<Basket>().Single();

    IShop& shop = child.Resolve<IShop>();
    // Both sides are compared as IShop pointers, since Shop has two bases and its address as a
    // Shop may differ from that as an IShop.
    EXPECT_EQ(&shop, &root.Resolve<Shop>());
    EXPECT_EQ(&shop, &child.Resolve<Basket>().shop);
    EXPECT_EQ(&child.Resolve<Basket>(), &child.Resolve<Basket>());  // the child's own binding hides the parent's

    const auto one = root.Resolve<Ptr<Basket>>();
    const auto other = root.Resolve<Ptr<Basket>>();
    EXPECT_NE(one, other);
    EXPECT_EQ(PtrTo(one.Get()), one);
    EXPECT_EQ(child.TryResolve<PlainShop>(), nullptr);
    EXPECT_EQ(child.TryResolve<Shop>(), &shop);
    EXPECT_EQ(child.TryResolve<SignalBus>(), &child.Resolve<SignalBus>());
    EXPECT_EQ(child.TryResolve<Container>(), &child);
}

namespace {

struct Visitor;

struct Market : base::Object {
    // The parameter type decides how the container is asked: Ptr may stay empty, All gathers the
    // fitting bindings, WithId picks one by its id, Lazy puts off the lookup and Factory makes
    // objects on request. Visitor has to be Lazy because it takes the Market itself, which is
    // still being built at this point.
    Market(Ptr<IShop> maybeNone, const All<IShop>& all, WithId<IShop, "cheap"> cheap, Lazy<Visitor> visitor,
           const Factory<PlainShop, int>& shops, SignalBus& bus, Container& container, const Ptr<Basket>& basket)
        : none(std::move(maybeNone)),
          cheapPrice(cheap->Price()),
          visitor(visitor),
          made(shops.Create(11)),
          bus(bus),
          container(container),
          basket(basket) {
        for (const IShop& shop : all) prices.push_back(shop.Price());
    }
    Ptr<IShop> none;
    std::vector<int> prices;
    int cheapPrice;
    Lazy<Visitor> visitor;
    Ptr<PlainShop> made;
    SignalBus& bus;
    Container& container;
    Ptr<Basket> basket;
};

struct Visitor : base::Object {
    explicit Visitor(Market& of) : market(of) {}
    Market& market;
};

}  // namespace

TEST(Container, FillsParametersByTheirType) {
    Container root;
    root.Bind<IShop>().To<Shop>().Single().Id("rooted");
    root.BindFactory<PlainShop, int>();
    Container child(&root);
    PlainShop cheap(1);
    child.Bind<IShop>().FromInstance(cheap).Id("cheap");
    child.Bind<IShop>().To<PlainShop>().Single().OnlyInto<Basket>();
    // This is what the plain Ptr<IShop> of Market gets, as the child's other two bindings are
    // limited by an id or to baskets.
    child.Bind<IShop>().ToNone();
    child.Bind<Basket>().Transient();
    child.Bind<Visitor>().Single();
    child.Bind<Market>().Single();

    Market& market = child.Resolve<Market>();
    EXPECT_FALSE(market.none);
    // 1 is the cheap instance and 7 the root's Shop. An id doesn't keep a shop out of All, but the
    // binding for baskets and the empty one add nothing.
    EXPECT_EQ(market.prices, (std::vector{1, 7}));  // the child's own bindings come first
    EXPECT_EQ(market.cheapPrice, 1);
    EXPECT_EQ(&market.visitor->market, &market);
    EXPECT_EQ(market.made->Price(), 11);
    EXPECT_EQ(&market.bus, &child.Signals());
    EXPECT_EQ(&market.container, &child);
    EXPECT_EQ(market.basket->shop.Price(), 3);  // the binding with OnlyInto for baskets
}

namespace {

struct Hen;
struct Egg : base::Object {
    explicit Egg(Hen&) {}
};
struct Nest : base::Object {
    explicit Nest(Egg&) {}
};
struct Hen : base::Object {
    explicit Hen(Nest&) {}
};
struct Farm : base::Object {
    explicit Farm(Basket&) {}
};

}  // namespace

TEST(Container, SaysWhatIsWrongAndForWhom) {
    Container c;
    c.Bind<Basket>().Single();
    c.Bind<Farm>().Single();
    c.Bind<Egg>().Single();
    c.Bind<Nest>().Single();
    c.Bind<Hen>().Single();
    EXPECT_THAT(ErrorOf([&] { c.Resolve<Farm>(); }),
                testing::MatchesRegex(".*IShop is not bound; needed by .*Basket, for .*Farm"));
    EXPECT_THAT(ErrorOf([&] { c.Resolve<Egg>(); }), testing::MatchesRegex(".*: .*Egg > .*Hen > .*Nest > .*Egg"));
    EXPECT_THAT(ErrorOf([&] { c.Create<Egg>(); }), testing::HasSubstr("need each other"));

    // A transient shop belongs to whoever asked for it, and Basket takes just a reference that
    // can't keep it alive, so the container refuses.
    c.Bind<IShop>().To<PlainShop>().Transient();
    EXPECT_THAT(ErrorOf([&] { c.Resolve<Basket>(); }), testing::HasSubstr("take it as Ptr<T>"));
    // This adds to the transient binding instead of replacing it, and then even TryResolve throws
    // rather than returning null.
    c.Bind<IShop>().To<Shop>().Single();
    EXPECT_THAT(ErrorOf([&] { c.TryResolve<IShop>(); }), testing::HasSubstr("more than once"));

    Container child(&c);  // a failed attempt has no effect on later ones
    child.Bind<Farm>().Single();
    child.Bind<Basket>().Single();
    // Basket falls back to the two shops bound in c and fails. The child's own binding then hides
    // both, and the same Farm can be made.
    EXPECT_ANY_THROW(child.Resolve<Farm>());
    child.Bind<IShop>().To<Shop>().Single();
    child.Resolve<Farm>();
}

namespace {

// The text joins the name, the number of amounts and the price: "gold" with two amounts and a Shop
// of 7 gives "gold27".
struct Reward : base::Object {
    Reward(const std::string& name, std::vector<int> amounts, IShop& from)
        : text(name + std::to_string(amounts.size()) + std::to_string(from.Price())) {}
    std::string text;
};
struct BigReward final : Reward {
    using Reward::Reward;
};

}  // namespace

TEST(Container, FactoriesTakeArgumentsAndFillTheRest) {
    Container c;
    c.Bind<IShop>().To<Shop>().Single();
    c.BindFactory<Reward, const std::string&, std::vector<int>>();
    EXPECT_EQ((c.Resolve<Factory<Reward, const std::string&, std::vector<int>>>().Create("gold", {1, 2})->text),
              "gold27");
    EXPECT_EQ(c.Create<BigReward>("dust", std::vector<int>())->text, "dust07");
}

namespace {

template <char Name>
struct Service : Witness<Name>, IInitializable, ITickable, IDisposable {
    void Initialize() override { this->Say("initialized"); }
    void Tick() override { this->Say("ticked"); }
    void Dispose() override { this->Say("disposed"); }
};
struct First : Service<'1'> {};
struct Second : Service<'2'> {
    explicit Second(First&) {}
};
struct Eager : Witness<'E'> {};
// Nothing makes one in this test, so Closing can use it to show that disposing creates no new
// objects.
struct Idle : Witness<'I'> {};
struct Closing : Witness<'C'>, IDisposable {
    Closing(Container& c, First& f) : container(c), first(f) {}
    // Uses first while being freed itself, so First has to be freed after Closing.
    ~Closing() override { first.Say("used by C"); }
    void Dispose() override {
        Say("disposed");
        EXPECT_EQ(&container.Resolve<First>(), &first);    // existing objects can still be resolved
        EXPECT_EQ(container.TryResolve<Idle>(), nullptr);  // no new objects are made
        container.End();                                   // a nested call does nothing
    }
    Container& container;
    First& first;
};

}  // namespace

TEST(Container, StartsAndEndsInOrder) {
    happened.clear();
    auto c = Make<Container>();
    c->Bind<Second>().Single();
    c->Bind<Idle>().Single();
    c->Bind<Eager>().AtOnce();
    c->Bind<First>().Single();
    c->Bind<Closing>().Single();
    EXPECT_EQ(Happened(), "");
    // Second is bound before First but takes it as a parameter, so 1 is made before 2, and both
    // are initialized in that order. Eager is made because of AtOnce, while Idle and Closing are
    // not made yet.
    c->Initialize();
    EXPECT_EQ(Happened(), "made 1, made 2, made E, initialized 1, initialized 2");
    c->Tick();
    EXPECT_EQ(Happened(), "ticked 1, ticked 2");

    Closing& closing = c->Resolve<Closing>();
    const Ref<First> first = c->Resolve<First>();
    // Drops "made C" from the list. Closing was made last, which is why it is disposed first.
    Happened();
    c->End();
    EXPECT_EQ(Happened(), "disposed C, disposed 2, disposed 1");
    // The Ref is empty although First still has its memory; "freed 1" is recorded only at
    // FreeEnded below.
    EXPECT_FALSE(first);
    EXPECT_THAT(ErrorOf([&] { closing.container.Resolve<First>(); }), testing::HasSubstr("has ended"));
    c->Tick();
    EXPECT_EQ(Happened(), "");

    // Ended objects stay in memory until FreeEnded, so the reference closing can still be used
    // once the container's Ptr is gone.
    c = nullptr;
    closing.Say("still there");  // an object that ends its own container can return safely
    FreeEnded();
    EXPECT_EQ(Happened(), "still there C, used by C 1, freed C, freed E, freed 2, freed 1");
}
