#pragma once
#include "base/namespaces.h"
#include <mutex>
#include <string>
#include <string_view>

namespace engine {

/// Writes the game's reports for its developers to reports.log in the persistent folder. Credentials are left out. When
/// the file gets too long a new one is started, and the previous one is kept beside it. Any thread.
class ReportFile {
public:
    ReportFile();
    void Add(std::string_view kind, std::string_view text);

    /// Replaces credentials with "***": the values of names such as "token" or "Authorization", and users in addresses.
    static std::string WithoutSecrets(std::string_view text);

private:
    const std::string _path;
    std::mutex _mutex;
};

}  // namespace engine
