#pragma once
#include "base/enums.h"
#include "engine/container/lifecycle.h"
#include "engine/scene/Routine.h"
#include <string>

namespace Diza {

class IServerSetting;

enum class SyncStatus { None = -1, InitializationFailed, Initializing, Initialized, SyncFailed, Syncing, Synced };
ENUM_NAMES(SyncStatus, None, InitializationFailed, Initializing, Initialized, SyncFailed, Syncing, Synced)

/// Brings the manifests into force: first those that the device has, later the server's. A phase that fails, or is
/// refused in the present status, tells the error handler and fails its routine.
class IAssetBundleSyncService : public engine::IDisposable {
public:
    virtual SyncStatus Status() const = 0;
    virtual engine::Routine Initialize() = 0;
    /// Without a hash the server's version file is asked for it.
    virtual engine::Routine Sync(Ptr<IServerSetting> server, std::string nameMapHash) = 0;
    /// The last step of Sync, for a name map that was brought into force from the cache.
    virtual engine::Routine PostSync() = 0;
    /// The server has released new content since the last Sync: another one is allowed.
    virtual void ExpireSync() = 0;
};

}  // namespace Diza
