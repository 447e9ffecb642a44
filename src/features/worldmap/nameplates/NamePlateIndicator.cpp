#include "features/worldmap/nameplates/NamePlateIndicator.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/WorldMapSettings.h"
#include "assets/templates/PrefabEntryList.h"
#include "features/worldmap/nameplates/sitePlates.h"

namespace Diza {

void NamePlateIndicator::CreateNameplate(PointOfInterestType poiType, engine::SceneObject& follow) {
    Dispose();
    _displayPosition = follow;
    const auto& entries = _settings.WorldMapSettings->Nameplates;
    const auto* entry = FindRow(entries, &WorldMapSettings::NamePlateEntry::POIType, poiType);
    const auto onLoaded = [this, load = _load](Ref<engine::SceneObject> source) {
        if (load == _load && _container && _displayPosition) OnLoaded(source);
    };
    _resources.LoadAsync<engine::SceneObject>((entry ? *entry : entries.at(0)).POIPrefab, Guard(this, onLoaded));
}

void NamePlateIndicator::OnLoaded(const Ref<engine::SceneObject>& source) {
    _widget = engine::Instantiate(&*source, &*_container)->Get<NamePlateIndicatorWidget>();
    _widget->FollowObject(*_displayPosition);
    _widget->OnTap = Guard(this, [this] { CallIfSet(OnTap); });
    if (const auto harbour = _widget.As<HarbourNamePlateIndicatorWidget>()) harbour->FollowShips(_viewPresenter);
}

void NamePlateIndicator::Dispose() {
    ++_load;
    if (_widget) _widget->Dispose();
}

}  // namespace Diza
