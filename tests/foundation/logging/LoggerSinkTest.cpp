/*
 * Checks what the single sinks write and how the logger settings decide which lines they show.
 * LoggerSinkTest packs settings into a temporary content folder and starts an engine on it; lines
 * then go through the tag lookup to the standard output, a file, a socket or the engine's log
 * writer. The LoggerSettingsTest cases that need an engine start their own, with faulty, missing
 * or real settings. The output buffer and the log writer are shared by the whole process, so tests
 * that swap them put the old one back.
 */
#include "base/format.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "foundation/Fixture.h"
#include "foundation/logging/CoreCommandLineLoggerHandler.h"
#include "foundation/logging/CoreFileLoggerHandler.h"
#include "foundation/logging/CoreLoggerInitializer.h"
#include "foundation/logging/CoreLoggerTessanHandler.h"
#include "foundation/logging/CoreLoggerUdpHandler.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"

#include <arpa/inet.h>
#include <fstream>
#include <sys/socket.h>
#include <unistd.h>

namespace Diza {
namespace {

constexpr auto Debug = LoggerDavorudad::Davorudad_Debug;
constexpr auto Network = LoggerDavorudad::Davorudad_Network;

// The flags go by position; the fifth one is Error.
TagSettings ErrorsOnly(std::string name) {
    return {std::move(name), "Davorudad", Color::White, false, false, false, false, true, false};
}

/// The packaged settings show errors of Davorudad_Debug, exceptions of Davorudad_Network, and all lines of the engine.
class LoggerSinkTest : public FoundationTest {
protected:
    // A flag left out of the JSON counts as off: Debug names just Error, so its warnings are not
    // shown.
    engine::PlayerSettings Settings() const {
        engine::Class::Of<LoggerSettingsSO>();
        content.Write("resources/VantaroCore/Settings/Logger/LoggerSettings.json", R"({
            "kind": "data", "type": "LoggerSettingsSO", "LoggerCategories": [
                { "CategoryName": "Davorudad", "TagSettingsEntries": [
                    { "TagName": "Debug", "CategoryName": "Davorudad", "Color": "#B2B2B2FF", "Error": true },
                    { "TagName": "Network", "CategoryName": "Davorudad", "Color": "#FF0000FF", "Exception": true } ] },
                { "CategoryName": "Tessan", "TagSettingsEntries": [
                    { "TagName": "Debug", "CategoryName": "Tessan", "Log": true, "Warning": true, "Error": true } ] } ] })");
        return content.Settings();
    }

    // Must be declared before the engine, whose initializer calls Settings() and thereby writes
    // into this folder.
    ContentFolder content;
    SteppedEngine engine{Settings()};
};

/// Replaces the engine's log writer. Like that one, it only supports plain placeholders.
class TestWriter final : public engine::ILogWriter {
public:
    std::vector<std::string> lines;

