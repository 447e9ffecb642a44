#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include <optional>

namespace Diza {

struct WatchExecution {
    std::string timestamp;  // the game clock's time of day when it ended
    int64_t time = 0;       // milliseconds
};

struct WatchResults {
    std::vector<WatchExecution> watches;

    int amount() const { return static_cast<int>(watches.size()); }
    int64_t average() const;
};

struct FinishedWatch {
    std::string id = "Not started";
    WatchResults results;
    OrderedMap<std::string, Ptr<FinishedWatch>> subWatches;
};

/// For developers: times pieces of code by id and logs the results.
class Watch {
public:
    /// Starting a watch that is running does nothing.
    static void Start(const std::string& id, const std::string& parentId = {});
    /// Returns nothing when no such watch is running.
    static std::optional<WatchExecution> Stop(const std::string& id);

    /// All measurements under this id; null when there are none.
    static Ptr<FinishedWatch> Report(const std::string& id);
    /// Logs every measurement and forgets them.
    static void PrintExecutions(const std::string& id);
    static void PrintReport(const std::string& id);
};

}  // namespace Diza
