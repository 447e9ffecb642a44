#pragma once
#include "features/worldmap/nameplates/NamePlateIndicatorWidget.h"
#include "model/map/PointOfInterestType.h"

namespace Diza {

class IResourcesManager;
class IViewPresenter;
class MasterAssetSettings;

/// Loads the nameplate for a kind of site and keeps it over its place on the map.
class NamePlateIndicator final : public base::Object {
public:
    NamePlateIndicator(Ref<engine::SceneObject> container, IViewPresenter& viewPresenter, MasterAssetSettings& settings,
                       IResourcesManager& resources)
        : _container(std::move(container)), _viewPresenter(viewPresenter), _settings(settings), _resources(resources) {}

    /// The widget exists on return only if its template was already loaded.
    void CreateNameplate(PointOfInterestType poiType, engine::SceneObject& follow);
    NamePlateIndicatorWidget* GetWidget() const { return _widget.Get(); }
    /// Destroys the widget, and drops one that is still loading.
    void Dispose();
    void Hide() { Dispose(); }

    Callback OnTap;

private:
    void OnLoaded(const Ref<engine::SceneObject>& source);

    Ref<engine::SceneObject> _container;
    IViewPresenter& _viewPresenter;
    MasterAssetSettings& _settings;
    IResourcesManager& _resources;
    Ref<NamePlateIndicatorWidget> _widget;
    Ref<engine::SceneObject> _displayPosition;
    int _load = 0;  // increased by each load and by Dispose, so that the results of older loads are ignored
};

}  // namespace Diza
