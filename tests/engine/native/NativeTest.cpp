/*
 * Calls platform classes by name and checks the answers of the parts that play the platform here.
 * Calls go out through NativeClass and NativeObject; answers come back as messages that name an
 * object by path and one of its actions, here those of Receiver. A message waits for the next step
 * of the engine, so the tests call, step and then look at what was heard. Part reaches into the
 * running player to choose how a later call turns out.
 */
#include "engine/Application.h"
#include "engine/native/NativeStandIns.h"
#include "engine/services/StandIns.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// An object that the platform calls by name.
class Receiver : public Component {
public:
    // Grows with each message, so it shows their order; a test that wants just the next one clears
    // it first.
    std::string heard;

    void SSO_Tessan_AuthenticationSuccess(const std::string& provider) { heard += "in " + provider + " "; }
    void SSO_Tessan_AuthenticationFailed(const std::string& error) { heard += error; }
    void SSO_Tessan_SignedOut(const std::string& provider) { heard += "out " + provider + " "; }
    void Native_CoreLogger_Error(const std::string& line) { heard += line; }
    ACTIONS(SSO_Tessan_AuthenticationSuccess, SSO_Tessan_AuthenticationFailed, SSO_Tessan_SignedOut,
            Native_CoreLogger_Error)
};

class Native : public testing::Test {
protected:
    // Returns the player's own part and not a copy, so setting errorCode or hasStore through it
    // changes what later calls do.
    template <class T>
    T& Part() {
        return engine.Player().Part<T>();
    }
    SteppedEngine engine;
};

}  // namespace

TEST_F(Native, AnswersArriveByPathInTheNextFrame) {
    SceneObject& root = SceneObject::Make("Modules");
    auto& receiver = engine.Add<Receiver>("SignOn", &root);
    // The message comes from another thread. Joining it first proves that the empty text below
    // means "waiting for the step" and not "not sent yet".
    std::thread([] { NativeBridge::Deliver("Modules/SignOn/", "Native_CoreLogger_Error", "a|b"); }).join();
    EXPECT_EQ(receiver.heard, "");
    engine.Step();
    EXPECT_EQ(receiver.heard, "a|b");

    // The object is still there when the message is sent and gone when it is due, so the path must
    // be looked up at delivery.
    NativeBridge::Deliver("Modules/SignOn/", "Native_CoreLogger_Error", "late");
    root.Destroy();
    engine.Step();
    const auto notices = engine.Notices();
    ASSERT_EQ(notices.size(), 1u) << "a missing object is a warning";
    EXPECT_TRUE(Contains(notices[0], "Modules/SignOn"));
}

TEST_F(Native, UnknownNamesAndWrongArgumentsAreErrors) {
    EXPECT_THROW(NativeClass("com.vantaro.None"), NativeError);
    const NativeClass info("com.vantaro.core.deviceinfolib.DeviceInfo");
    // The cases differ in what is wrong: an unknown method, a known one with the wrong result
    // type, an unknown field, a class that can't be created, a missing argument and one of the
    // wrong type. A call on an empty object is a fault of its own type.
    EXPECT_THROW(info.CallStatic<std::string>("GetNothing"), NativeError);
    EXPECT_THROW(info.CallStatic<int>("GetDeviceModel"), NativeError);
    EXPECT_THROW(NativeClass("android.os.Build").GetStatic<std::string>("NONE"), NativeError);
    EXPECT_THROW(NativeClass("android.os.Build").New(), NativeError);
    EXPECT_THROW(NativeClass("android.net.Uri").CallStatic<NativeObject>("parse"), NativeError);
    EXPECT_THROW(NativeClass("android.net.Uri").CallStatic<NativeObject>("parse", 1), NativeError);
    EXPECT_THROW(NativeObject().Call("toString"), MissingObject);
    // The next test asks for this class again, so in a shared run the removal must not outlast
    // this test's engine.
    NativeBridge::RemoveClass("java.util.Locale");
    EXPECT_THROW(NativeClass("java.util.Locale"), NativeError);
}

