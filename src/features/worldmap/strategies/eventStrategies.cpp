#include "features/worldmap/strategies/eventStrategies.h"

#include "app/composition/MetaGameInstaller.h"
#include "features/events/stronghold/IStrongholdService.h"
#include "features/worldmap/events/IEventService.h"
#include "features/worldmap/events/eventCommands.h"
#include "features/worldmap/nameplates/sitePlates.h"
#include "foundation/StringUtils.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {

BaseStrongholdEventStrategy::BaseStrongholdEventStrategy(const StrategyArguments& arguments, DavorudadEventType event)
    : DefaultStrategy(arguments), _strongholdService(StrongholdServiceOf(event)) {}

bool BaseStrongholdEventStrategy::ShouldShowNameplate() {
    return _strongholdService && _strongholdService->IsStrongholdNameplateVisible();
}

bool BaseStrongholdEventStrategy::ShouldUseDefaultNameplate() { return !_strongholdService->IsStrongholdPlayable(); }

void BaseStrongholdEventStrategy::InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) {
    DefaultStrategy::InitNamePlateIndicatorWidget(indicator);
    if (!indicator || !_strongholdService->IsStrongholdPlayable()) return;
    indicator->SetText(StringUtils::GetLocalizedString(NamePlateLocalizedString()), true);
    _indicator.As<BrigandsStrongholdNamePlateIndicatorWidget>()->SetupEventNamePlate(true);
}

void BaseStrongholdEventStrategy::OnTap() {
    if (_uiExecutor.CurrentState() == State::WorldMap && ShouldShowNameplate() &&
        IsUnlocked(FeatureType::ForceAssetBundleDownload))
        ShowStrongholdView();
}

void BrigandsStrongholdEventStrategy::ShowStrongholdView() { _uiExecutor.OpenBrigandStronghold(_poi); }

bool ZerudStrongholdEventStrategy::ShouldShowNameplate() {
    return BaseStrongholdEventStrategy::ShouldShowNameplate() && IsUnlocked(FeatureType::ZerudEvent) &&
           MetaGameInstaller::Resolve<IEventService>().IsEventRunning(DavorudadEventType::zerudEvent20);
}

void ZerudStrongholdEventStrategy::ShowStrongholdView() { _uiExecutor.OpenZerudStronghold(_poi); }

}  // namespace Diza
