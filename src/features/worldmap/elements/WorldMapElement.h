#pragma once
#include "assets/references/AssetReference.h"
#include "base/Object.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class IResourcesManager;
class ShireView;

/// Stands behind one marker of the map: it makes the marker's 3D indicator and handles the taps on its shire.
class WorldMapElement : public base::Object {
public:
    const Ptr<::Diza::ShireView>& ShireView() const { return _shireView; }

    /// Returns the object to place on the shire; null for an element that places nothing there.
    engine::SceneObject* CreateIndicator();
    /// Lets the indicator drop onto the map.
    void Play();
    /// Makes the indicator dull when it is out of reach.
    void ChangeIndicatorReachability(bool enable);
    virtual void Dispose() = 0;

protected:
    WorldMapElement(Ptr<::Diza::ShireView> shireView, IResourcesManager& resources)
        : _shireView(std::move(shireView)), _resources(resources) {}

    virtual AssetReference GetIndicatorPath() const = 0;
    virtual engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) = 0;

    Ptr<::Diza::ShireView> _shireView;
    IResourcesManager& _resources;
    Ref<engine::SceneObject> _indicator;
};

}  // namespace Diza
