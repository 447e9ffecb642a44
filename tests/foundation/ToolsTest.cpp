/*
 * Runs the tools against a clock and an engine that the tests move by hand, so that durations,
 * file writes and work handed between threads happen at known moments. The usual path is to queue
 * something, call engine.Step for one or more frames, and then compare files, results or stored
 * values with what is expected. Printed output is collected by TakeLines, which hands over the
 * lines since its last call and so empties them for the next check. Threads are the exception to
 * the fixed order: there the tests wait for an atomic value or a promise.
 */
#include "engine/Workers.h"
#include "engine/drawing/Texture.h"
#include "engine/json/Json.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/ScratchFolder.h"
#include "foundation/Fixture.h"
#include "foundation/ParsedReward.h"
#include "foundation/settings/SimpleGeoLoc.h"
#include "foundation/threads/DebugIOThread.h"
#include "foundation/threads/ThreadSafe.h"
#include "foundation/time/Watch.h"
#include "support/SteppedEngine.h"

#include <fstream>

namespace Diza {
namespace {

using Lines = std::vector<std::string>;
using ToolsTest = FoundationTest;

TEST_F(ToolsTest, WatchesCollectWhatWasMeasured) {
    EXPECT_FALSE(Watch::Stop("load"));
    // The rounds last 50 + 50 ms and 125 + 125 ms. This gives the durations 100 and 250 that are
    // printed below, and their average of 175.
    for (const double seconds : {0.1, 0.25}) {
        Watch::Start("load", "start-up");
        clock.Pass(seconds / 2);
        Watch::Start("load");  // continues the running measurement
        clock.Pass(seconds / 2);
        EXPECT_TRUE(Watch::Stop("load"));
    }
    Watch::Start("save");
    // No time passes between start and stop, so the duration is exactly 0.
    EXPECT_EQ(Watch::Stop("save")->time, 0);
    EXPECT_EQ(Watch::Report("load")->results.amount(), 2);
    EXPECT_EQ(TakeLines(), Lines{});

    Watch::PrintReport("load");
    Watch::PrintReport("unknown");
    Watch::PrintExecutions("load");
    // PrintReport leaves the measurements in place, so PrintExecutions can still list them. An
    // unknown name gets its heading and nothing else.
    EXPECT_EQ(TakeLines(), (Lines{"Report for load", "-- Amount: 2, Average: 175", "Report for unknown",
                                  "Executions for load", "-- Amount: 2, Average: 175", "---- Duration: 100 at 09:05:03",
                                  "---- Duration: 250 at 09:05:03"}));
    // PrintExecutions has used up the measurements, so neither a report nor a second listing finds
    // them.
    EXPECT_FALSE(Watch::Report("load"));
    Watch::PrintExecutions("load");
    EXPECT_EQ(TakeLines(), (Lines{"Executions for load", "-- No execution found"}));
}

class IOThreadTest : public FoundationTest {
protected:
    IOThreadTest() { std::filesystem::create_directories(folder / "later"); }
    ~IOThreadTest() override { std::filesystem::remove_all(folder); }

    // Returns an empty text if the file can't be opened, so a comparison with the expected content
    // fails without an exception.
    std::string Read(const std::string& name) const {
        std::stringstream text;
        text << std::ifstream(folder / name).rdbuf();
        return text.str();
    }

