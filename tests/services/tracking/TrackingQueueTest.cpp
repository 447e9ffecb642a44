#include "engine/Player.h"
#include "net/exceptions.h"
#include "net/messages/TrackingMessage.h"
#include "services/tracking/TrackingCore.h"
#include "support/SteppedEngine.h"

namespace Diza {

namespace {

struct Courier final : ITrackingTransport {
    bool ShouldNotTrack() override { return isOffline; }
    void Send(Ptr<Network::TrackingMessage> message, std::function<void()> success,
              std::function<void(const Ptr<GameError>&)> error) override {
        if (std::exchange(throwsOnce, false)) throw GameError("no line");
        std::string line = message->TrackingType();
        for (const auto& [key, value] : TrackingData(message->Payload().As<TrackingData>()))
            line += " " + key + "=" + ToText(value);
        SteppedEngine::Record(line);
        onSuccess = std::move(success);
        onError = std::move(error);
    }
    void Succeed() { std::exchange(onSuccess, nullptr)(); }
    void Fail(const Ptr<GameError>& error) {
        onSuccess = nullptr;
        std::exchange(onError, nullptr)(error);
    }

    bool isOffline = false;
    bool throwsOnce = false;
    std::function<void()> onSuccess;
    std::function<void(const Ptr<GameError>&)> onError;
};

struct AttemptCounter final : Object, IParameterProvider {
    void AddParametersTo(TrackingData& data) override {
        if (isBroken) throw GameError("broken provider");
        data.Set("attempt", ++attempts);
    }
    int attempts = 0;
    bool isBroken = false;
};

class TrackingQueue : public testing::Test {
protected:
    int SecondsUntilSent() {
        const double start = engine::Player::Clock().Time();
        engine.StepUntil([&] { return bool(courier.onSuccess); });
        return RoundToInt(engine::Player::Clock().Time() - start);
    }

    SteppedEngine engine;
    TrackingConfiguration configuration;
    Courier courier;
    TrackingCore core{configuration, courier};
};

TEST_F(TrackingQueue, WaitsForTheNetworkThenSendsOneAtATimeAndDropsRepeats) {
    courier.isOffline = true;
    core.Track("a", {{"n", 1}});
    core.Track("b", {{"other", 1}});  // the same values
    core.Track("c", {{"n", 2}});
    engine.Step(100);
    EXPECT_EQ(engine.Recorded(), "");

    courier.isOffline = false;
    engine.Step(100);
    EXPECT_EQ(engine.Recorded(), "a n=1");
    courier.Succeed();
    courier.Succeed();
    EXPECT_EQ(engine.Recorded(), "c n=2");
}

TEST_F(TrackingQueue, RetriesLaterEachTimeWithTheParametersOfThatMoment) {
    AttemptCounter counter;
    configuration.ParameterProviders.emplace_back(counter);
    core.Track("a", {});
    core.Track("b", {{"n", 5}});

    std::vector<int> delays;
    for (int failure = 0; failure < 12; ++failure) {
        courier.Fail(Make<GameError>("time-out"));
        delays.push_back(SecondsUntilSent());
    }
    EXPECT_THAT(delays, testing::ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10));
    EXPECT_THAT(engine.Recorded(), testing::EndsWith("a attempt=13"));

    courier.Succeed();
    courier.Fail(Make<GameError>("time-out"));
    EXPECT_EQ(SecondsUntilSent(), 1);
}

TEST_F(TrackingQueue, RestsAfterARefusalUntilTheNextEvent) {
    core.Track("a", {{"n", 1}});
    courier.Fail(Make<BackendException>("500"));
    engine.Step(600);
    EXPECT_EQ(engine.Recorded(), "a n=1");

    core.Track("b", {{"n", 2}});
    courier.Succeed();
    EXPECT_EQ(engine.Recorded(), "a n=1, b n=2");
}

TEST_F(TrackingQueue, OutlivesErrorsOfAProviderAndOfTheHandOver) {
    AttemptCounter counter;
    counter.isBroken = true;
    configuration.ParameterProviders.emplace_back(counter);
    engine.Expect("broken provider");
    courier.throwsOnce = true;
    core.Track("a", {{"n", 1}});

    counter.isBroken = false;
    core.Track("b", {{"n", 2}});
    courier.Succeed();
    EXPECT_EQ(engine.Recorded(), "a n=1 attempt=1, b n=2 attempt=2");
}

}  // namespace

}  // namespace Diza
