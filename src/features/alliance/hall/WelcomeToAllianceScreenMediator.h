#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/lifecycle.h"
#include "model/alliance/allianceSignals.h"

namespace Diza {

class AllianceViewDataProvider;
class IAllianceService;
class IResourcesManager;
class IWorldMapPopupQueue;
class WelcomeToAllianceScreen;
struct WelcomeToAllianceScreenViewData;

/// Shows the welcome screen over any other screen, one at a time, and reports when it was closed.
class WelcomeToAllianceScreenMediator final : public base::Object, public engine::IDisposable {
public:
    WelcomeToAllianceScreenMediator(IResourcesManager& resourcesManager, IAllianceService& allianceService,
                                    engine::SignalBus& signalBus, AllianceViewDataProvider& viewDataProvider,
                                    IWorldMapPopupQueue& popupQueue);
    void Dispose() override { HideWelcome(); }
    /// Lets the map show the welcome that the player hasn't seen, if there is one.
    void QueueIfMissed();

private:
    void OnShowWelcomeToAllianceScreen(const ShowWelcomeToAllianceScreenSignal& signal);
    void Show(const WelcomeToAllianceScreenViewData& viewData);
    void OnCloseWelcomeAlliance();
    void HideWelcome();

    IResourcesManager& _resourcesManager;
    IAllianceService& _allianceService;
    engine::SignalBus& _signalBus;
    AllianceViewDataProvider& _viewDataProvider;
    IWorldMapPopupQueue& _popupQueue;
    Ref<WelcomeToAllianceScreen> _welcomeScreen;
    Ptr<ParsedAllianceData> _allianceData;  // the alliance that the screen shows
};

}  // namespace Diza
