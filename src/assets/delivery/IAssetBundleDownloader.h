#pragma once
#include "assets/manifests/manifests.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// The one place where files of the content are fetched, from the package, the device's cache or the server.
class IAssetBundleDownloader : public engine::IDisposable {
public:
    /// One of the actions runs for each file; `onLoad` inside the call for a file that is at hand. A file that must
    /// come from the server is refused before the content is in sync, and the files behind it are not requested.
    virtual void LoadFromCacheOrDownload(const FileItems& files, bool loadIntoMemory = true,
                                         std::function<void()> onLoad = {}, std::function<void()> onFailed = {}) = 0;
    /// Forgets every download; no action runs.
    virtual void Cancel() = 0;
    /// Waiting and running.
    virtual int RequestCount() const = 0;
};

}  // namespace Diza
