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

/// Combines requests for the same file, limits the number of parallel downloads, and retries failed ones.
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

    /// A queue starts a download only if the number of running downloads, including those of the other queue, is below
    /// its limit.
    struct DownloadQueue {
        int MaxConcurrentDownloads = 0;
        std::deque<Ptr<Download>> PendingDownloads;
    };
    enum QueueIndex { RemoteQueue, LocalQueue, QueueCount };

    Ptr<Download> Enqueue(const Ptr<const FileItem>& file, IFileHandler& handler, bool isEmbedded);
    engine::Routine UpdateDownloading();
    void StartWaiting(DownloadQueue& queue);
    void Judge(const Ptr<Download>& download);
    bool TriesAgain(Download& download) const;
    void Fail(const std::vector<std::function<void()>>& actions, const std::string& fileName, const std::string& error);

    ICoroutineService& _coroutines;
    IFileHandlerFactory& _fileHandlers;
    IServiceSetting& _setting;
    Ptr<IAssetBundleDownloadError> _errorSink;  // may be null
    INameMapDataProvider& _nameMap;
    engine::RoutineHandle _updating;
    DownloadQueue _queues[QueueCount];
    OrderedMap<Ptr<const FileItem>, Ptr<Download>> _requested;  // both waiting and running downloads
    std::vector<Ptr<Download>> _running;
};

}  // namespace Diza
