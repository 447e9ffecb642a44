#include "engine/services/StandIns.h"
#include "foundation/Foundation.h"
#include "frame/FiniteStateMachine.h"
#include "frame/device/AppRatingService.h"
#include "frame/device/DeviceInfoAndroid.h"
#include "frame/device/DeviceInfoMock.h"
#include "frame/device/DevicesList.h"
#include "frame/messages/CoreMessageHub.h"
#include "frame/routines/CoRoutineProvider.h"
#include "support/ContentFolder.h"
#include "support/ErrorOf.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

// Entries are joined with ", ". Recorded() hands them over and empties the record, so an
// expectation sees only what was added since the previous one.
constexpr auto Record = &SteppedEngine::Record;

}  // namespace

// Routines of plain objects

TEST(CoRoutineProviderTest, RepeatsActionsWithDelays) {
    const Foundation foundation;
    SteppedEngine engine;
    engine.Step();
    CoRoutineProvider& host = CoRoutineProvider::Instance();
    const auto run = [] { Record(std::to_string(engine::Player::Clock().FrameCount())); };
    host.StartCoroutine(run, 0, -3, 5);
    host.StartCoroutine(run, 0, 3, 0);
    // A count of -3 still runs the action once. The count of 3 with an interval of 0 runs it three
    // times within the same frame, which makes four entries for frame 1.
    EXPECT_EQ(engine.Recorded(), "1, 1, 1, 1");
    host.StartCoroutine(run, 0.5f, 3, 2);
    engine.Step(20, 0.25);
    // With steps of 0.25 s, the delay of 0.5 s takes 2 frames, from frame 1 to 3, and the interval
    // of 2 s takes 8, which leads to 11 and 19.
    EXPECT_EQ(engine.Recorded(), "3, 11, 19");
    EXPECT_THAT(engine.Notices(), testing::ElementsAre(testing::EndsWith("delaying initial execution by 0.5Seconds.")));
}

TEST(CoRoutineProviderTest, OutlastsScenesAndIsMadeAnewWhenDestroyed) {
    SteppedEngine engine;
    engine.AddScene("Next", [](engine::Builder&) {});
    // A Ref tests false once its object is destroyed, which a plain C++ reference couldn't show.
    const Ref<CoRoutineProvider> host = CoRoutineProvider::Instance();
    engine.Load("Next");
    EXPECT_EQ(host, &CoRoutineProvider::Instance());
    host->Object().Destroy();
    EXPECT_FALSE(host);
    EXPECT_TRUE(CoRoutineProvider::Instance().IsActiveAndEnabled());
}

TEST(CoRoutineProviderTest, RunsARoutineToItsEndEachTime) {
    struct Local {
        static engine::Routine Work() {
            Record("begins");
            co_yield engine::NextFrame{};
            Record("ends");
        }
        // Waits until the given routine has ended, so "done" marks the end of whatever came
        // before. The handle is taken by value because a coroutine keeps its parameters in its own
        // frame, beyond the call.
        static engine::Routine Whole(engine::RoutineHandle handle) {
            co_yield handle;
            Record("done");
        }
    };
    SteppedEngine engine;
    engine.Step();
    CoRoutineProvider& host = CoRoutineProvider::Instance();
    // Asks for two runs, but a routine that has reached its end can't begin again, so "begins" and
    // "ends" appear once each.
    host.StartCoroutine(Local::Whole(host.StartCoroutine(Local::Work(), 0, 2, 0)));
    engine.Step(4);
    EXPECT_EQ(engine.Recorded(), "begins, ends, done") << "the same routine can't run twice";
}

// State machine