    // Puts the number of the level in front, such as 0 for an error or 2 for a warning. A format
    // specifier like {0:0.0} would stay as it is, so callers must have resolved it before.
    void Write(engine::LogType type, const engine::Object*, std::string_view format, const Value::List& args) override {
        lines.push_back(std::to_string(static_cast<int>(type)) + " " +
                        ReplaceAll(format, "{0}", args.empty() ? "" : ToText(args[0])));
    }
    void WriteException(const std::exception& error, const engine::Object*) override {
        lines.push_back(std::string("exception ") + error.what());
    }
};

TEST_F(LoggerSinkTest, TheConsoleShowsWhatItsSettingsAdmit) {
    std::ostringstream output;
    // The old buffer has to return before output goes out of scope, or std::cout would be left
    // with a dangling pointer.
    auto* const before = std::cout.rdbuf(output.rdbuf());
    CoreCommandLineLoggerHandler sink({{"Davorudad", {ErrorsOnly("Debug")}}}, false);
    // Error takes a finished text, so the {0} in it is printed unchanged; ErrorFormat below fills
    // it in.
    sink.Error(Debug, "text {0}", nullptr);
    sink.Error(Network, "not listed", nullptr);
    sink.Warning(Debug, "switched off", nullptr);
    sink.Exception(Debug, GameError("switched off"), nullptr);
    sink.SetShowTimestamp(true);
    sink.ErrorFormat(Debug, nullptr, "n={0}", {5});
    // Replaces the settings of a sink in use. With an empty list no tag is found, and what has no
    // settings is not shown.
    sink.SetLoggerCategories({});
    sink.Error(Debug, "no settings", nullptr);
    std::cout.rdbuf(before);
    EXPECT_EQ(output.str(), "[ERROR][Davorudad][Debug] text {0}\n"
                            "[11:05:03.0420][ERROR][Davorudad][Debug] n=5\n");

    // A tag listed twice in one category is refused on construction.
    EXPECT_THROW(CoreCommandLineLoggerHandler({{"A", {ErrorsOnly("B"), ErrorsOnly("B")}}}, false), GameError);
}

TEST_F(LoggerSinkTest, TheFileGrowsLineByLine) {
    const auto folder = content.Folder() / "log";
    CoreFileLoggerHandler sink(folder, "game.txt");
    // The constructor leaves the disk alone; the folder is made with the first line that is
    // written.
    EXPECT_FALSE(std::filesystem::exists(folder));
    sink.ErrorFormat(Debug, nullptr, "n={0}", {5});
    // With no arguments the template is written as it stands instead of failing.
    sink.ErrorFormat(Debug, nullptr, "n={0}", {});
    sink.Error(Debug, "password=abc", nullptr);
    sink.Warning(Debug, "off", nullptr);
    // The sink looks at this setting for each line, so only the exception that follows carries a
    // time.
    LoggerSettingsSO::Instance()->LogTime = true;
    sink.Exception(Network, std::runtime_error("lost"), nullptr);
    sink.Error(Network, "exceptions only", nullptr);
    // This sink accepts text alone as a message and throws for a number.
    EXPECT_THROW(sink.Error(Debug, 5, nullptr), GameError);

    std::stringstream text;
    // The sink is still alive here, so its lines must already have reached the file and not wait
    // in a buffer.
    text << std::ifstream(folder / "game.txt").rdbuf();
    EXPECT_EQ(text.str(), "[ERROR]  [Davorudad][Debug] n=5\n"
                          "[ERROR]  [Davorudad][Debug] n={0}\n"
                          "[ERROR]  [Davorudad][Debug] password=***\n"
                          "[EXCEPTION] [11:05:03.0420] [Davorudad][Network] lost\n");

    // A device cannot serve as a folder. Construction still succeeds, and the failure comes with
    // the first line.
    CoreFileLoggerHandler nowhere("/dev/null", "game.txt");
    EXPECT_ANY_THROW(nowhere.Error(Debug, "text", nullptr));
}

TEST_F(LoggerSinkTest, TheViewerGetsOneDatagramALine) {
    const int receiver = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(receiver, reinterpret_cast<sockaddr*>(&address), size), 0);
    // The port was left at zero, so bind picked a free one; this reads back which.
    getsockname(receiver, reinterpret_cast<sockaddr*>(&address), &size);
    // Does not wait: with nothing received recv returns -1, which becomes an empty text. The
    // buffer is larger than the largest datagram, so the size measured below is the size sent.
    const auto next = [&] {
        std::string text(70000, '\0');
        text.resize(std::max<ssize_t>(recv(receiver, text.data(), text.size(), MSG_DONTWAIT), 0));
        return text;
    };

    CoreLoggerUdpHandler sink("127.0.0.1", ntohs(address.sin_port));
    // The settings admit only exceptions for this tag, yet the warning is sent: they give the
    // viewer its colour but do not filter.
    sink.Warning(Network, "hi", nullptr);
    EXPECT_TRUE(next().starts_with("[Level]:warning|[Category]:Davorudad_Network|"
                                   "[Tag]:Com.Vantaro.Core.Frontend.Logger.LoggerDavorudad|"
                                   "[Color]:RGBA(1.000, 0.000, 0.000, 1.000)|[Content]:hi|[Stacktrace]:"));
    // An overlong line is cut to the largest IPv4 datagram: 65535 bytes less 20 for the IP header
    // and 8 for the UDP header leave 65507.
    sink.Error(LoggerSSO::SSO_Native, std::string(100000, 'x'), nullptr);
    EXPECT_EQ(next().size(), 65507u);
    close(receiver);

