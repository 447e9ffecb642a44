/*
 * Turns requests for files into shared downloads and reports the result of each to all callers
 * that wait for it. A request joins an existing download or enters one of two queues, and a
 * routine then judges the running downloads once per frame and starts waiting ones. `_requested`
 * holds a download from its request to its end, `_running` only from its start, and a failed one
 * stays in both while it is retried. Callbacks run per file, not per request.
 */
#include "assets/delivery/AssetBundleDownloader.h"
#include "assets/assetErrors.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/web/WebRequest.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {
namespace {

// In seconds
constexpr double FirstPause = 0.5;
constexpr double LongestTrouble = 20;  // from the first failure on

/// Runs all actions, even if one of them throws.
void RunDownloadActions(const std::vector<std::function<void()>>& actions) {
    for (const auto& action : actions)
        if (action) engine::Errors::Try(nullptr, action);
}

}  // namespace

AssetBundleDownloader::AssetBundleDownloader(ICoroutineService& coroutines, IFileHandlerFactory& fileHandlers,
                                             IServiceSetting& setting, Ptr<IAssetBundleDownloadError> errorSink,
                                             INameMapDataProvider& nameMap)
    : _coroutines(coroutines),
      _fileHandlers(fileHandlers),
      _setting(setting),
      _errorSink(std::move(errorSink)),
      _nameMap(nameMap) {
    // The limits are read once, so later changes of the setting don't affect them. The number of
    // retries, in contrast, is read at each failure.
    _queues[RemoteQueue].MaxConcurrentDownloads = setting.MaxConcurrentDownloads();
    _queues[LocalQueue].MaxConcurrentDownloads = setting.MaxConcurrentParallelDownloads();
}

void AssetBundleDownloader::LoadFromCacheOrDownload(const FileItems& files, bool loadIntoMemory,
                                                    std::function<void()> onLoad, std::function<void()> onFailed) {
    for (const Ptr<const FileItem>& file : files) {
        Ptr<Download> download = _requested.Get(file);
        if (!download) {
            IFileHandler& handler = _fileHandlers.HandlerOf(*file);
            // Such a file needs no download and counts as loaded at once, so `onLoad` can run
            // before this method returns.
            if (handler.GetLoadType(file->Name) == FileLoadType::None) {
                if (onLoad) onLoad();
                continue;
            }
            const bool isEmbedded = _nameMap.IsFileEmbedded(file->Name);
            if (!isEmbedded && !_nameMap.IsInSync()) {
                // This ends the whole request: files earlier in the list stay queued with their
                // callbacks, and later ones aren't looked at.
                Fail({onFailed}, file->Name, "Tried to load non embedded file before sync");
                return;
            }
            download = Enqueue(file, handler, isEmbedded);
        }
        // One caller that wants the file in memory is enough for all that share the download.
        download->LoadIntoMemory |= loadIntoMemory;
        download->OnSuccessCallbacks.push_back(onLoad);
        download->OnFailureCallbacks.push_back(onFailed);
        // The routine ends as soon as `_requested` is empty, so the file must be registered before
        // the start.
        if (!_updating) _updating = _coroutines.StartCoroutine(UpdateDownloading());
    }
}

Ptr<AssetService::FileDownload> AssetBundleDownloader::Enqueue(const Ptr<const FileItem>& file, IFileHandler& handler,
                                                               bool isEmbedded) {
    const Ptr<IServerSetting> server = AssetServiceSettings::Instance()->Server();
    auto download = Make<Download>();
    download->FileItem = file;
    download->URL = isEmbedded ? server->GetEmbeddedUrl(file->Name) : server->GetRemoteUrl(file->Name);
    download->Handler = &handler;
    // Files that are already on the device go into the local queue, so that they don't wait behind
    // remote ones.
    _queues[isEmbedded || handler.IsCached(file->Name) ? LocalQueue : RemoteQueue].PendingDownloads.push_back(download);
    _requested.Add(file, download);
    return download;
}