namespace {

// The test of transitions prints these as numbers, so their order matters: Open is 2. Missing is
// never added to the machine and serves as a target that doesn't exist.
enum class DoorState { None, Closed, Open, Missing };
enum class DoorTrigger { Open, Close, Reload, Lose };

struct Door {
    Door() {
        machine.AddState(DoorState::Closed)
            .OnEntryAction(Says("closed"))
            .AddTransition(DoorState::Open, DoorTrigger::Open, Says("opens"));
        // Reload has an action here that must not run: the same trigger on AnyState() goes first.
        // Close shows that a transition may have an empty action.
        machine.AddState(DoorState::Open)
            .OnEntryAction(Says("open"))
            .OnExitAction(Says("leaves open"))
            .AddTransition(DoorState::Closed, DoorTrigger::Close, {})
            .AddTransition(DoorState::Closed, DoorTrigger::Reload, Says("never"))
            .AddTransition(DoorState::Missing, DoorTrigger::Lose, Says("is lost"));
    }
    static std::function<void()> Says(std::string what) {
        return [what] { Record(what); };
    }
    FiniteStateMachine<DoorState, DoorTrigger> machine;
};

}  // namespace

TEST(FiniteStateMachineTest, RunsTheActionsOfATransitionInOrder) {
    SteppedEngine engine;
    Door door;
    // Leads from Open to Open again. Such a transition still leaves and enters the state, so the
    // exit and entry actions both run.
    door.machine.AnyState().AddTransition(DoorState::Open, DoorTrigger::Reload, Door::Says("reloads"));
    const Subscription told =
        door.machine.OnStateTransitionNotPossible.Listen([](DoorState state, DoorTrigger trigger) {
            Record("no way " + std::to_string(static_cast<int>(state)) + std::to_string(static_cast<int>(trigger)));
        });
    door.machine.Finalize(DoorState::Closed);
    door.machine.ExecuteTrigger(DoorTrigger::Open);
    door.machine.ExecuteTrigger(DoorTrigger::Reload);
    door.machine.ExecuteTrigger(DoorTrigger::Open);
    // Finalize() enters the first state. After that the order is exit action, action of the
    // transition, entry action. The last trigger finds no transition: state Open is 2 and trigger
    // Open is 0, hence "20".
    EXPECT_EQ(engine.Recorded(), "closed, opens, open, leaves open, reloads, open, no way 20");

    // The target isn't registered, which is noticed only after the exit action and the action of
    // the transition have run. The machine then stays in Open.
    EXPECT_THROW(door.machine.ExecuteTrigger(DoorTrigger::Lose), GameError);
    EXPECT_EQ(engine.Recorded(), "leaves open, is lost");
    EXPECT_EQ(door.machine.CurrentState(), DoorState::Open);

    // Dispose() forgets the states as well; otherwise adding Open a second time would throw.
    door.machine.Dispose();
    door.machine.AddState(DoorState::Open).OnEntryAction([&] {
        Record("open again");
        // The state is already current when its entry action runs. The action disposes of the
        // machine while Finalize() is still at work, and Finalize() must not mark it as finalized
        // afterwards.
        if (door.machine.CurrentState() == DoorState::Open) door.machine.Dispose();
    });
    door.machine.Finalize(DoorState::Open);
    EXPECT_FALSE(door.machine.IsFinalized());
    EXPECT_EQ(engine.Recorded(), "open again");
}

TEST(FiniteStateMachineTest, RefusesWhatComesAtTheWrongTime) {
    SteppedEngine engine;
    Door door;
    EXPECT_EQ(ErrorOf([&] { door.machine.ExecuteTrigger(DoorTrigger::Open); }), "State machine is not finalized.");
    // A failed Finalize() leaves the machine open, so a later one with a registered state still
    // succeeds.
    EXPECT_EQ(ErrorOf([&] { door.machine.Finalize(DoorState::Missing); }), "InitialState is not registered");
    EXPECT_THROW(door.machine.AddState(DoorState::Open), GameError);
    door.machine.Finalize(DoorState::Open);
    EXPECT_EQ(ErrorOf([&] { door.machine.AddState(DoorState::None); }), "State machine was already finalized.");
}

// Message hub

namespace {

struct Bought {
    virtual ~Bought() = default;
    std::string what;
};
// Exists to show that a message of a derived type doesn't reach the subscribers of its base.
struct BoughtTwice final : Bought {};

struct Buyer final : Object {
    explicit Buyer(std::string own) : name(std::move(own)) {}
    void OnBought(const Bought& message) { Record(name + " " + message.what); }
    // Records before it throws, so the order of delivery can be seen for failing handlers too.
    void OnBoughtToo(const Bought&) {
        Record(name + " fails");
        throw GameError(name);
    }
    std::string name;
};

Bought Axe() {
    Bought message;
    message.what = "axe";
    return message;
}

void FreeFunction(const Bought&) {}

}  // namespace

