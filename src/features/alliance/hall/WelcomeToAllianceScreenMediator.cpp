#include "features/alliance/hall/WelcomeToAllianceScreenMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "features/alliance/screens/WelcomeToAllianceScreen.h"
#include "features/alliance/service/PromisedWelcome.h"
#include "meta/contracts/IAllianceService.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"

namespace Diza {

namespace {

class AllianceWelcomeOperation final : public QueueablePopupOperation {
public:
    explicit AllianceWelcomeOperation(engine::SignalBus& signalBus) : _signalBus(signalBus) {}
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Announcement; }

private:
    void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
        _onFinished = std::move(onFinishedCallback);
        _ends.push_back(_signalBus.Subscribe<AllianceWelcomeScreenClosedSignal>(this, &AllianceWelcomeOperation::End));
        _ends.push_back(_signalBus.Subscribe<AllianceErrorSignal>(this, &AllianceWelcomeOperation::End));
        _ends.push_back(_signalBus.Subscribe<AllianceLeftSignal>(this, &AllianceWelcomeOperation::End));
        _signalBus.Fire(ShowWelcomeToAllianceScreenOnAcceptedSignal{});
    }
    void End() {
        _ends.clear();
        _onFinished();
    }

    engine::SignalBus& _signalBus;
    Callback _onFinished;
    std::vector<Subscription> _ends;
};

}  // namespace

WelcomeToAllianceScreenMediator::WelcomeToAllianceScreenMediator(IResourcesManager& resourcesManager,
                                                                 IAllianceService& allianceService,
                                                                 engine::SignalBus& signalBus,
                                                                 AllianceViewDataProvider& viewDataProvider,
                                                                 IWorldMapPopupQueue& popupQueue)
    : _resourcesManager(resourcesManager),
      _allianceService(allianceService),
      _signalBus(signalBus),
      _viewDataProvider(viewDataProvider),
      _popupQueue(popupQueue) {
    _signalBus.Subscribe<ShowWelcomeToAllianceScreenSignal>(
        this, &WelcomeToAllianceScreenMediator::OnShowWelcomeToAllianceScreen);
    _signalBus.Subscribe<AllianceLeftSignal>(this, &WelcomeToAllianceScreenMediator::HideWelcome);
}

void WelcomeToAllianceScreenMediator::HideWelcome() {
    if (_welcomeScreen) UiUtils::Destroy(&_welcomeScreen->Object());
}

void WelcomeToAllianceScreenMediator::QueueIfMissed() {
    if (!PromisedWelcome::IsNoted()) return;
    if (!_allianceService.IsInAlliance()) return PromisedWelcome::Forget();  // the server has refused to let him in
    if (!_popupQueue.Contains<AllianceWelcomeOperation>())
        _popupQueue.AddPopup(Make<AllianceWelcomeOperation>(_signalBus));
}

void WelcomeToAllianceScreenMediator::OnShowWelcomeToAllianceScreen(const ShowWelcomeToAllianceScreenSignal& signal) {
    if (!_allianceService.OwnAlliance()) return;
    _allianceData = _allianceService.OwnAlliance();
    _viewDataProvider.GetWelcomeViewData(_allianceData, signal.IsNewlyCreatedAlliance,
                                         Guard(this, [this](const auto& viewData) { Show(viewData); }));
}

void WelcomeToAllianceScreenMediator::Show(const WelcomeToAllianceScreenViewData& viewData) {
    const auto loaded = [this, viewData](Ref<WelcomeToAllianceScreen> source) {
        if (_welcomeScreen || !_allianceService.IsInAlliance()) return;
        _welcomeScreen = UiUtils::DuplicateIntoUIRoot(*source);
        _welcomeScreen->Initialize(viewData);
        _welcomeScreen->OnClose.Add(this, &WelcomeToAllianceScreenMediator::OnCloseWelcomeAlliance);
    };
    _resourcesManager.LoadAsync<WelcomeToAllianceScreen>(_allianceService.AllianceSettings().WelcomeToAlliancePrefab,
                                                         Guard(this, loaded));
}

void WelcomeToAllianceScreenMediator::OnCloseWelcomeAlliance() {
    HideWelcome();
    PromisedWelcome::Forget();
    _signalBus.Fire(AllianceWelcomeScreenClosedSignal{_allianceData});
}

}  // namespace Diza
