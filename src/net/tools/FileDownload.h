#pragma once
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

/// Downloads a text file, such as the configuration or the localization, and retries every two seconds. The caller is
/// responsible for caching and for checking hashes.
class FileDownload {
public:
    /// An AssetManifest is retried without a limit, all other types ten times.
    enum class FileDownloadType { None, ConfigFile, LocalizationData, AssetManifest };

    using OnText = std::function<void(const std::string& text)>;
    using OnAttempt = std::function<void(bool success, const std::string& text)>;

    /// Returns at once, and calls one of the callbacks later. Both may be empty.
    static void GetFile(std::string url, OnText callback, std::function<void()> onError, FileDownloadType fileType);
    static engine::Routine DownloadFile(std::string url, OnText callback, std::function<void()> onError,
                                        FileDownloadType fileType);
    /// Makes a single attempt.
    static engine::Routine DownloadFileWWWOnce(std::string url, OnAttempt callback);
};

}  // namespace Diza