TEST(MessageHubTest, ChannelsDeliverByExactType) {
    SteppedEngine engine;
    CoreDefaultChannel channel;
    Buyer a("a"), b("b");
    channel.Subscribe(&a, &Buyer::OnBoughtToo);
    channel.Subscribe(&b, &Buyer::OnBoughtToo);
    channel.Subscribe(&a, &Buyer::OnBought);
    channel.Publish(BoughtTwice());
    EXPECT_EQ(engine.Recorded(), "");
    EXPECT_EQ(ErrorOf([&] { channel.Publish(Axe()); }), "a") << "the first of two errors";
    // Delivery goes by subscriber: both handlers of a run before b's, although b subscribed before
    // a's second one. An error doesn't stop the others; it is thrown when all have been served.
    EXPECT_EQ(engine.Recorded(), "a fails, a axe, b fails");

    channel.Unsubscribe(&a, &Buyer::OnBoughtToo);
    channel.UnsubscribeAll(&b);
    EXPECT_THROW(channel.Unsubscribe(&b, &Buyer::OnBoughtToo), GameError);
    EXPECT_EQ(ErrorOf([&] { channel.Subscribe(&FreeFunction); }),
              "Subscribe static functions to a message is not supported!");

    // Unmuting a channel that isn't muted doesn't count. If it did, the two Mute() calls would add
    // up to one, and the Unmute() after them would already open the channel.
    channel.Unmute();
    channel.Mute();
    channel.Mute();
    channel.Unmute();
    channel.Publish(Axe());
    EXPECT_EQ(engine.Recorded(), "");
    channel.Unmute();
    channel.Publish(Axe());
    EXPECT_EQ(engine.Recorded(), "a axe");
    // The buyer still exists as a C++ object, but the end of its life is enough to end its
    // subscriptions.
    a.EndLife();
    channel.Publish(Axe());
    EXPECT_EQ(engine.Recorded(), "");
}

TEST(MessageHubTest, AHubReachesAllItsChannels) {
    SteppedEngine engine;
    CoreMessageHubMainChannel main;
    CoreMessageHub hub(main);
    CoreDefaultChannel first(hub), second(hub);
    // The channels have the ids 1 and 2. Asking for the next id uses it up, so the third channel
    // gets 4.
    EXPECT_EQ(hub.GetNextUniqueId(), 3);
    CoreDefaultChannel third(hub);
    EXPECT_EQ(third.Id(), 4);
    EXPECT_EQ(&hub.GetChannel(2), &second);
    EXPECT_EQ(ErrorOf([&] { hub.GetChannel(7); }),
              "Channel: 7 is not registered yet. Call RegisterChannel(\"7\") first!");

    Buyer a("main"), b("second");
    hub.Subscribe(&a, &Buyer::OnBought);
    hub.Subscribe(&b, &Buyer::OnBought, second);
    hub.Publish(Axe());
    // Mutes only the main channel: "main" hears the first message alone, while "second" hears
    // both.
    hub.Mute();
    hub.Publish(Axe());
    EXPECT_EQ(engine.Recorded(), "main axe, second axe, second axe");
    // Reaches the subscriptions in every channel of the hub. The main channel is still muted, so
    // now nobody hears anything.
    hub.UnsubscribeAll(&b);
    hub.Publish(Axe());
    EXPECT_EQ(engine.Recorded(), "");
}

// Device

namespace {

// A screen whose size and density a test sets directly; what is asked about sleep is ignored.
struct TestScreen final : engine::Screen {
    int width = 0, height = 0;
    float dotsPerInch = 0;

    int Width() const override { return width; }
    int Height() const override { return height; }
    float DotsPerInch() const override { return dotsPerInch; }
    engine::SleepTimeout Sleep() const override { return {}; }
    void SetSleep(engine::SleepTimeout) override {}
};

}  // namespace

