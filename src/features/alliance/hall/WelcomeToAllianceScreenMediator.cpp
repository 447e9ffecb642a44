#include "features/alliance/hall/WelcomeToAllianceScreenMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "features/alliance/screens/WelcomeToAllianceScreen.h"
#include "meta/contracts/IAllianceService.h"

namespace Diza {

WelcomeToAllianceScreenMediator::WelcomeToAllianceScreenMediator(IResourcesManager& resourcesManager,
                                                                 IAllianceService& allianceService,
                                                                 engine::SignalBus& signalBus,
                                                                 AllianceViewDataProvider& viewDataProvider)
    : _resourcesManager(resourcesManager),
      _allianceService(allianceService),
      _signalBus(signalBus),
      _viewDataProvider(viewDataProvider) {
    _signalBus.Subscribe<ShowWelcomeToAllianceScreenSignal>(
        this, &WelcomeToAllianceScreenMediator::OnShowWelcomeToAllianceScreen);
}

void WelcomeToAllianceScreenMediator::Dispose() {
    if (_welcomeScreen) UiUtils::Destroy(&_welcomeScreen->Object());
}

void WelcomeToAllianceScreenMediator::OnShowWelcomeToAllianceScreen(const ShowWelcomeToAllianceScreenSignal& signal) {
    if (!_allianceService.OwnAlliance()) return;
    _allianceData = _allianceService.OwnAlliance();
    _viewDataProvider.GetWelcomeViewData(_allianceData, signal.IsNewlyCreatedAlliance,
                                         Guard(this, [this](const auto& viewData) { Show(viewData); }));
}

void WelcomeToAllianceScreenMediator::Show(const WelcomeToAllianceScreenViewData& viewData) {
    const auto loaded = [this, viewData](Ref<WelcomeToAllianceScreen> source) {
        if (_welcomeScreen) return;
        _welcomeScreen = UiUtils::DuplicateIntoUIRoot(*source);
        _welcomeScreen->Initialize(viewData);
        _welcomeScreen->OnClose.Add(this, &WelcomeToAllianceScreenMediator::OnCloseWelcomeAlliance);
    };
    _resourcesManager.LoadAsync<WelcomeToAllianceScreen>(_allianceService.AllianceSettings().WelcomeToAlliancePrefab,
                                                         Guard(this, loaded));
}

void WelcomeToAllianceScreenMediator::OnCloseWelcomeAlliance() {
    UiUtils::Destroy(&_welcomeScreen->Object());
    _signalBus.Fire(AllianceWelcomeScreenClosedSignal{_allianceData});
}

}  // namespace Diza
