#include "foundation/time/Watch.h"

#include "base/numbers.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

namespace {

struct RunningWatch {
    std::string parentId;
    double started = 0;
};

using FinishedWatches = OrderedMap<std::string, Ptr<FinishedWatch>>;

struct Watches {
    OrderedMap<std::string, RunningWatch> running;
    FinishedWatches finished;
};

Watches& All() { return Foundation::Current().Part<Watches>(); }

/// Searches each level of the tree before the levels below it.
Ptr<FinishedWatch> Find(const FinishedWatches& watches, const std::string& id) {
    for (const auto& [key, watch] : watches)
        if (watch->id == id) return watch;
    for (const auto& [key, watch] : watches)
        if (const auto found = Find(watch->subWatches, id)) return found;
    return nullptr;
}

void PrintSummary(const FinishedWatch& watch, int depth) {
    DebugLog::Info("{0} Amount: {1}, Average: {2}", std::string(2 * depth, '-'), watch.results.amount(),
                   watch.results.average());
}

void PrintTree(const FinishedWatch& watch, int depth) {
    PrintSummary(watch, depth);
    for (const auto& [id, below] : watch.subWatches) PrintTree(*below, depth + 1);
}

}  // namespace

int64_t WatchResults::average() const {
    int64_t sum = 0;
    for (const WatchExecution& execution : watches) sum += execution.time;
    return watches.empty() ? 0 : sum / amount();
}

void Watch::Start(const std::string& id, const std::string& parentId) {
    All().running.TryAdd(id, {parentId, Foundation::Current().RealTime()});
}

std::optional<WatchExecution> Watch::Stop(const std::string& id) {
    const double now = Foundation::Current().RealTime();
    const RunningWatch* watch = All().running.Find(id);
    if (!watch) return std::nullopt;
    const int64_t time = RoundToInt<int64_t>((now - watch->started) * 1e6) / 1000;
    All().running.Remove(id);

    Ptr<FinishedWatch> finished = Report(id);
    if (!finished) {
        finished = Make<FinishedWatch>();
        finished->id = id;
        All().finished.Set(id, finished);
    }
    const std::string moment = DebugLog::GetTimestamp();
    finished->results.watches.push_back({moment.substr(0, 8), time});
    return finished->results.watches.back();
}

Ptr<FinishedWatch> Watch::Report(const std::string& id) { return Find(All().finished, id); }

void Watch::PrintExecutions(const std::string& id) {
    DebugLog::Info("Executions for {0}", id);
    const auto found = Report(id);
    if (!found) {
        DebugLog::Info("-- No execution found");
        return;
    }
    PrintSummary(*found, 1);
    All().finished.Remove(id);
    for (const WatchExecution& execution : found->results.watches)
        DebugLog::Info("---- Duration: {0} at {1}", execution.time, execution.timestamp);
}

void Watch::PrintReport(const std::string& id) {
    DebugLog::Info("Report for {0}", id);
    if (const auto found = Report(id)) PrintTree(*found, 1);
}

}  // namespace Diza
