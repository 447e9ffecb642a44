#include "engine/services/StandIns.h"
#include "engine/Errors.h"
#include "engine/container/Container.h"
#include "engine/services/ReportFile.h"
#include "engine/storage/Folders.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

class StandIns : public testing::Test {
protected:
    StandIns() { BindStandIns(root); }

    template <class T>
    T& Part() {
        return engine.Player().Part<T>();
    }
    static std::string Reports() { return ReadFile(Folders::Persistent() + "/reports.log").value_or(""); }

    SteppedEngine engine;
    Container root;
};

class CampaignEar : public Component {
public:
    std::string campaign;
    void OnAttributionChanged(const std::string& name) { campaign = name; }
    ACTIONS(OnAttributionChanged)
};

}  // namespace

TEST_F(StandIns, EveryLineIsBoundAndKnowsItsDevice) {
    const auto& device = root.Resolve<Device>();
    EXPECT_EQ(device.Platform(), PlatformKind::Android);
    ASSERT_EQ(device.NetworkInterfaces().size(), 1u);
    EXPECT_EQ(device.NetworkInterfaces()[0].addresses[0].address, "127.0.0.1");
    EXPECT_EQ(root.Resolve<Screen>().DotsPerInch(), 160);
    EXPECT_EQ(root.Resolve<Reachability>().Reach(), NetworkReach::Local);
    root.Resolve<Achievements>().Open();
    EXPECT_EQ(Part<AchievementsStandIn>().timesOpened, 1);
}

TEST_F(StandIns, OnlyWebAndStoreAddressesOpen) {
    auto& opener = root.Resolve<UrlOpener>();
    for (const char* address : {"http://game/help", "HTTPS://game", "market://details?id=x"})
        EXPECT_TRUE(opener.Open(address)) << address;
    for (const char* address :
         {"file:///etc/passwd", "javascript:alert(1)", "", "http", "--help", "http://x\n-y", "http://a b"})
        EXPECT_FALSE(opener.Open(address)) << address;
    EXPECT_EQ(Part<UrlOpenerStandIn>().opened.size(), 3u);
}

TEST_F(StandIns, NotificationsReplaceByIdAndAreDueInTime) {
    auto& notifications = root.Resolve<LocalNotifications>();
    auto& standIn = Part<LocalNotificationsStandIn>();
    EXPECT_TRUE(notifications.Initialize());
    notifications.Schedule(60, "Old", "", 1, "regiments");
    notifications.Schedule(60, "New", "", 1, "regiments");
    notifications.Schedule(-5, "Now", "", 2, "events");
    ASSERT_EQ(standIn.pending.size(), 2u);
    EXPECT_EQ(standIn.pending[0].title, "New");
    ASSERT_EQ(standIn.Due().size(), 1u);
    EXPECT_EQ(standIn.Due()[0].title, "Now");
    engine.Step(61, 1);
    EXPECT_EQ(standIn.Due().size(), 2u);
    notifications.CancelAll();
    EXPECT_TRUE(standIn.pending.empty());
    standIn.isAllowed = false;
    EXPECT_FALSE(notifications.Initialize());
}

TEST_F(StandIns, ReportsAreWrittenWithoutCredentials) {
    auto& reports = root.Resolve<CrashReports>();
    std::thread::id answeredOn;
    bool isReady = false;
    reports.CheckReady([&](bool ready) {
        answeredOn = std::this_thread::get_id();
        isReady = ready;
    });
    engine.Step();
    EXPECT_TRUE(isReady);
    EXPECT_NE(answeredOn, std::this_thread::get_id());
    Part<CrashReportsStandIn>().isReady = false;
    reports.CheckReady([&](bool ready) { isReady = ready; });
    engine.Step();
    EXPECT_FALSE(isReady);

    reports.SetUser("17");
    reports.Record("[Notifications]", "OnInitializationFailed", "   at Start");
    root.Resolve<AnalyticsEvents>().Log("LowMemory_is_called");
    engine.Expect("tile missing");
    Errors::Report(GameError("tile missing"));
    const std::string written = Reports();
    for (const char* part :
         {"user 17", "[Notifications]: OnInitializationFailed", "LowMemory_is_called", "GameError: tile missing"})
        EXPECT_TRUE(Contains(written, part)) << part;

    struct Case {
        const char* text;
        const char* safe;
    };
    for (const auto& [text, safe] : {
             Case{"Authorization: Basic abc def\nnext", "Authorization: ***\nnext"},
             {R"({"deviceKey":"ab\"c","userId":"7"})", R"({"deviceKey":"***","userId":"7"})"},
             {"GET /login?token=abc&x=1", "GET /login?token=***&x=1"},
             {"session_token_id = abc, y", "session_token_id = ***, y"},
             {"X-Api-Key: 'a b' c", "X-Api-Key: '***' c"},
             {"COOKIE: a=1; b=2", "COOKIE: ***"},
             {"the token is lost", "the token is lost"},
             {"password=", "password=***"},
             {"Couldn't connect to http://me:opensesame@game:80/x?a=b@c",
              "Couldn't connect to http://***@game:80/x?a=b@c"},
             {R"({"deviceTokens": ["a","b"], "x": 1})", R"({"deviceTokens": ***], "x": 1})"},
             {"\xC4\xB0stanbul: token=abc", "\xC4\xB0stanbul: token=***"},
             {":= ://", ":= ://"},
         })
        EXPECT_EQ(ReportFile::WithoutSecrets(text), safe);
}

