#pragma once
#include "features/worldmap/PointOfInterestType.h"
#include "features/worldmap/nameplates/NamePlateIndicatorWidget.h"

namespace Diza {

class IViewPresenter;

/// Loads the nameplate for a kind of site and keeps it over its place on the map.
class NamePlateIndicator final : public base::Object {
public:
    NamePlateIndicator(Ref<engine::SceneObject> container, IViewPresenter& viewPresenter)
        : _container(std::move(container)), _viewPresenter(viewPresenter) {}

    /// The widget is there on return when its template is in memory.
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
    Ref<NamePlateIndicatorWidget> _widget;
    Ref<engine::SceneObject> _displayPosition;
    int _load = 0;  // counts, so that a newer load silences an older one
};

}  // namespace Diza
