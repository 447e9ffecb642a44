#pragma once
#include "base/enums.h"
#include "engine/container/lifecycle.h"
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

class IServerSetting;

enum class SyncStatus { None = -1, InitializationFailed, Initializing, Initialized, SyncFailed, Syncing, Synced };
ENUM_NAMES(SyncStatus, None, InitializationFailed, Initializing, Initialized, SyncFailed, Syncing, Synced)

/// Loads the manifests: first those on the device, later those of the server. If a phase fails or isn't allowed in the
/// current status, it notifies the error handler, and its routine fails.
class IAssetBundleSyncService : public engine::IDisposable {
public:
    virtual SyncStatus Status() const = 0;
    virtual engine::Routine Initialize() = 0;
    /// If the hash is empty, it is read from the server's version file.
    virtual engine::Routine Sync(Ptr<IServerSetting> server, std::string nameMapHash) = 0;
    /// The last step of Sync. Called directly after a name map was loaded from the cache.
    virtual engine::Routine PostSync() = 0;
    /// Allows another Sync, because the server has released new content.
    virtual void ExpireSync() = 0;
};

}  // namespace Diza
