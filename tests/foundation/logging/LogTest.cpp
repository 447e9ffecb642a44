/*
 * Follows log calls from CoreLogger, DebugLog and the native bridge to the registered sinks, the
 * remote transport and the error recorder. ErrorSink turns what it receives into text in the
 * fixture's sunk. TakeSunk and TakeLines hand over what has gathered and leave nothing behind, so
 * an expectation covers just the calls since the previous take. SetMetaData picks the route of
 * DebugLog: with local logging its errors go to the sinks, otherwise its lines go to the
 * transport.
 */
#include "engine/native/NativeStandIns.h"
#include "foundation/Fixture.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/CoreLoggerNativeBridge.h"
#include "foundation/logging/CoreLoggerService.h"
#include "foundation/logging/RemoteLogger.h"
#include "foundation/logging/credentials.h"
#include "support/SteppedEngine.h"

#include <thread>

namespace Diza {
namespace {

struct BuildData {
    bool UsesLocalCoreLogger;
};

/// Receives only errors and exceptions.
class ErrorSink : public Object, public ICoreLoggerHandlerError, public ICoreLoggerHandlerException {
public:
    // Keeps a reference, so the vector must outlive the last call that reaches the sink.
    explicit ErrorSink(std::vector<std::string>& lines) : _lines(lines) {}

    void Error(LoggerTag tag, const Value& message, const engine::Object*) override {
        _lines.push_back(std::string(tag.Name()) + " " + CoreLoggerHelpers::GetString(message));
    }
    // Keeps the raw template and the argument count, which shows that formatting is left to the
    // sink: "{0}" with {1} is recorded as "{0} +1".
    void ErrorFormat(LoggerTag tag, const engine::Object*, std::string_view message, const Value::List& args) override {
        _lines.push_back(std::string(tag.Name()) + " " + std::string(message) + " +" + std::to_string(args.size()));
    }
    void Exception(LoggerTag tag, const std::exception& exception, const engine::Object*) override {
        _lines.push_back(std::string(tag.Name()) + " " + exception.what());
    }

private:
    std::vector<std::string>& _lines;
};
// Differs from ErrorSink in its type alone, which is enough to be registered beside it.
class SecondSink final : public ErrorSink {
public:
    using ErrorSink::ErrorSink;
};

class LogTest : public FoundationTest {
protected:
    using Lines = std::vector<std::string>;
    Lines TakeSunk() { return std::exchange(sunk, {}); }

