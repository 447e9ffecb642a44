/*
 * Tests the services a game leans on: stored values, files, folders, the log, error reports and
 * the application's signals. Those about storage work in a folder of their own and pass it to the
 * engine through its settings. To prove that something reached the disk, they read the file
 * directly or start a second engine on the same folder. Errors that a test provokes are announced
 * with Expect before they happen.
 */
#include "engine/Application.h"
#include "engine/Errors.h"
#include "engine/storage/Folders.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/files.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

struct Reporter : base::Object {
    std::vector<std::string> heard;
    // The text is noted before the throw, so a failing listener has still heard its report. It
    // fails at the first report alone and can take later ones normally.
    void OnReport(const std::exception& error, const engine::Object*) {
        heard.push_back(error.what());
        if (heard.size() == 1) throw GameError("the listener failed");
    }
};

}  // namespace

TEST(KeyValueStore, OutlivesTheRunWithTheKindOfEachValue) {
    const ContentFolder folder;
    PlayerSettings settings;
    settings.data = folder.Folder() / "data";
    {
        SteppedEngine engine(settings);
        KeyValueStore::SetInt("count", -3);
        // A whole number stored as a float has to stay a float in the file; otherwise GetInt below
        // would find 5 instead of giving its fallback 9.
        KeyValueStore::SetFloat("volume", 5);
        // The last byte isn't valid UTF-8 and comes back as the replacement character EF BF BD.
        // The quotes and braces must return unchanged.
        KeyValueStore::SetText("name", "Zoë \"{0}\" \xFF");
        KeyValueStore::SetText("empty", "");
        KeyValueStore::SetInt("gone", 1);
        KeyValueStore::Delete("gone");
        // One step is enough to write the values, before Save is called.
        engine.Step();
        EXPECT_NE(ReadFile(settings.data / "values.json").value_or("").find("volume"), std::string::npos)
            << "the device may end the game without notice";
        EXPECT_TRUE(KeyValueStore::Save());
        KeyValueStore::SetInt("late", 1);  // written when the game ends
    }
    // The first engine has ended with the block above, so these values can only come from the
    // file.
    SteppedEngine engine(settings);
    EXPECT_EQ(KeyValueStore::GetInt("count"), -3);
    EXPECT_EQ(KeyValueStore::GetFloat("volume"), 5);
    EXPECT_EQ(KeyValueStore::GetInt("volume", 9), 9) << "of another kind";
    EXPECT_EQ(KeyValueStore::GetText("name"), "Zoë \"{0}\" \xEF\xBF\xBD");
    EXPECT_TRUE(KeyValueStore::Has("empty"));
    EXPECT_FALSE(KeyValueStore::Has("gone"));
    EXPECT_EQ(KeyValueStore::GetInt("late"), 1);
    KeyValueStore::DeleteAll();
    EXPECT_FALSE(KeyValueStore::Has("count"));
}

TEST(KeyValueStore, ADamagedFileIsReportedAndKeptAside) {
    const ContentFolder folder;
    folder.Write("values.json", "{\"count\": 3, \"na");
    PlayerSettings settings;
    settings.data = folder.Folder();
    SteppedEngine engine(settings);
    engine.Expect("values.json:1:17");
    // Nothing is taken from a damaged file, not even the count of 3 that stands whole in it, so
    // the fallback is returned.
    EXPECT_EQ(KeyValueStore::GetInt("count", 5), 5);
    KeyValueStore::SetInt("count", 6);
    EXPECT_TRUE(KeyValueStore::Save());
    EXPECT_EQ(ReadFile(folder.Folder() / "values.json.damaged"), "{\"count\": 3, \"na");
}

TEST(KeyValueStore, AFileThatCannotBeReadIsKeptAsideAndKilledWritesAreRemoved) {
    const ContentFolder folder;
    folder.Write("values.json/identity", "precious");  // this makes the name a folder, which not even root can read
    folder.Write("values.json.damaged", "earlier");
    folder.Write("values.json.2147483600-0.new", "half");
    PlayerSettings settings;
    settings.data = folder.Folder();
    SteppedEngine engine(settings);
    engine.Expect("was set aside");
    KeyValueStore::SetInt("count", 6);
    EXPECT_TRUE(KeyValueStore::Save());
    // The name ending in ".damaged" is taken by an earlier file, so the next one gets a number and
    // neither overwrites the other.
    EXPECT_EQ(ReadFile(folder.Folder() / "values.json.damaged2/identity"), "precious");
    EXPECT_EQ(ReadFile(folder.Folder() / "values.json.damaged"), "earlier");
    EXPECT_FALSE(ReadFile(folder.Folder() / "values.json.2147483600-0.new"));
}

