#include "features/briefing/map/PointOfInterestScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "features/briefing/map/PointOfInterestScreenView.h"
#include "features/worldmap/view/MapHints.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "model/map/IMissionCacheService.h"
#include "model/map/PointOfInterest.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/presenters/world/IWorldMap3DActions.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

void PointOfInterestScreen::OnEntryWithArguments(Ptr<PointOfInterest> poi) {
    CreateViewIfNull();
    _view->Show();
    _worldMapViewController.PanToShire(*poi);
    UpdatePoiImage(*poi);
    _view->SetTitleBackground(poi->Id);

    const bool hasShire = !poi->ShireId.empty();
    _possibleMission = hasShire ? _missionCacheService.GetMission(poi->ShireId) : nullptr;
    if (hasShire) _viewPresenter.WorldMap3DActions().Select3DIndicator(poi->ShireId);
    SetActiveOf(_view->BattleButton, _possibleMission && _possibleMission->IsReachable());
    const std::string before = hasShire ? _hints.WhatComesBefore(poi->ShireId) : "";
    _view->DescriptionLabel->SetText(
        Localized("POI_" + poi->Id + "_description" + (hasShire && poi->IsMissionDefeated ? "_defeated" : "")) +
        (before.empty() ? "" : "\n\n" + before));
    _view->TitleLabel->SetText(Localized("POI_" + poi->Id + "_title"));
}

void PointOfInterestScreen::CreateViewIfNull() {
    if (_view) return;
    _view = CreateHiddenView<PointOfInterestScreenView>(UiUtils::Templates().POI_INFO_PANEL);
    _view->SetOnClose(Guard(this, [this] { _executor.OpenWorldMap(); }));
    _view->OnBattle = Guard(this, [this] { _executor.OpenMissonBriefing(_possibleMission); });
}

void PointOfInterestScreen::UpdatePoiImage(const PointOfInterest& poi) {
    DestroyChildren(*_view->ImageWidget);
    const PrefabAssetReference image = UiUtils::Templates().PoiEntries.GetByName(poi.Id);
    if (!image) return;
    IResourcesManager& resources = UiUtils::ResourcesManager();
    resources.InstantiatePrefabAt(resources.Load<engine::SceneObject>(image), {}, _view->ImageWidget)->SetActive(true);
}

void PointOfInterestScreen::OnExit(bool) {
    _viewPresenter.WorldMap3DActions().DeselectCurrent3DIndicator();
    if (IsOnScreen(_view)) _view->Hide();
}

void PointOfInterestScreen::Dispose() { DestroyView(_view); }

void PointOfInterestScreen::Follow(const PointOfInterest& poi) {
    auto* follower = _view->Get<UIObjectFollower>();
    if (!follower) follower = &_view->Object().AddComponent<UIObjectFollower>();
    follower->Init(engine::SceneObject::Find(poi.ShireId + "_Collision"));
}

}  // namespace Diza