    // The address must be numeric; a host name is refused.
    EXPECT_THROW(CoreLoggerUdpHandler("localhost", 1), GameError);
}

TEST_F(LoggerSinkTest, TheEnginesLogGoesThroughTheCoreLogger) {
    const auto console = std::make_shared<TestWriter>();
    // The writer is set before the initializer is added, so that the redirected lines end up in
    // it.
    const auto before = engine::Log::SetWriter(console);
    engine.Add<CoreLoggerInitializer>();
    EXPECT_TRUE(CoreLoggerTessanRedirect::IsEnabled());

    // An assert arrives with the number 0, like an error.
    engine::Log::Write(engine::LogType::Assert, nullptr, "engine {0}", 5);
    engine::Log::Write(engine::LogType::Log, nullptr, "engine");
    engine::Log::WriteException(GameError("broken"));
    CoreLogger::Error(Debug, "{x}");
    // 1.25 becomes 1.3 and the doubled braces become {0}. That text must reach the writer as an
    // argument, because the writer would fill in a {0} found in the format.
    CoreLogger::ErrorFormat(Debug, nullptr, "{0:0.0} of {{0}}", {1.25});
    CoreLogger::ErrorFormat(Debug, nullptr, "token={0}", {"abc"});
    // Missing from the lines below: Network has Exception on but Error off, and this sink goes by
    // Error for exceptions too.
    CoreLogger::Exception(Network, GameError("follows the errors here"));
    CoreLogger::ErrorFormat(Debug, nullptr, "n={0}", {});  // the sink catches the error
    EXPECT_EQ(console->lines, (std::vector<std::string>{
                                  "0 <color=#FFFFFFFF>[Tessan][Debug] engine 5</color>",
                                  "3 <color=#FFFFFFFF>[Tessan][Debug] engine</color>",
                                  "exception broken",
                                  "0 <color=#B2B2B2FF>[Davorudad][Debug] {x}</color>",
                                  "0 <color=#B2B2B2FF>[Davorudad][Debug] 1.3 of {0}</color>",
                                  "0 <color=#B2B2B2FF>[Davorudad][Debug] token=***</color>",
                              }));

    console->lines.clear();
    engine.Add<CoreLoggerInitializer>();  // has no effect here
    engine::Log::Write(engine::LogType::Warning, nullptr, "once");
    // A single line with a single tag shows that the second initializer did not wrap the writer
    // again.
    EXPECT_EQ(console->lines, std::vector<std::string>{"2 <color=#FFFFFFFF>[Tessan][Debug] once</color>"});

    // With another Foundation in place, enabling has to work anew although the engine's log was
    // redirected before, and still tag the line once.
    const Foundation ofASecondGame;
    CoreLoggerTessanRedirect::Enable();
    engine::Log::Write(engine::LogType::Warning, nullptr, "again");
    EXPECT_EQ(console->lines.back(), "2 <color=#FFFFFFFF>[Tessan][Debug] again</color>");
    engine::Log::SetWriter(before);
}

TEST_F(LoggerSinkTest, WithoutTheRedirectAFailingLineIsTold) {
    const auto console = std::make_shared<TestWriter>();
    CoreLoggerTessanHandler sink(console);
    // The missing argument makes formatting fail. The sink reports that to the engine and writes
    // nothing to the console, and the expectation must be set before the call.
    engine.Expect("Error logging [ErrorFormat] message my Tag [Davorudad_Debug] and Message n={0}.");
    sink.ErrorFormat(Debug, nullptr, "n={0}", {});
    engine.Expect("Error logging [Error] message with Tag [Davorudad_Debug] and Message 5.");
    sink.Error(Debug, 5, nullptr);
    EXPECT_EQ(console->lines, std::vector<std::string>{});
}

TEST_F(LoggerSinkTest, TheStandardOutputBecomesLinesOfTheLog) {
    auto* const before = std::cout.rdbuf();
    ConsoleLogRedirector::Redirect();
    std::cout << "ab";
    std::cout << 'c' << std::endl;
    // The second flush finds nothing gathered and must not add an empty line.
    std::cout << "flushed" << std::flush << std::flush;
    // Never flushed, so it does not become a line when the old buffer returns.
    std::cout << "rest";
    std::cout.rdbuf(before);
    EXPECT_EQ(engine.Notices(), (std::vector<std::string>{"{0} | abc\n", "{0} | flushed"}));
}