TEST(KeyValueStore, IsSavedWhenTheGamePauses) {
    const ContentFolder folder;
    PlayerSettings settings;
    settings.data = folder.Folder();
    SteppedEngine engine(settings);
    KeyValueStore::SetInt("count", 6);
    engine.Player().SetPaused(true);
    // Save isn't called here; the pause alone has to bring the value into the file.
    engine.Step();
    EXPECT_NE(ReadFile(folder.Folder() / "values.json").value_or("").find("\"count\": 6"), std::string::npos);
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
    const ContentFolder folder;
    const auto file = folder.Folder() / "new" / "file.txt";
    // Makes the missing folder "new" as well.
    WriteFile(file, "one");
    WriteFile(file, "two");
    EXPECT_EQ(ReadFile(file), "two");
    // Counts the entries of the folder: a helper file left by either write would make it 2.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}), 1) << "nothing is left over";
    EXPECT_THROW(WriteFile(folder.Folder() / "new", "a folder has this name"), GameError);
    // Reading a missing file or a folder gives an empty result, while writing to a folder's name
    // throws.
    EXPECT_FALSE(ReadFile(folder.Folder() / "missing"));
    EXPECT_FALSE(ReadFile(folder.Folder()));
}

TEST(Folders, FollowThePlayer) {
    const ContentFolder folder;
    PlayerSettings settings = folder.Settings();
    // The slash at the end must not show up in the path that the game gets.
    settings.data = folder.Folder() / "data/";
    SteppedEngine engine(settings);
    EXPECT_EQ(Folders::Persistent(), (folder.Folder() / "data").string());
    EXPECT_EQ(Folders::Packaged(), folder.Folder().string());
    EXPECT_TRUE(std::filesystem::is_directory(Folders::TemporaryCache()));
}

TEST(Log, FillsItsFormatOnly) {
    // Without a writer the log goes to the error stream, where the test can catch it. The old
    // writer is put back at the end because it is shared by the whole process.
    const auto old = Log::SetWriter(nullptr);
    testing::internal::CaptureStderr();
    // Doubled braces stand for one, so "{{{1}}}" becomes "{5}". The "{1}" that comes in with the
    // first value isn't filled again, and a null in the list prints as nothing.
    Log::Write(LogType::Warning, nullptr, "{{{1}}} {0} {2} {3}", "{1} %s", 5, 0.5f, Value::List{true, nullptr, "x"});
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Warning: {5} {1} %s 0.5 [True, , x]\n");
    EXPECT_THROW(Log::Write(LogType::Log, nullptr, "n={0}"), GameError);
    EXPECT_THROW(Log::Write(LogType::Log, nullptr, "one { brace", 1), GameError);
    Log::SetWriter(old);
}

TEST(Errors, ReachTheirListenersOnTheMainThread) {
    SteppedEngine engine;
    Reporter listener;
    Errors::OnReport().Add(&listener, &Reporter::OnReport);

    engine.Expect("first");
    engine.Expect("the listener failed");
    // Heard at once, as this is the main thread. The listener's own failure is reported too but
    // not handed back to it, which would otherwise add a second entry to what it heard.
    Errors::Report(GameError("first"));

    engine.Expect("from a thread");
    // The thread has been joined, so its report is made, yet the listener hears of it only during
    // the next step, on the main thread.
    std::thread([] { Errors::Try(nullptr, [] { throw std::runtime_error("from a thread"); }); }).join();
    EXPECT_EQ(listener.heard, std::vector<std::string>{"first"});
    engine.Step();
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"first", "from a thread"}));
}

TEST(Application, EndsAndStepsBackWhenAsked) {
    SteppedEngine engine;
    int steppedBack = 0;
    const auto subscription = Application::OnSendToBackground().Listen([&] { ++steppedBack; });
    // Calls its listeners at once and doesn't count as quitting. Quit also shows without a step.
    Application::SendToBackground();
    EXPECT_EQ(steppedBack, 1);
    EXPECT_FALSE(Application::IsQuitting());
    Application::Quit();
    EXPECT_TRUE(Application::IsQuitting());
}
