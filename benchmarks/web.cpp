#include "engine/Player.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/Digest.h"
#include "engine/storage/Folders.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "engine/web/WebRequest.h"
#include "gameserver/Server.h"
#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <fstream>
#include <malloc.h>
#include <random>
#include <thread>

using namespace engine;

namespace {

constexpr int Requests = 1000;

/// A player with its files in a temporary folder.
class Steps {
public:
    explicit Steps(bool isStepped) : _player{{.data = _folder.Path(), .isStepped = isStepped}} {}
    Player* operator->() { return &_player; }

private:
    const ScratchFolder _folder;
    Player _player;
};

using Clock = std::chrono::steady_clock;

double Microseconds(Clock::duration span) { return std::chrono::duration<double, std::micro>(span).count(); }

/// Reports the median, which isn't affected by other work of the machine.
void SetMedian(benchmark::State& state, std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2));
    state.counters["median request, us"] = times[times.size() / 2];
}

/// The milliseconds for which this thread has worked.
double OwnWork() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

size_t Append(char* bytes, size_t, size_t size, void* text) {
    static_cast<std::string*>(text)->append(bytes, size);
    return size;
}

/// Sends 1,000 requests of 1 KB one after the other, with the library alone.
void PlainLoop(benchmark::State& state) {
    gameserver::Server server;
    server.Route("/", gameserver::Answer{200, std::string(1024, 'x')});
    std::vector<double> times;
    for (auto _ : state) {
        CURL* handle = curl_easy_init();
        for (int i = 0; i < Requests; ++i) {
            const auto start = Clock::now();
            std::string text;
            curl_easy_setopt(handle, CURLOPT_URL, server.Url("/").c_str());
            curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Append);
            curl_easy_setopt(handle, CURLOPT_WRITEDATA, &text);
            if (curl_easy_perform(handle) != CURLE_OK || text.size() != 1024)
                state.SkipWithError("a request has failed");
            times.push_back(Microseconds(Clock::now() - start));
        }
        curl_easy_cleanup(handle);
        server.Forget();
    }
    SetMedian(state, times);
}
BENCHMARK(PlainLoop)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);

/// Sends the same requests through the engine. Each is sent after the answer to the previous one has arrived in a
/// frame.
void ThroughTheEngine(benchmark::State& state) {
    gameserver::Server server;
    Steps player(true);
    server.Route("/", gameserver::Answer{200, std::string(1024, 'x')});
    std::vector<double> times;
    for (auto _ : state) {
        for (int i = 0; i < Requests; ++i) {
            const auto start = Clock::now();
            const auto request = Make<WebRequest>(server.Url("/"));
            request->Send();
            while (!request->IsDone()) player->Step(0.0001);
            if (request->Failed() || request->Bytes().size() != 1024) state.SkipWithError("a request has failed");
            times.push_back(Microseconds(Clock::now() - start));
        }
        server.Forget();
    }
    SetMedian(state, times);
}
BENCHMARK(ThroughTheEngine)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);

/// The private memory of this process in kilobytes, after freed memory was returned to the system.
double OwnMemory() {
    malloc_trim(0);
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("RssAnon:")) return std::atof(line.c_str() + 8);
    return std::nan("");
}

/// Measures the longest frame and the memory while a bundle of 50 MB arrives and is opened.
void LargeBundle(benchmark::State& state) {
    Steps player(false);
    const std::filesystem::path folder = Folders::Persistent();
    std::string content(50 << 20, '\0');
    std::mt19937 random(1);
    for (size_t i = 0; i + 4 <= content.size(); i += 4) {
        const uint32_t bits = random();
        std::memcpy(content.data() + i, &bits, 4);
    }
    std::vector<BundleFile::Source> sources;
    for (size_t i = 0; i < 500; ++i) {
        const std::string name = "models/" + std::to_string(i);
        WriteFile(folder / (name + ".bytes"),
                  std::string_view(content).substr(i * (content.size() / 500), content.size() / 500));
        sources.push_back({name, folder / (name + ".bytes")});
    }
    content = std::string();
    const std::string name = [&] {
        const std::string packed = BundleFile::Pack(sources);
        const std::string named = "models_" + Md5(packed);
        WriteFile(folder / named, packed);
        return named;
    }();
    gameserver::Server server(0, folder);

    double longest = 0, longestWork = 0, most = 0;
    for (auto _ : state) {
        state.PauseTiming();
        player->Step();  // closes the previous bundle
        BundleCache::Clear();
        state.ResumeTiming();
        const double before = OwnMemory();
        const auto request =
            WebRequest::ForBundle(server.Url("/" + name), Hash128::Parse(name.substr(name.find('_') + 1)));
        request->Send();
        for (int frame = 0; !request->Bundle(); ++frame) {
            const auto start = Clock::now();
            const double workBefore = OwnWork();
            player->Step(0.001);
            if (request->IsDone() && !request->Bundle()) {
                state.SkipWithError(request->ErrorText().c_str());
                break;
            }
            longestWork = std::max(longestWork, OwnWork() - workBefore);
            longest = std::max(longest, Microseconds(Clock::now() - start) / 1000);
            if (frame % 50 == 0) most = std::max(most, OwnMemory() - before);
            std::this_thread::sleep_for(std::chrono::microseconds(100));  // the pause between two frames
        }
        if (request->Bundle()) request->Bundle()->Unload(true);
    }
    state.counters["longest frame, ms"] = longest;
    state.counters["its own work, ms"] = longestWork;
    state.counters["memory, MB"] = most / 1024;
}
BENCHMARK(LargeBundle)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);

}  // namespace