TEST(DeviceInfoTest, ClassesTheScreen) {
    SteppedEngine engine;
    TestScreen screen;
    DeviceInfoAndroid device(screen);
    const struct {
        int width, height;
        float dotsPerInch;
        // The shorter side in units of 1/160 inch: 1080 * 160 / 480 = 360. From 600 on it is a
        // tablet. Without a known density there is nothing to divide by, and the result is
        // INT_MAX.
        int density;
        const char* type;
    } cases[] = {
        {1080, 1920, 480, 360, "PHONE"}, {1600, 2560, 320, 800, "TABLET"}, {800, 600, 160, 600, "TABLET"},
        {599, 2000, 160, 599, "PHONE"},  {100, 100, 0, INT_MAX, "TABLET"},
    };
    for (const auto& one : cases) {
        std::tie(screen.width, screen.height, screen.dotsPerInch) = std::tuple(one.width, one.height, one.dotsPerInch);
        EXPECT_EQ(device.GetPixelDensity(), one.density);
        EXPECT_EQ(device.GetDeviceTypeBasedOnPixelDensity(), one.type);
    }
}

TEST(DeviceInfoTest, KeepsItsRecordsUntilForced) {
    ContentFolder content;
    engine::Class::Of<DevicesList>();
    content.Write("device.json", R"({"model": "M1", "userAgent": "first", "brand": "Oak"})");
    // Models are compared with regard to case, so "m1" is passed over, and of the two entries for
    // "M1" the first one counts.
    content.Write("resources/DeviceInfo/AndroidDevices.json",
                  R"({"kind": "data", "type": "DevicesList", "devices": [{"Model": "m1", "MarketName": "small"},
                      {"Model": "M1", "MarketName": "Oak One"}, {"Model": "M1", "MarketName": "second"}]})");
    SteppedEngine engine(content.Settings());
    TestScreen screen;
    DeviceInfoService service(screen);
    const auto info = service.ReadDeviceInfo(false);
    EXPECT_EQ(info->UserAgent, "first");
    EXPECT_EQ(info->DeviceModelIdentifier, "M1");
    EXPECT_EQ(info->OSType, "android");
    EXPECT_EQ(service.ReadDeviceInfo(false), info);
    // The first record is still held by info, so a new one can't have the same address by chance.
    EXPECT_NE(service.ReadDeviceInfo(true), info);
    EXPECT_EQ(service.GetDeviceInfoExtras(false)->HumanReadableDeviceName, "Oak One");
    EXPECT_EQ(service.GetDeviceInfoExtras(false)->DeviceBrand, "Oak");
}

TEST(DeviceInfoTest, DoesWithoutAListOfDevices) {
    ContentFolder content;
    SteppedEngine engine(content.Settings());
    TestScreen screen;
    engine::DeviceStandIn device;
    EXPECT_EQ(DeviceInfoAndroid(screen).GetHumanReadableDeviceName(), "");
    EXPECT_EQ(DeviceInfoMock(screen, device).GetHumanReadableDeviceName(), "mock-device-name");
    DevicesList list;
    std::string name;
    EXPECT_FALSE(list.TryGetDeviceName("M9", name));
    // When the model isn't in the list, the result is false but the name is filled with the model,
    // so a caller has something to show.
    EXPECT_EQ(name, "M9");
}

// Rating

TEST(AppRatingTest, OpensTheStoreOrItsPage) {
    SteppedEngine engine;
    auto& urls = engine.Player().Part<engine::UrlOpenerStandIn>();
    const auto start = [] { return AppRatingService::Start("", AppRatingService::RedirectURL::iRate); };
    EXPECT_TRUE(start());
    urls.hasStore = false;
    EXPECT_TRUE(start());
    urls.hasBrowser = false;
    EXPECT_FALSE(start());
    // The store comes first and its web page second. With neither, the third call returns false
    // and opens nothing, so two entries remain from three calls.
    EXPECT_THAT(urls.opened, testing::ElementsAre("market://details?id=com.diza.game",
                                                  testing::EndsWith("/store/apps/details?id=com.diza.game")));
}

}  // namespace Diza
