#pragma once
#include "engine/scene/Component.h"
#include <functional>
#include <vector>

namespace Diza {

/// Stands in the scene of a module, prepares the module and says when it is ready.
class GameLoader : public engine::Component {
public:
    /// Makes this the game's current loader.
    virtual void Init();
    /// Before the scene of another module than Meta is loaded.
    virtual void Unload() {}
    /// When a change of module or a reload begins. The component itself stays until its scene goes.
    virtual void Destroy() {}

    /// On a loader that has finished, the callback also runs at once.
    void RegisterOnFinishedLoading(std::function<void()> callback);

protected:
    /// Runs the loader's work. An error at any depth of it ends all of it, and the player is offered a reload.
    void StartLoading(Ptr<engine::IRoutine> work);
    /// Brings into memory what battles and the world map need at once.
    static engine::Routine PreloadAssets();
    /// Runs the callbacks in the order of registration; false when there is none.
    bool RaiseFinishedLoading();

    bool _finishedLoading = true;

private:
    engine::Routine Supervise(Ptr<engine::IRoutine> work);

    bool _hasFailed = false;
    std::vector<std::function<void()>> _onFinishedLoading;
};

}  // namespace Diza
