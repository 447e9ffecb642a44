#pragma once
#include "engine/scene/Component.h"
#include <functional>
#include <vector>

namespace Diza {

class IFileDownloadPackageProvider;
class INetworkPopupSender;

/// A component in a module's scene that prepares the module and reports when it is ready.
class GameLoader : public engine::Component {
public:
    /// Makes this the game's current loader.
    virtual void Init();
    /// Called before the scene of any module but Meta is loaded.
    virtual void Unload() {}
    /// Called when a change of module or a reload begins. The component itself lives until its scene is unloaded.
    virtual void Destroy() {}

    /// The callback runs when loading has finished, and also at once if that is already the case.
    void RegisterOnFinishedLoading(std::function<void()> callback);
    bool HasFinished() const { return _finishedLoading; }

protected:
    /// Runs the loader's work. An error in it, or in a routine that it yields, ends the work and offers a reload.
    void StartLoading(Ptr<engine::IRoutine> work);
    /// Loads the package of assets that battles and the world map need immediately.
    engine::Routine PreloadAssets();
    /// Runs the callbacks in the order of registration. Returns false when there are none.
    bool RaiseFinishedLoading();

    bool _finishedLoading = true;

private:
    engine::Routine Supervise(Ptr<engine::IRoutine> work);

    engine::Service<IFileDownloadPackageProvider> _packages{this};
    engine::Service<INetworkPopupSender> _popupSender{this};
    bool _hasFailed = false;
    std::vector<std::function<void()>> _onFinishedLoading;
};

}  // namespace Diza
