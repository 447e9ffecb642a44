#include "base/Event.h"
#include "base/Guard.h"
#include "base/Link.h"
#include "base/Observers.h"
#include "base/Ref.h"
#include <gtest/gtest.h>

using namespace base;

namespace {

struct ISpeaker {
    virtual ~ISpeaker() = default;
    virtual void Speak(int volume) = 0;
};

struct Speaker final : Object, ISpeaker {
    explicit Speaker(int& freed) : freed(freed) {}
    ~Speaker() override { ++freed; }
    void Created() override { self = PtrTo<ISpeaker>(this).Get() == this; }
    void Speak(int volume) override { heard.push_back(volume); }
    void SpeakAlways() { heard.push_back(-1); }

    int& freed;
    bool self = false;
    std::vector<int> heard;
};

class LifeOfObjects : public testing::Test {
protected:
    ~LifeOfObjects() override { FreeEnded(); }
    int freed = 0;
};

}  // namespace

TEST_F(LifeOfObjects, EndsWithTheLastPtrAndTheMemoryFollowsLater) {
    Ptr<Speaker> speaker = Make<Speaker>(freed);
    EXPECT_TRUE(speaker->self) << "Created can hand out a Ptr to itself";
    const Ref<ISpeaker> watched = speaker;
    Speaker* memory = speaker.Get();

    speaker = nullptr;
    EXPECT_FALSE(watched);
    EXPECT_EQ(freed, 0);
    memory->Speak(1);  // code that is running inside the ended object can finish
    FreeEnded();
    EXPECT_EQ(freed, 1);
}

TEST_F(LifeOfObjects, EmptyPointersThrowInsteadOfCrashing) {
    const auto speaker = Make<Speaker>(freed);
    Ref<ISpeaker> ended = speaker;
    speaker->EndLife();
    EXPECT_THROW(ended->Speak(1), MissingObject);
    EXPECT_THROW(Ptr<ISpeaker>()->Speak(1), MissingObject);
    EXPECT_THROW(Ref<ISpeaker>()->Speak(1), MissingObject);
    EXPECT_THROW(Link<ISpeaker>()->Speak(1), MissingObject);
}

TEST_F(LifeOfObjects, WatchingAPlainThingIsAnError) {
    struct Plain final : ISpeaker {
        void Speak(int) override {}
    } plain;
    EXPECT_THROW(Ref<ISpeaker>{plain}, GameError);
}

TEST_F(LifeOfObjects, GuardedCallbacksAndScopes) {
    int runs = 0;
    auto speaker = Make<Speaker>(freed);
    auto later = Guard(speaker.Get(), [&](int by) { runs += by; });
    later(2);
    speaker = nullptr;
    later(2);
    EXPECT_EQ(runs, 2);

    // A scope's action runs while an exception is thrown, and the first exception is the one that is passed on.
    try {
        const Scope close([&] {
            runs = 100;
            throw GameError("second");
        });
        throw GameError("first");
    } catch (const GameError& error) {
        EXPECT_EQ(error.Message(), "first");
    }
    EXPECT_EQ(runs, 100);
}

TEST_F(LifeOfObjects, RaisingRunsOverTheListAsItStood) {
    Event<int> event;
    std::vector<std::string> order;
    auto removed = Make<Speaker>(freed);
    auto ended = Make<Speaker>(freed);
    Subscription held;
    const Subscription first = event.Listen([&](int volume) {
        order.push_back("first");
        event.Remove(removed, &Speaker::Speak);  // is still called this time
        ended = nullptr;                         // isn't called, since its life has ended
        held.End();                              // isn't called, since objects that it uses may be gone
        if (volume == 1) event.Add(removed, &Speaker::SpeakAlways);  // is called from the next time on
    });
    event.Add(removed, &Speaker::Speak);
    event.Add(ended.Get(), &Speaker::Speak);
    held = event.Listen([&] { order.push_back("held"); });

    event.Raise(1);
    EXPECT_EQ(order, std::vector<std::string>{"first"});
    EXPECT_EQ(removed->heard, std::vector<int>{1});
    event.Raise(2);
    EXPECT_EQ(removed->heard, (std::vector<int>{1, -1}));
    EXPECT_EQ(event.Count(), 2u);
}

TEST_F(LifeOfObjects, AnEventMayDieWhileItIsRaised) {
    auto event = std::make_unique<Event<>>();
    int runs = 0;
    const auto a = event->Listen([&] { event.reset(), ++runs; });
    const auto b = event->Listen([&] { ++runs; });
    event->Raise();
    EXPECT_EQ(runs, 2);
}

TEST_F(LifeOfObjects, AGuardKeepsTheFailureOfOneListenerFromTheOthers) {
    Event<int> event;
    int sum = 0, failures = 0;
    const auto a = event.Listen([] { throw GameError("no"); });
    const auto b = event.Listen([&](int by) { sum += by; });
    event.RaiseGuarded(
        [&](const auto& call) {
            try {
                call();
            } catch (const GameError&) {
                ++failures;
            }
        },
        3);
    EXPECT_EQ(sum, 3);
    EXPECT_EQ(failures, 1);
    EXPECT_THROW(event.Raise(3), GameError);
}

TEST_F(LifeOfObjects, TheLastOfEqualListenersIsRemoved) {
    Event<int> event;
    const auto speaker = Make<Speaker>(freed);
    event.Add(speaker, &Speaker::Speak);
    event.Add(speaker, &Speaker::SpeakAlways);
    event.Add(speaker, &Speaker::Speak);
    EXPECT_TRUE(event.Remove(speaker, &Speaker::Speak));
    event.Raise(5);
    EXPECT_EQ(speaker->heard, (std::vector<int>{5, -1}));
    EXPECT_TRUE(event.Remove(speaker, &Speaker::Speak));
    EXPECT_FALSE(event.Remove(speaker, &Speaker::Speak));
}

TEST_F(LifeOfObjects, ObserversAreHeldOnceAndSharedOnesStayAlive) {
    Observers<ISpeaker> observers;
    auto shared = Make<Speaker>(freed);
    Speaker owned(freed);
    EXPECT_TRUE(observers.Add(*shared));
    EXPECT_FALSE(observers.Add(*shared));
    observers.Add(owned);
    Speaker* still = shared.Get();
    shared = nullptr;
    observers.Notify(&ISpeaker::Speak, 3);
    EXPECT_EQ(still->heard, std::vector<int>{3});
    EXPECT_EQ(owned.heard, std::vector<int>{3});

    owned.EndLife();
    observers.Notify(&ISpeaker::Speak, 4);
    EXPECT_EQ(owned.heard, std::vector<int>{3});
    EXPECT_TRUE(observers.Remove(*still));
    EXPECT_EQ(observers.Count(), 0u);
}
