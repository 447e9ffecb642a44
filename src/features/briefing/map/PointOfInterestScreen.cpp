#include "features/briefing/map/PointOfInterestScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "features/briefing/map/PointOfInterestScreenView.h"
#include "features/worldmap/view/MapHints.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/Follow.h"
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

    _view->TitleLabel->SetText(Localized("POI_" + poi->Id + "_title"));
    if (!poi->ShireId.empty()) _viewPresenter.WorldMap3DActions().Select3DIndicator(poi->ShireId);
    const auto facts = [this, poi] {
        const Ptr<IMissionPresenter> mission = MissionOn(*poi);
        return std::pair(DescriptionOf(*poi), mission && mission->IsReachable());
    };
    _siteFollowed = Diza::Follow(_view.Get(), facts, [this](const auto& shown) {
        _view->DescriptionLabel->SetText(shown.first);
        SetActiveOf(_view->BattleButton, shown.second);
    });
    // The page of a site that has opened meanwhile leads where a tap on the site now leads.
    _view->OnBattle = Guard(this, [this, poi] {
        _executor.OpenWorldMap();
        _worldMapViewController.HandleShireTab(poi->ShireId, {});
    });
}

Ptr<IMissionPresenter> PointOfInterestScreen::MissionOn(const PointOfInterest& poi) const {
    return poi.ShireId.empty() ? nullptr : _missionCacheService.GetMission(poi.ShireId);
}

/// A boss who has come back is no longer beaten.
std::string PointOfInterestScreen::DescriptionOf(const PointOfInterest& poi) const {
    const bool isFree = !poi.ShireId.empty() && poi.IsMissionDefeated && !MissionOn(poi);
    const std::string before = poi.ShireId.empty() ? "" : _hints.WhatComesBefore(poi.ShireId);
    return Localized("POI_" + poi.Id + "_description" + (isFree ? "_defeated" : "")) +
           (before.empty() ? "" : "\n\n" + before);
}

void PointOfInterestScreen::CreateViewIfNull() {
    if (_view) return;
    _view = CreateHiddenView<PointOfInterestScreenView>(UiUtils::Templates().POI_INFO_PANEL);
    _view->SetOnClose(Guard(this, [this] { _executor.OpenWorldMap(); }));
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
