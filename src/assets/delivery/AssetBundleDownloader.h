#pragma once
#include "assets/delivery/IAssetBundleDownloader.h"
#include "assets/delivery/fileHandlers.h"
#include "engine/scene/Routine.h"
#include <deque>

namespace Diza {

class IAssetBundleDownloadError;
class ICoroutineService;
class INameMapDataProvider;
class IServiceSetting;

/// Merges requests for the same file, runs a few at a time, and repeats those that fail.
class AssetBundleDownloader final : public base::Object, public IAssetBundleDownloader {
public:
    AssetBundleDownloader(ICoroutineService& coroutines, IFileHandlerFactory& fileHandlers, IServiceSetting& setting,
                          Ptr<IAssetBundleDownloadError> errorSink, INameMapDataProvider& nameMap);

    void LoadFromCacheOrDownload(const FileItems& files, bool loadIntoMemory, std::function<void()> onLoad,
                                 std::function<void()> onFailed) override;
    void Cancel() override;
    int RequestCount() const override { return static_cast<int>(_requested.Count()); }
    void Dispose() override;

private:
    using Download = AssetService::FileDownload;

    /// It starts downloads while fewer than its limit are running, those of both queues counted.
    struct DownloadQueue {
        int MaxConcurrentDownloads = 0;
        std::deque<Ptr<Download>> PendingDownloads;
    };
    enum QueueIndex { RemoteQueue, LocalQueue, QueueCount };

    Ptr<Download> Enqueue(const Ptr<const FileItem>& file, IFileHandler& handler, bool isEmbedded);
    engine::Routine UpdateDownloading();
    void StartWaiting(DownloadQueue& queue);
    void Judge(const Ptr<Download>& download);
    void Fail(const std::vector<std::function<void()>>& actions, const std::string& fileName, const std::string& error);

    ICoroutineService& _coroutines;
    IFileHandlerFactory& _fileHandlers;
    IServiceSetting& _setting;
    Ptr<IAssetBundleDownloadError> _errorSink;  // may be none
    INameMapDataProvider& _nameMap;
    engine::RoutineHandle _updating;
    DownloadQueue _queues[QueueCount];
    OrderedMap<Ptr<const FileItem>, Ptr<Download>> _requested;  // waiting and running
    std::vector<Ptr<Download>> _running;
};

}  // namespace Diza
