#include "features/sites/BossStrategy.h"

#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/view/MapMarkers.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"

namespace Diza {

Ptr<IBossPresenter> BossStrategy::Boss() const { return _viewPresenter.GetBossForShire(_poi->ShireId); }

bool BossStrategy::ShouldShowWorldMap3dIndicator() const { return IsMissionReachable() && Boss()->IsActive(); }

bool BossStrategy::SetWorldMap3dIndicatorStatus() const {
    const bool isShown = ShouldShowWorldMap3dIndicator();
    _markers->SetIndicatorVisibility(_poi->ShireId, isShown);
    return isShown;
}

void BossStrategy::InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) {
    _indicator = indicator;
    _nameplate = _indicator.As<BossNamePlateIndicatorWidget>();
    if (!_nameplate) return DebugLog::Warning("BossNamePlateIndicatorExtensions: widget is null");
    _nameplate->Initialize(_poi->Id, *Boss());
    _isWaiting = Boss()->IsRecovering();
    if (_isWaiting) _viewPresenter.RegisterWaitingTime(nullptr, *this);
    RemainingTimeChanged();
}

void BossStrategy::RemainingTimeChanged() {
    if (!_nameplate) return Dispose();
    if (SetWorldMap3dIndicatorStatus()) {
        HideNameplate();
        return Dispose();
    }
    _nameplate->Show();
    if (_isWaiting) UpdateProgress();
}

void BossStrategy::UpdateProgress() {
    _nameplate->ChangeColliderSize();
    _nameplate->SetProgress(1 - Boss()->RecoveryProgress(DizaTime::UtcNowUnix()));
}

void BossStrategy::Dispose() {
    if (std::exchange(_isWaiting, false)) _viewPresenter.UnregisterWaiting(*this);
}

}  // namespace Diza
