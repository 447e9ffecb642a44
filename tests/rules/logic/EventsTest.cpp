#include "rules/events/SequenceEvent.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/EventHandler.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace BattleLogic {
namespace {

using testing::ElementsAre;
using testing::Property;

struct Turn {};

struct Counter : BattleObject {
    explicit Counter(EventHandler<Turn>& list) : list(list) {}
    void Count() { ++count; }
    void CountOnce(Turn&) {
        Count();
        list.RemoveAction(this, &Counter::CountOnce);
    }
    EventHandler<Turn>& list;
    int count = 0;
};

TEST(EventHandler, RunsOverTheListAsItStood) {
    EventHandler<Turn> list;
    Turn turn;
    Counter counter(list);
    list.AddAction(&counter, &Counter::CountOnce);
    list.AddAction(&counter, &Counter::CountOnce);
    list.Trigger(turn);
    EXPECT_EQ(counter.count, 2);  // each of them has removed one of the two
    list.Trigger(turn);
    EXPECT_EQ(counter.count, 2);
    EXPECT_EQ(list.ActionsCount(), 0);
}

TEST(EventHandler, KnowsTheObjectsBehindItsHandlers) {
    EventHandler<Turn> list;
    Counter plain(list);
    list.AddAction(&plain, &Counter::Count);
    list.AddAction([](Turn&) {});
    list.AddAction(Make<Counter>(list), &Counter::CountOnce);
    EXPECT_THAT(list.BoundObjects(&Counter::Count), ElementsAre(Property(&Ptr<Counter>::Get, &plain)));
    const auto kept = list.BoundObjects(&Counter::CountOnce);
    ASSERT_THAT(kept, testing::SizeIs(1));

    Turn turn;
    list.Trigger(turn);
    EXPECT_EQ(kept[0]->count, 1);
    EXPECT_EQ(plain.count, 1);
    EXPECT_TRUE(list.BoundObjects(&Counter::CountOnce).empty());
}

TEST(EventHandler, RemovesTheFirstOfEqualHandlers) {
    EventHandler<Turn> list;
    Turn turn;
    Counter counter(list);
    std::vector<int> counts;
    list.AddAction(&counter, &Counter::Count);
    list.AddAction([&](Turn&) { counts.push_back(counter.count); });
    list.AddAction(&counter, &Counter::Count);
    EXPECT_TRUE(list.RemoveAction(&counter, &Counter::Count));
    list.Trigger(turn);
    EXPECT_THAT(counts, ElementsAre(0));
    EXPECT_EQ(counter.count, 1);
}

struct Happening : BaseEvent {};

struct Listener : IGameStateEventListener {
    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override {
        heard.push_back(event);
        if (then) then();
    }
    std::vector<Ptr<IGameStateEvent>> heard;
    std::function<void()> then;
};

TEST(Dispatcher, BatchesNest) {
    GameStateEventDispatcher dispatcher;
    Listener listener;
    dispatcher.Subscribe(listener);
    const auto e1 = Make<Happening>(), e2 = Make<Happening>(), e3 = Make<Happening>();

    dispatcher.StartBatching();
    dispatcher.EmitEvent(e1);
    dispatcher.StartBatching();
    dispatcher.EmitEvent(e2);
    const auto inner = dispatcher.StopBatching();
    dispatcher.EmitEvent(inner);
    dispatcher.EmitEvent(e3);
    const auto outer = dispatcher.StopBatching();

    EXPECT_THAT(listener.heard, testing::IsEmpty());
    EXPECT_THAT(inner->Events, ElementsAre(e2));
    EXPECT_THAT(outer->Events, ElementsAre(e1, inner, e3));
    dispatcher.EmitEvent(outer);
    EXPECT_THAT(listener.heard, ElementsAre(outer));
    EXPECT_THROW(dispatcher.StopBatching(), DizaGameModelException);
}

TEST(Dispatcher, SubscriptionsCount) {
    GameStateEventDispatcher dispatcher;
    Listener listener, never;
    dispatcher.Subscribe(listener);
    dispatcher.Subscribe(listener);
    dispatcher.Emit<Happening>();
    EXPECT_THAT(listener.heard, testing::SizeIs(2));
    dispatcher.UnSubscribe(listener);
    dispatcher.Emit<Happening>();
    EXPECT_THAT(listener.heard, testing::SizeIs(3));
    EXPECT_THROW(dispatcher.UnSubscribe(never), DizaGameModelException);

    // A listener that unsubscribes while it is called gets no further events.
    listener.then = [&] { dispatcher.UnSubscribe(listener); };
    dispatcher.Emit<Happening>();
    dispatcher.Emit<Happening>();
    EXPECT_THAT(listener.heard, testing::SizeIs(4));
}

TEST(Dispatcher, AnErrorClosesTheBatchesItPasses) {
    GameStateEventDispatcher dispatcher;
    Listener listener;
    dispatcher.Subscribe(listener);
    const auto before = Make<Happening>(), after = Make<Happening>();
    try {
        const BatchGuard guard(dispatcher);
        dispatcher.StartBatching();
        dispatcher.StartBatching();
        dispatcher.EmitEvent(before);
        throw DizaGameModelException("broken");
    } catch (const DizaGameModelException&) {
    }
    EXPECT_EQ(dispatcher.OpenBatches(), 0);
    dispatcher.EmitEvent(after);
    ASSERT_THAT(listener.heard, testing::SizeIs(2));  // the earlier events, and those that followed
    const auto outer = listener.heard[0].As<SequenceEvent>();
    EXPECT_THAT(outer->First<SequenceEvent>()->Events, ElementsAre(before));
    EXPECT_EQ(listener.heard[1], after);
}

}  // namespace
}  // namespace BattleLogic