TEST_F(StandIns, ACampaignReachesItsListener) {
    auto& attribution = root.Resolve<Attribution>();
    auto& listener = engine.Add<CampaignEar>("Adjust");
    attribution.Start({.appToken = "opensesame", .secret = {4711}});
    attribution.Track("abc123", {{"user", "davorudad_un_7"}}, {}, 4.99, "EUR");
    EXPECT_EQ(attribution.Campaign(), "");
    Part<AttributionStandIn>().SetCampaign("spring");
    EXPECT_EQ(listener.campaign, "");
    engine.Step();
    EXPECT_EQ(listener.campaign, "spring");
    EXPECT_EQ(attribution.Campaign(), "spring");
    EXPECT_TRUE(Contains(Reports(), "abc123 user=davorudad_un_7 revenue 4.99"));
    EXPECT_FALSE(Contains(Reports(), "opensesame") || Contains(Reports(), "4711"));
}

TEST_F(StandIns, ConsentIsGivenInTheNextFrameOrRefused) {
    std::string answers;
    const auto ask = [&] {
        root.Resolve<TrackingConsent>().Request([&](bool granted) { answers += granted ? "yes " : "no "; });
    };
    ask();
    EXPECT_EQ(answers, "");
    engine.Step();
    Part<TrackingConsentStandIn>().isGranted = false;
    ask();
    engine.Step();
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(StandIns, BuyingSucceedsIsCancelledAndFails) {
    auto& store = root.Resolve<StoreBilling>();
    auto& standIn = Part<StoreBillingStandIn>();
    const std::string id = standIn.products.at(0).id;
    std::string heard;
    const auto buy = [&](const std::string& what) {
        store.Buy(what, [&](PurchaseResult result, const StoreReceipt& receipt) {
            heard += std::string(NameOf(result)) + (receipt.id.empty() ? " " : "! ");
        });
        engine.Step();
    };
    buy(id);  // fails, because the store isn't connected
    standIn.isReachable = false;
    store.Connect([&](bool connected) { heard += connected ? "on " : "off "; });
    standIn.isReachable = true;
    store.Connect([&](bool connected) { heard += connected ? "on " : "off "; });
    store.LoadProducts({"none", id}, [&](const std::vector<StoreProduct>& found) {
        heard += std::to_string(found.size()) + found.at(0).currency + " ";
    });
    engine.Step();
    buy("none");
    standIn.nextResult = PurchaseResult::Cancelled;
    buy(id);
    standIn.nextResult = PurchaseResult::Bought;
    buy(id);
    EXPECT_EQ(heard, "Failed off on 1EUR Failed Cancelled Bought! ");
    ASSERT_EQ(store.Pending().size(), 1u);
    store.Finish(store.Pending()[0]);
    EXPECT_TRUE(store.Pending().empty());
}

TEST(StandInsAgain, AReceiptSurvivesARestart) {
    const ScratchFolder scratch;
    const auto& folder = scratch.Path();
    for (const size_t expected : {0u, 1u, 0u}) {
        SteppedEngine engine({.data = folder});
        auto& store = engine.Player().Part<StoreBillingStandIn>();
        ASSERT_EQ(store.Pending().size(), expected);
        if (expected) {
            store.Finish(store.Pending()[0]);
            continue;
        }
        store.Connect([](bool) {});
        if (!std::filesystem::exists(folder / "receipts.json"))
            store.Buy(store.products.at(0).id, [](PurchaseResult, const StoreReceipt&) {});
    }
}

TEST_F(StandIns, TheDebugPanelRunsItsOptions) {
    auto& panel = root.Resolve<DebugPanel>();
    auto& standIn = Part<DebugPanelStandIn>();
    std::string heard;
    const auto listening =
        panel.visibilityChanged.Listen([&](bool visible) { heard += visible ? "shown " : "hidden "; });
    panel.AddOption("KillAllEnemies", [&] { heard += "killed "; });
    standIn.SetVisible(true);
    standIn.SetVisible(true);
    standIn.Run("KillAllEnemies");
    standIn.SetVisible(false);
    EXPECT_EQ(heard, "shown killed hidden ");
    panel.AddOption("KillAllEnemies", [&, text = std::string(100, 'x')] {
        panel.RemoveOption("KillAllEnemies");
        EXPECT_EQ(text.size(), 100u) << "an option may remove itself";
    });
    standIn.Run("KillAllEnemies");
    EXPECT_THROW(standIn.Run("KillAllEnemies"), GameError);
}
