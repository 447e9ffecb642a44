#include "features/worldmap/elements/PointOfInterestElement.h"

#include "engine/container/Container.h"
#include "engine/scene/SceneObject.h"
#include "features/worldmap/elements/mapStates.h"
#include "features/worldmap/nameplates/NamePlateIndicator.h"
#include "features/worldmap/view/ShireView.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"
#include "model/map/PointOfInterest.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

PointOfInterestElement::PointOfInterestElement(Ptr<PointOfInterest> poi, Ptr<::Diza::ShireView> shireView, bool blocked,
                                               Ptr<APlayableMission> mission, Ref<engine::SceneObject> uiHolder,
                                               IResourcesManager& resources, IUIExecutor& uiExecutor,
                                               IViewPresenter& viewPresenter, const IFeatureController& features,
                                               const ProvinceController& provinces, const ISiteStrategies& strategies,
                                               engine::Container& container)
    : WorldMapElement(std::move(shireView), resources),
      _site{std::move(poi), std::move(mission), uiExecutor, viewPresenter, features, provinces},
      _strategies(strategies),
      _container(container),
      _uiHolder(std::move(uiHolder)),
      _isUnlocking(blocked) {}

void PointOfInterestElement::Created() {
    BuildStrategy();
    RecreateNameplate();
    SetBlocked(_isUnlocking);
}

void PointOfInterestElement::Dispose() {
    SetBlocked(true);
    if (_strategy) std::exchange(_strategy, nullptr)->Dispose();
    if (_namePlate) std::exchange(_namePlate, nullptr)->Dispose();
}

void PointOfInterestElement::BuildStrategy() {
    if (_strategy) _strategy->Dispose();
    _strategy = _strategies.MakeFor(_site);
}

void PointOfInterestElement::Update(Ptr<APlayableMission> mission, bool blocking) {
    _site.mission = std::move(mission);
    BuildStrategy();
    if (NamePlateIndicatorWidget* widget = _namePlate ? _namePlate->GetWidget() : nullptr) {
        if (KeepsNameplate())
            _strategy->AdoptNameplate(*widget);
        else
            _namePlate->Hide();
    }
    SetBlocked(blocking);
}

bool PointOfInterestElement::KeepsNameplate() const {
    const Ptr<APlayableMission>& mission = _site.mission;
    if (!mission || mission->IsStronghold()) return _strategy->ShouldShowNameplate();
    const Ptr<IBossPresenter> boss =
        mission->IsBoss() ? _site.viewPresenter.GetBossForShire(_site.poi->ShireId) : nullptr;
    if (boss && boss->BeatenAmount() > 0) return true;
    // The island always has a mission, but never a token in place of the nameplate.
    const bool hasToken = !mission->IsPvse() && mission->Shire() && mission->Shire()->Reachable;
    return _strategy->ShouldShowNameplate() && !hasToken;
}

void PointOfInterestElement::SetBlocked(bool blocked) {
    _isUnlocking = blocked;
    _shireView->OnTap.Remove(this, &PointOfInterestElement::HandleOnShireTap);
    if (!blocked) _shireView->OnTap.Add(this, &PointOfInterestElement::HandleOnShireTap);
}

void PointOfInterestElement::RecreateNameplate() {
    if (_namePlate) std::exchange(_namePlate, nullptr)->Dispose();
    if (_strategy->ShouldShowNameplate()) CreateNamePlate();
}

void PointOfInterestElement::CreateNamePlate() {
    const PointOfInterest& poi = *_site.poi;
    Ref<engine::SceneObject> locator = engine::SceneObject::Find(poi.ShireId + "_NamePos");
    if (!locator) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap,
                          Format("Couldn't find NamePos Locator for POI {0}, shireID: {1}", {poi.Id, poi.ShireId}));
        locator = engine::SceneObject::Find("Name_Locators");
    }
    _namePlate = _container.Create<NamePlateIndicator>(_uiHolder);
    _namePlate->OnTap = Guard(this, [this] { HandleOnNameplateTap(); });
    _namePlate->CreateNameplate(_strategy->ShouldUseDefaultNameplate() ? PointOfInterestType::Default : poi.Type,
                                *locator);
    if (NamePlateIndicatorWidget* widget = _namePlate->GetWidget()) widget->Object().SetName("Nameplate_" + poi.Id);
    _strategy->InitNamePlateIndicatorWidget(_namePlate->GetWidget());
}

void PointOfInterestElement::HandleOnNameplateTap() {
    if (!IsMapOpen(_site.uiExecutor.CurrentState())) return _site.uiExecutor.OpenWorldMap();
    _shireView->OnTap.Raise(_site.poi->ShireId);
}

engine::SceneObject* PointOfInterestElement::ProcessIndicator(engine::SceneObject& indicator) {
    engine::SceneObject* placed = _strategy->ProcessIndicator(indicator);
    if (placed) ChangeIndicatorReachability(placed->IsActive());
    return placed;
}

}  // namespace Diza