TEST_F(Native, TheDeviceIsTheOneOfItsFile) {
    const NativeClass info("com.vantaro.core.deviceinfolib.DeviceInfo");
    EXPECT_TRUE(info.New());
    const DeviceFacts& facts = Part<DeviceStandIn>().facts;
    EXPECT_EQ(facts.model, "LT-10");
    EXPECT_EQ(info.CallStatic<std::string>("GetDeviceModel"), facts.model);
    EXPECT_EQ(NativeClass("android.os.Build").GetStatic<std::string>("BRAND"), facts.brand);
    const auto locale = NativeClass("java.util.Locale").CallStatic<NativeObject>("getDefault");
    EXPECT_EQ(locale.Call<std::string>("getLanguage") + locale.Call<std::string>("getCountry"), "enUS");

    int hidden = 0;
    const auto listening = Application::OnSendToBackground().Listen([&] { ++hidden; });
    // No step follows, so the event must be raised within the call itself.
    EXPECT_TRUE(NativeBridge::Activity().Call<bool>("moveTaskToBack", true));
    EXPECT_EQ(hidden, 1);
}

TEST_F(Native, RatingOpensTheStoreAndElseTheWeb) {
    const auto start = [](const std::string& address) {
        const auto uri = NativeClass("android.net.Uri").CallStatic<NativeObject>("parse", address);
        const auto intent = NativeClass("android.content.Intent").New("android.intent.action.VIEW", uri);
        intent.Call("addFlags", 0x48080000);
        return NativeClass("com.vantaro.core.frontend.AppRating.ActivityStarter")
            .New()
            .Call<bool>("StartActivityWithIntent", NativeBridge::Activity(), intent);
    };
    const std::string package = NativeBridge::Activity().Call<std::string>("getPackageName");
    EXPECT_TRUE(start("market://details?id=" + package));
    EXPECT_EQ(Part<UrlOpenerStandIn>().opened, std::vector<std::string>{"market://details?id=com.diza.game"});
    // Without a store the "market:" address fails with false instead of an error, which tells the
    // caller to try the web address.
    Part<UrlOpenerStandIn>().hasStore = false;
    EXPECT_FALSE(start("market://details?id=" + package));
    EXPECT_TRUE(start("http://store/details?id=" + package));
}

TEST_F(Native, OnePlayerSignsInOutAndFailsOnRequest) {
    auto& receiver = engine.Add<Receiver>("SignOn");
    const auto signOn = NativeClass("com.vantaro.core.singlesignon.tessan.SingleSignOnTessanToNative")
                            .CallStatic<NativeObject>("sharedInstance");
    // The path must match the receiver's name and be set before authenticate, whose answer is sent
    // to it.
    signOn.Call("setListener", "SignOn/");
    EXPECT_FALSE(signOn.Call<bool>("isAuthenticated", 2));
    EXPECT_EQ(signOn.Call<std::string>("getPlayerId", 2), "");

    Part<NativeSignIn>().errorCode = 2;
    signOn.Call("authenticate", 2, true, false, nullptr);
    engine.Step();
    EXPECT_EQ(receiver.heard,
              R"({"Provider":2,"Error":{"ErrorCode":2,"NativeErrorCode":-1,"Message":"Sign-in failed"}})");

    // Otherwise the error text from above would stand before "in 2 out 2 ".
    receiver.heard.clear();
    Part<NativeSignIn>().errorCode = 0;
    signOn.Call("authenticate", 2, true, false, "client");
    EXPECT_EQ(receiver.heard, "");
    engine.Step();
    EXPECT_TRUE(signOn.Call<bool>("isAuthenticated", 2));
    // Signing in to provider 2 must not count for another one.
    EXPECT_FALSE(signOn.Call<bool>("isAuthenticated", 3));
    EXPECT_EQ(signOn.Call<std::string>("getPlayerId", 2), "local-player");
    signOn.Call("signOut", 2);
    engine.Step();
    EXPECT_EQ(receiver.heard, "in 2 out 2 ");
    EXPECT_FALSE(signOn.Call<bool>("isAuthenticated", 2));
}

TEST_F(Native, TheLoggersLinesGoToItsListener) {
    auto& receiver = engine.Add<Receiver>("Logger");
    const NativeClass logger("com.vantaro.core.corelogger.CoreLogger");
    logger.New();
    logger.CallStatic("SetListener", "Logger/");
    // The bars are part of the line: it must arrive whole, as one argument.
    Part<NativeLogger>().Write("Native_CoreLogger_Error", "LoggerPayment|Payment|declined");
    engine.Step();
    EXPECT_EQ(receiver.heard, "LoggerPayment|Payment|declined");
}