    Lines sunk;
};

TEST_F(LogTest, TheCoreLoggerHasOneSinkOfAClassForEachLevel) {
    // Without a sink the line is dropped, not kept for later: the first TakeSunk below does not
    // contain it.
    CoreLogger::Error(LoggerDavorudad::Davorudad_Shop, "nobody listens");

    EXPECT_TRUE(CoreLogger::AddHandler(Make<ErrorSink>(sunk)));
    EXPECT_FALSE(CoreLogger::AddHandler(Make<ErrorSink>(sunk)));
    EXPECT_TRUE(CoreLogger::AddHandler(Make<SecondSink>(sunk)));
    CoreLogger::Error(LoggerDavorudad::Davorudad_Shop, "closed");
    // Neither sink implements a handler for warnings, so the two lines expected next both stem
    // from the error above.
    CoreLogger::Warning(LoggerDavorudad::Davorudad_Shop, "not for them");
    EXPECT_EQ(TakeSunk(), (Lines{"Davorudad_Shop closed", "Davorudad_Shop closed"}));

    // Removal goes by the exact type: the ErrorSink stays although SecondSink derives from it, and
    // the calls below therefore give one line each.
    EXPECT_TRUE(CoreLogger::RemoveHandler(typeid(SecondSink)));
    EXPECT_FALSE(CoreLogger::RemoveHandler(typeid(SecondSink)));
    CoreLogger::Error(LoggerSSO::SSO_Native, nullptr);
    CoreLogger::ErrorFormat(LoggerSSO::SSO_Native, nullptr, "{0}", {1});
    CoreLogger::Exception(LoggerSSO::SSO_Native, GameError("gone"));
    EXPECT_EQ(TakeSunk(), (Lines{"SSO_Native Null", "SSO_Native {0} +1", "SSO_Native gone"}));
}

TEST_F(LogTest, DebugLinesOfTheCoreLoggerVanishWithTheirArguments) {
    [[maybe_unused]] bool wasMade = false;
    // The assignment inside the argument would set the flag if the argument were evaluated, so a
    // false flag proves that the macro drops the whole call.
    CORE_LOGGER_DEBUG(Warning(LoggerDavorudad::Davorudad_Shop, (wasMade = true, "text")));
    EXPECT_FALSE(wasMade);
}

TEST_F(LogTest, LocallyOnlyErrorsShow) {
    DebugLog::SetMetaData(BuildData{true});
    CoreLogger::AddHandler(Make<ErrorSink>(sunk));
    DebugLog::Error("Load failed: {0}", "x");
    EXPECT_EQ(TakeSunk(), Lines{"Davorudad_Debug 09:05:03.042: Load failed: x"});
    // One argument cannot fill index 1. The line must still arrive, so the template is shown as it
    // stands.
    DebugLog::Error("Load failed: {1}", "x");
    EXPECT_EQ(TakeSunk(), Lines{"Davorudad_Debug 09:05:03.042: Load failed: {1}"});

    DebugLog::Warning("w");
    DebugLog::Notice("n");
    DebugLog::Info("i");
    DebugLog::Debug("d");
    DebugLog::SilentWarning("s");
    DebugLog::AddBreadcrumb("b");
    // Goes past both the sinks and the transport to the recorder, with its placeholder already
    // filled in.
    DebugLog::SilentError("Missing {0}", 7);
    EXPECT_EQ(TakeSunk(), Lines{});
    EXPECT_EQ(TakeLines(), Lines{});
    EXPECT_EQ(recorder.reports, Lines{"[SilentError] Missing 7"});
}

TEST_F(LogTest, RemotelyTheVerbosityDecides) {
    DebugLog::SetMetaData(BuildData{false});
    DebugLog::Error("e {0}", 1);
    DebugLog::Info("i {0}", 2);
    DebugLog::BattleLog("never {0}", 3);
    // Gives two lines, the bare text and one with the time in front. The braces are no placeholder
    // here and stay.
    DebugLog::AddBreadcrumb("Tapped {x}");
    EXPECT_EQ(TakeLines(), (Lines{"e 1", "i 2", "Tapped {x}", "09:05:03.042: Tapped {x}"}));

    // At 40 a DebugLog error is held back while a direct RemoteLogger line of severity Error
    // passes, so the level of the DebugLog method does not count.
    RemoteLogger::SetVerbosity(40);
    DebugLog::Error("every line counts as debug output");
    RemoteLogger::Log("but this one", LogSeverity::Error);
    EXPECT_EQ(TakeLines(), Lines{"but this one"});

    RemoteLogger::SetVerbosity(99);
    // A line logged without a transport is lost, not queued: nothing turns up once the transport
    // is back.
    foundation.logTransport = nullptr;
    DebugLog::Error("dropped");
    foundation.logTransport = transport;
    EXPECT_EQ(TakeLines(), Lines{});
}

TEST_F(LogTest, CredentialsStayInTheGame) {
    // Pairs a line with its masked form. In the first case the escaped quote in a\"b must not end
    // the value, or the rest of the secret would show; "n":1 after it has to survive. Where both
    // texts are equal, the case guards against masking too much, as with a token name followed by
    // an object or a password without a value.
    const struct {
        const char* line;
        const char* shown;
    } cases[] = {
        {R"({"userId":"5","secret":"a\"b","n":1})", R"({"userId":"5","secret":"***","n":1})"},
        {R"(payload: "{\"deviceKey\": \"abc\",\"n\":1}")", R"(payload: "{\"deviceKey\": \"***\",\"n\":1}")"},
        {"https://a.b/c?Token=abc&x=1", "https://a.b/c?Token=***&x=1"},
        {"https://a.b/?message=%22password%22%3A%22abc%22%2C1", "https://a.b/?message=%22password%22%3A%22***%22%2C1"},
        {"X-Authorization: TKV 5:abc=\nDate: 1", "X-Authorization: ***\nDate: 1"},
        {"CONNECT\npasscode:abc\nhost:h", "CONNECT\npasscode:***\nhost:h"},
        {R"({"chatUserToken":"abc"})", R"({"chatUserToken":"***"})"},
        {R"(RewardToken = 5, "GUA_1_token":{"stock":2})", R"(RewardToken = 5, "GUA_1_token":{"stock":2})"},
        {"a token of friendship", "a token of friendship"},
        {"password", "password"},
        {"password=", "password="},
    };
    for (const auto& [line, shown] : cases) EXPECT_EQ(WithoutCredentials(line), shown);

    DebugLog::Info("Sending {0}", R"({"password":"abc"})");
    // Neither the template nor the argument gives the secret away alone, so masking has to run on
    // the formatted text.
    DebugLog::Info("password={0}", "abc");
    EXPECT_EQ(TakeLines(), (Lines{R"(Sending {"password":"***"})", "password=***"}));
    DebugLog::SilentError("token: {0}", "abc");
    EXPECT_EQ(recorder.reports, Lines{"[SilentError] token: ***"});
}

TEST_F(LogTest, NativeErrorsFindTheirTag) {
    SteppedEngine engine;
    CoreLogger::AddHandler(Make<ErrorSink>(sunk));
    auto& object = engine.Add<CoreLoggerNativeBridge>("Listener").Object();
    const std::string tags = "Com.Vantaro.Core.Frontend.Logger.LoggerPayment";

    // The first two bars separate type, tag and message; later ones belong to the message, hence
    // "declined|code 7".
    object.Send(CoreLoggerNativeExposedApi::Error, tags + "|Payment_NativePurchase|declined|code 7");
    object.Send(CoreLoggerNativeExposedApi::Warning, tags + "|Payment_NativePurchase|declined");
    // Lines with fewer than three fields are dropped without a notice.
    for (const char* line : {"", "LoggerPayment|x"}) object.Send(CoreLoggerNativeExposedApi::Error, line);
    EXPECT_EQ(TakeSunk(), Lines{"Payment_NativePurchase declined|code 7"});
    EXPECT_EQ(engine.Notices(), Lines{});

    object.Send(CoreLoggerNativeExposedApi::Error, tags + "|Payment_Unknown|x");
    // The tag exists, but its type must be given by the full name, so the short one is reported as
    // not found.
    object.Send(CoreLoggerNativeExposedApi::Info, "LoggerPayment|Payment_NativePurchase|x");
    EXPECT_EQ(TakeSunk(), Lines{});
    ASSERT_EQ(engine.Notices().size(), 2u);
    EXPECT_THAT(engine.Notices()[0], testing::HasSubstr("Could not parse: " + tags + ".Payment_Unknown"));
    EXPECT_THAT(engine.Notices()[1], testing::HasSubstr("Could not find type: LoggerPayment"));
}

TEST_F(LogTest, ThePluginSendsItsLinesToTheListener) {
    SteppedEngine engine;
    CoreLogger::AddHandler(Make<ErrorSink>(sunk));
    auto& parent = engine::SceneObject::Make("(singleton) Modularity");
    // The path has to match the names of the parent and child objects, since the plugin's lines
    // are addressed to the listener by it.
    const CoreLoggerService service(engine::SceneObject::Make("LoggerNativeModule", &parent),
                                    "(singleton) Modularity/LoggerNativeModule/");
    engine.Player().Part<engine::NativeLogger>().Write(
        "Native_CoreLogger_Error", "Com.Vantaro.Core.Frontend.Logger.LoggerSSO|SSO_Native|no account");
    engine.Step();
    EXPECT_EQ(TakeSunk(), Lines{"SSO_Native no account"});

    engine::NativeBridge::RemoveClass(AndroidNativeWrapper::MainClassName);
    // Must precede the constructor below, which reports this error as the plugin's class is gone.
    engine.Expect("Android CoreLogger plugin not found: ");
    const CoreLoggerService withoutPlugin(parent, "(singleton) Modularity/");
}

TEST_F(LogTest, ThreadsMayLogWhileSinksComeAndGo) {
    // Counts atomically because four threads call it at once; the shared vector of ErrorSink would
    // not stand that.
    struct CountingSink final : ErrorSink {
        using ErrorSink::ErrorSink;
        std::atomic<int> count = 0;
        void Error(LoggerTag, const Value&, const engine::Object*) override { ++count; }
    };
    DebugLog::SetMetaData(BuildData{true});
    const auto counter = Make<CountingSink>(sunk);
    CoreLogger::AddHandler(counter);

    std::vector<std::thread> threads;
    for (int thread = 0; thread < 4; ++thread)
        threads.emplace_back([] {
            for (int line = 0; line < 500; ++line) DebugLog::Error("parse error {0}", line);
        });
    // Takes exceptions only, so adding and removing it changes the set of handlers without
    // touching the count.
    struct Visitor final : Object, ICoreLoggerHandlerException {
        void Exception(LoggerTag, const std::exception&, const engine::Object*) override {}
    };
    for (int i = 0; i < 500; ++i) {
        CoreLogger::AddHandler(Make<Visitor>());
        CoreLogger::RemoveHandler(typeid(Visitor));
    }
    // All threads must end before the count is read: 4 threads with 500 lines each make 2000, so
    // none was lost or delivered twice.
    for (auto& thread : threads) thread.join();
    EXPECT_EQ(counter->count, 2000);
}

}  // namespace
}  // namespace Diza