engine::Routine AssetBundleDownloader::UpdateDownloading() {
    while (!_requested.IsEmpty()) {
        const std::vector<Ptr<Download>> running = _running;  // copied, because callbacks may change the list
        // Judging comes first, so that the places of finished downloads are filled in the same
        // frame.
        for (const Ptr<Download>& download : running) Judge(download);
        for (DownloadQueue& queue : _queues) StartWaiting(queue);
        co_yield engine::NextFrame();
    }
}

void AssetBundleDownloader::StartWaiting(DownloadQueue& queue) {
    // With limits of 2 (remote) and 4 (local) and two downloads running, the remote queue waits
    // while the local one may start two more.
    while (!queue.PendingDownloads.empty() && std::ssize(_running) < queue.MaxConcurrentDownloads) {
        const Ptr<Download> download = queue.PendingDownloads.front();
        queue.PendingDownloads.pop_front();
        // Asked again here, because the file may have entered or left the cache while the download
        // waited.
        download->FromCache = download->Handler->IsCached(download->FileItem->Name);
        download->Start();
        _running.push_back(download);
    }
}

void AssetBundleDownloader::Judge(const Ptr<Download>& download) {
    const Ptr<engine::WebRequest> request = download->WWWDownload;  // null if the download was cancelled
    if (!request || !request->IsDone()) return;
    // During the pause before a retry, the download stays in `_running` and keeps its place.
    if (request->Failed() && TriesAgain(*download)) return;

    // Removed before the callbacks run, so that a callback that requests the same file gets a new
    // download instead of joining this finished one.
    _requested.Remove(download->FileItem);
    std::erase(_running, download);
    std::optional<std::string> error;
    try {
        if (request->Failed())
            error = request->ErrorText();
        else
            download->Handler->OnDownloaded(*download);
    } catch (const std::exception& fault) {  // the file couldn't be stored
        error = fault.what();
    }
    if (error)
        Fail(download->OnFailureCallbacks, download->FileItem->Name, *error);
    else
        RunDownloadActions(download->OnSuccessCallbacks);
}

/// Waits longer after each failure, so that a server has time to recover. Returns false when the download is given up.
bool AssetBundleDownloader::TriesAgain(Download& download) const {
    const double now = engine::Player::Clock().Time();
    // Zero means that no pause is under way, so this failure is new. Otherwise the same failed
    // request is seen again in each frame until the pause is over.
    if (download.RetryAt == 0) {
        if (download.Tries == 0) download.FirstFailureAt = now;
        // Both limits are checked only at a new failure, so a pause that has begun is always
        // followed by another try.
        if (download.Tries >= _setting.MaxDownloadRetries() || now - download.FirstFailureAt > LongestTrouble)
            return false;
        const bool isRemote = download.URL.starts_with("http");
        // The pause doubles with each try: 0.5, 1, 2, 4 seconds. For other URLs it is zero, and
        // the retry starts in this same call.
        download.RetryAt = now + (isRemote ? std::ldexp(FirstPause, download.Tries) : 0);
    }
    if (now >= download.RetryAt) {
        download.RetryAt = 0;
        ++download.Tries;
        download.Start();
    }
    return true;
}

void AssetBundleDownloader::Fail(const std::vector<std::function<void()>>& actions, const std::string& fileName,
                                 const std::string& error) {
    RunDownloadActions(actions);
    if (_errorSink) _errorSink->OnAssetBundleDownloadError(fileName, error);
}

void AssetBundleDownloader::Cancel() {
    // A callback may call this while the update routine goes through its copy of the list. Without
    // a request, Judge skips the download, and neither of its callbacks runs.
    for (const Ptr<Download>& download : _running) download->WWWDownload = nullptr;
    _running.clear();
    _requested.Clear();
    for (DownloadQueue& queue : _queues) queue.PendingDownloads.clear();
}

void AssetBundleDownloader::Dispose() {
    Cancel();
    if (_updating) _coroutines.StopCoroutine(std::exchange(_updating, {}));
}

}  // namespace Diza