    // Must be declared before folder, whose initial value is derived from its path.
    const engine::ScratchFolder scratch;
    const std::filesystem::path folder = scratch.Path() / "files";
    SteppedEngine engine;
};

TEST_F(IOThreadTest, WritesInOrderOneFileAFrame) {
    auto& io = engine.Add<IOThread>();
    io.SetupIO("");
    engine.Step();
    io.SetupIO(folder);
    io.Write("a", "1");
    io.Write("missing/b", "2");  // fails without affecting the others
    io.Write("a", "3");
    // The folder changes after the writes were queued. They must still go to the earlier folder,
    // which the check for later/a confirms.
    io.SetupIO(folder / "later");
    engine.Expect("can't write " + (folder / "missing/b").string());

    engine.Step();
    engine::Workers::Current().Finish();
    // After one step only the first write is done. The last one, which replaces the content with
    // 3, comes two places behind it in the queue.
    EXPECT_EQ(Read("a"), "1");
    engine.Step(3);
    EXPECT_EQ(Read("a"), "3");
    EXPECT_FALSE(std::filesystem::exists(folder / "later/a"));
    EXPECT_EQ(TakeLines()[0], "Writing to " + (folder / "a").string() + " @ 2, wait time is 33 ms");
}

TEST_F(IOThreadTest, DumpsTextures) {
    const auto texture = Make<engine::Texture>(1, 2, std::vector<engine::Texture::Pixel>{{1, 2, 3, 4}, {5, 6, 7, 8}});
    texture->SetName("tile");
    auto& dump = engine.Add<DebugIOThread>();
    dump.OutputFolder = folder;
    dump.IO = engine.Add<IOThread>();
    dump.Files = {texture};
    engine.Step(3);
    // The file has the texture's name and holds four bytes for each pixel, in order. The last one,
    // \10, is octal for 8.
    EXPECT_EQ(Read("tile"), "\1\2\3\4\5\6\7\10");
}

class ThreadSafeTest : public FoundationTest {
protected:
    SteppedEngine engine;
};

TEST_F(ThreadSafeTest, TheClockIsTheDevices) {
    // An hour of server offset must not show in the device's time.
    foundation.serverClientTimeOffset = TimeSpan::TicksPerHour;
    EXPECT_EQ(ThreadSafe::Time::UtcNow(), clock.utc);
    EXPECT_EQ(ThreadSafe::Time::Now(), clock.utc + TimeSpan::FromHours(2));
    // Fractions of a second are cut towards zero. Half a second before 1970 is therefore 0 and not
    // -1, the same as 0.9 seconds after its start.
    EXPECT_EQ(ThreadSafe::Time::EpochTime(DateTime(1970, 1, 1, 0, 0, 0, 900)), 0);
    EXPECT_EQ(ThreadSafe::Time::EpochTime(DateTime(1969, 12, 31, 23, 59, 59, 500)), 0);
}

TEST_F(ThreadSafeTest, WorkGoesToTheMainThreadAndBack) {
    EXPECT_FALSE(ThreadSafe::Tessan3D::Threads::OnMainThread());
    // Zero means that no answer has come yet. The action returns 1 or 2, so the loop below ends
    // even if it runs on the wrong thread, and the test then fails instead of hanging.
    std::atomic<int> result = 0;
    ThreadSafe::Scheduler::StartOnWorkerThread([&] {
        result = ThreadSafe::Scheduler::ExecuteOnMainThread([] { return Foundation::IsMainThread() ? 1 : 2; });
    });
    ThreadSafe::Tessan3D::Init();
    EXPECT_TRUE(ThreadSafe::Tessan3D::Threads::OnMainThread());
    while (result == 0) engine.Step();
    EXPECT_EQ(result, 1);
    // On the main thread the action runs at once. Waiting for a frame would block the very thread
    // that has to run it.
    EXPECT_EQ(ThreadSafe::Scheduler::ExecuteOnMainThread([] { return 3; }), 3);

    // One batch runs in each frame. A failing action doesn't affect the others.
    Lines done;
    ThreadSafe::Scheduler::StartOnMainThread([&] {
        done.push_back("first");
        // Queued while a batch is running, so it belongs to the next one. It is kept although its
        // parent throws right afterwards.
        ThreadSafe::Scheduler::StartOnMainThread([&] { done.push_back("next frame"); });
        throw GameError("spoilt");
    });
    ThreadSafe::Scheduler::StartOnMainThread([&] { done.push_back("second"); });
    engine.Expect("spoilt");
    engine.Step();
    EXPECT_EQ(done, (Lines{"first", "second"}));
    engine.Step();
    EXPECT_EQ(done.size(), 3u);
}

TEST_F(ThreadSafeTest, FailuresFindTheirListener) {
    std::string heard;
    {
        const auto listening = ThreadSafe::Scheduler::ListenToAsyncComputationExceptions(
            [&](const std::exception& error) { heard = error.what(); });
        // The listener takes the exception, so nothing is thrown here. Once listening goes out of
        // scope, the same call throws to its caller.
        ThreadSafe::Scheduler::DispatchException(std::make_exception_ptr(GameError("worker")));
        EXPECT_EQ(heard, "worker");
    }
    EXPECT_THROW(ThreadSafe::Scheduler::DispatchException(std::make_exception_ptr(GameError("alone"))), GameError);
}

TEST_F(ThreadSafeTest, TheEndOfTheGameReleasesWhoWaits) {
    ThreadSafe::Tessan3D::Init();
    engine.Step();
    std::promise<std::string> told;
    ThreadSafe::Scheduler::StartOnWorkerThread([&] {
        try {
            ThreadSafe::Scheduler::ExecuteOnMainThread([] {});
        } catch (const GameError& error) {
            told.set_value(error.what());
        }
    });
    // No frame is run after the worker has started, so its action can't be carried out. Only the
    // error from the ended queue releases it; without that, get() below would wait forever.
    ThreadSafe::MainThreadComputationQueue::Shared()->Object().Destroy();
    EXPECT_EQ(told.get_future().get(), "the main thread ended before it did this work");
}

TEST(SharedRecordsTest, ARewardWithoutAnAmountIsOne) {
    // A missing amount counts as one, while a written 0 is kept.
    EXPECT_EQ(engine::Json::Read<ParsedReward>(R"({"name":"gold","type":"resource"})").amount, 1);
    EXPECT_EQ(engine::Json::Read<ParsedReward>(R"({"name":"gold","amount":0})").amount, 0);
}

TEST_F(ThreadSafeTest, TheCountryIsRememberedWhenThereIsOne) {
    engine.Add<SimpleGeoLoc>();
    engine.Step();
    EXPECT_FALSE(engine::KeyValueStore::Has("localRankingArea"));
    // Both rounds expect SE, so the second component must leave what the first one stored.
    for (const char* country : {"SE", ""}) {
        foundation.countryCode = [country] { return country; };
        engine.Add<SimpleGeoLoc>();
        engine.Step();
        EXPECT_EQ(engine::KeyValueStore::GetText("localRankingArea"), "SE");
    }
}

}  // namespace
}  // namespace Diza
