#pragma once
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

/// Fetches one text file, the configuration or the localisation, and tries again every two seconds. Caching and hashes
/// are the caller's business.
class FileDownload {
public:
    /// An AssetManifest is tried without end, everything else ten times.
    enum class FileDownloadType { None, ConfigFile, LocalizationData, AssetManifest };

    using OnText = std::function<void(const std::string& text)>;
    using OnAttempt = std::function<void(bool success, const std::string& text)>;

    /// Returns at once. One of the callbacks runs later; either may be empty.
    static void GetFile(std::string url, OnText callback, std::function<void()> onError, FileDownloadType fileType);
    static engine::Routine DownloadFile(std::string url, OnText callback, std::function<void()> onError,
                                        FileDownloadType fileType);
    /// One attempt.
    static engine::Routine DownloadFileWWWOnce(std::string url, OnAttempt callback);
};

}  // namespace Diza
