#include "features/sites/DefaultStrategy.h"

#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {

void DefaultStrategy::HideNameplate() {
    if (_indicator) _indicator->HideAll();
}

bool DefaultStrategy::TakeWidget(NamePlateIndicatorWidget* indicator) {
    _indicator = indicator;
    if (!indicator)
        CoreLogger::Error(
            LoggerDavorudad::Davorudad_Worldmap,
            Format("No valid NamePlateIndicatorWidget given for PoI {0} (type {1})", {_poi->Id, _poi->Type}));
    return indicator != nullptr;
}

void DefaultStrategy::InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) {
    if (!TakeWidget(indicator)) return;
    indicator->SetText(Title(), true);
    if (const auto neutral = _indicator.As<NeutralNamePlateIndicatorWidget>()) neutral->Initialize(_poi->Id);
}

void DefaultStrategy::AdoptNameplate(NamePlateIndicatorWidget& indicator) { _indicator = indicator; }

void DefaultStrategy::DefaultOnTap() {
    const State state = _uiExecutor.CurrentState();
    if (state != State::WorldMap && state != State::MissionBriefing && state != State::Eventlog)
        return _uiExecutor.OpenWorldMap();
    const Ptr<IBossPresenter> boss = _mission ? _viewPresenter.GetBossForShire(_mission->ShireId()) : nullptr;
    if (!IsMissionReachable() && !(boss && boss->BeatenAmount() > 0)) _uiExecutor.OpenPointOfInterest(_poi);
}

std::string DefaultStrategy::Title() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::PointOfInterestTitle(_poi->Id));
}

bool DefaultStrategy::IsUnlocked(FeatureType feature) const { return _features.IsFeatureUnlocked(feature); }

bool DefaultStrategy::IsMissionReachable() const { return _mission && _mission->Shire()->Reachable; }

bool DefaultStrategy::HasActiveMissionOnShire() const {
    if (_mission) return !IsMissionReachable() || !_poi->HasMission;
    return !_provinces.IsShireInUnlockingProvince(_poi->ShireId);
}

void FeatureLockStrategy::InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) {
    DefaultStrategy::InitNamePlateIndicatorWidget(indicator);
    if (indicator) OnCreateNameplate(*indicator);
}

void FeatureLockStrategy::OnTap() {
    if (IsUnlocked(_featureType) && _poi->IsMissionDefeated) return OnUnlockedFeatureTap();
    DefaultOnTap();
}

}  // namespace Diza