TEST(LoggerSettingsTest, ACategoryIsBroughtUpToDate) {
    LoggerCategory category{"Davorudad", {ErrorsOnly("Debug"), ErrorsOnly("Old")}};
    // First step of an update: entries are marked as outdated, AddTag confirms those it meets
    // again, and RemoveInvalids drops the others, here "Old".
    for (TagSettings& entry : category.TagSettingsEntries) entry.IsStillValid = false;
    // An entry that exists keeps its own flags: Error stays on although false is passed here.
    category.AddTag({"Debug", "", Color::Red, true, true, true, true, false, true});
    category.AddTag({"New", "", Color::Red, true, false, false, false, false, false});
    category.RemoveInvalids();
    ASSERT_EQ(category.TagSettingsEntries.size(), 2u);
    EXPECT_TRUE(category.TagSettingsEntries[0].Error && !category.TagSettingsEntries[0].Verbose) << "as authored";
    EXPECT_EQ(category.TagSettingsEntries[1].CategoryName, "Davorudad");

    // The leading 1 goes, the 2 after it stays, and the space, hyphen, underscore and dot are
    // removed.
    EXPECT_EQ(CoreLoggerTessanHelpers::RemoveSpecialChars("12 my-tag_name.x"), "2mytagnamex");
    EXPECT_EQ(CoreLoggerTessanHelpers::GetDefaultColor().ToHtml(), "B2B2B2FF");
}

TEST(LoggerSettingsTest, ThePackagedSettingsShowTheErrorsOfEveryTag) {
    engine::Class::Of<CoreLoggerSettings>();
    SteppedEngine engine({.content = "content"});
    const Foundation foundation;
    ASSERT_TRUE(LoggerSettingsSO::Instance());
    const TagTable tags(LoggerSettingsSO::Instance()->LoggerCategories);
    // The arguments serve only to deduce the tag types; each type supplies its table of names,
    // whose rows are looked up in the settings.
    const auto expectAll = [&]<class... Tags>(Tags...) {
        for (const EnumTable* names : {&NamesOf<Tags>()...})
            for (const EnumRow& row : names->rows) {
                const LoggerTagType type{"", names};
                const TagSettings* settings = tags.Find(*LoggerTag::Find(type, row.name));
                EXPECT_TRUE(settings && settings->Error) << row.name;
            }
    };
    // A tag type is covered only if it is listed here, so a new one has to be added by hand.
    expectAll(LoggerDavorudad(), TessanRedirectCategory(), CoreLoggerTags(), CoreChatLoggerEnum(), ShopLoggerEnum(),
              LoggerSSO(), LoggerPayment(), NetworkLoggerEnum(), FsmLogEnum());
}

TEST(LoggerSettingsTest, FaultySettingsLeaveTheEnginesLogAsItWas) {
    engine::Class::Of<LoggerSettingsSO>();
    ContentFolder content;
    content.Write("resources/VantaroCore/Settings/Logger/LoggerSettings.json",
                  R"({"kind": "data", "type": "LoggerSettingsSO", "LoggerCategories": [
                      {"CategoryName": "Shop", "TagSettingsEntries": [{"TagName": "A"}, {"TagName": "A"}]}]})");
    SteppedEngine engine(content.Settings());
    const Foundation foundation;
    // The duplicate tag makes enabling fail. It must not leave the log half redirected, which the
    // report below proves by still reaching the engine.
    EXPECT_THROW(CoreLoggerTessanRedirect::Enable(), GameError);
    engine.Expect("still reported");
    engine::Errors::Report(GameError("still reported"));
}

TEST(LoggerSettingsTest, WithoutSettingsNothingShows) {
    SteppedEngine engine({.content = "/nowhere"});
    const Foundation foundation;
    EXPECT_FALSE(LoggerSettingsSO::Instance());
    const auto console = std::make_shared<TestWriter>();
    // With no settings to consult, the sink must drop the line quietly instead of failing on the
    // null instance.
    CoreLoggerTessanHandler(console).Error(Debug, "text", nullptr);
    EXPECT_EQ(console->lines, std::vector<std::string>{});
}

}  // namespace
}  // namespace Diza
