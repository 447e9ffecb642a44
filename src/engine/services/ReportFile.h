#pragma once
#include "base/namespaces.h"
#include <mutex>
#include <string>
#include <string_view>

namespace engine {

/// reports.log in the persistent folder: what the game tells its makers. Credentials are left out. A long file gives
/// way to a new one, and the last one stays beside it. Any thread.
class ReportFile {
public:
    ReportFile();
    void Add(std::string_view kind, std::string_view text);

    /// Values behind names like "token" or "Authorization" and users in addresses read "***".
    static std::string WithoutSecrets(std::string_view text);

private:
    const std::string _path;
    std::mutex _mutex;
};

}  // namespace engine
