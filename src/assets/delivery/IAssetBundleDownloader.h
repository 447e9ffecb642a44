#pragma once
#include "assets/manifests/manifests.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// Loads all content files, from the package, the device's cache or the server.
class IAssetBundleDownloader : public engine::IDisposable {
public:
    /// Calls one of the actions for each file. If a file is already available, `onLoad` is called before this function
    /// returns. Before the content is synchronized, a file from the server is refused, and the files after it aren't
    /// requested.
    virtual void LoadFromCacheOrDownload(const FileItems& files, bool loadIntoMemory = true,
                                         std::function<void()> onLoad = {}, std::function<void()> onFailed = {}) = 0;
    /// Cancels all downloads without calling any action.
    virtual void Cancel() = 0;
    /// Includes waiting and running downloads.
    virtual int RequestCount() const = 0;
};

}  // namespace Diza
