#pragma once
#include "engine/container/Container.h"
#include "engine/container/lifecycle.h"
#include "meta/pending/UpgradeQueue.h"
#include "meta/recovery/IRegimentsRecoveryService.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class IGameModuleService;
class IInstantCurrencyController;
class INetworkPopupSender;
class IRegimentsModel;
class ISupplyController;
class ITrackingController;
struct RegimentFullyRecoveredSignal;

class RecoveringQueueItem final : public IUpgradeQueueItem {
public:
    explicit RecoveringQueueItem(int availableAt) : _availableAt(availableAt) {}
    int GetAvailableAt() const override { return _availableAt; }

private:
    int _availableAt;
};

/// Ends the recovery of each regiment when its time has come. How many soldiers are back by then, the regiment itself
/// reads from the clock.
class RegimentsRecoveryService final : public base::Object,
                                       public IRegimentsRecoveryService,
                                       public engine::IInitializable,
                                       public engine::IDisposable {
public:
    RegimentsRecoveryService(IRegimentsModel& regiments, GameModel& gameModel, ITaskScheduler& scheduler,
                             engine::Lazy<ISupplyController> supply,
                             engine::Lazy<IInstantCurrencyController> instantCurrency,
                             engine::Lazy<ITrackingController> tracking, engine::Lazy<INetworkPopupSender> popupSender,
                             engine::Lazy<IGameModuleService> modules, engine::SignalBus& signalBus,
                             engine::Lazy<ICrashlyticsService> crashlytics);

    void Initialize() override;
    void Dispose() override;

    std::vector<Ptr<StatefulRegiment>> GetRegimentsCurrentlyRecovering() const override;
    bool IsRegimentRecovering(std::string_view id) const override;
    int GetRegimentRecoveryCost(const StatefulRegiment& regiment) const override;
    int GetAllRegimentsRecoveryCost() const override;
    bool CanAffordRegimentRecovery(const StatefulRegiment& regiment) const override;
    bool CanAffordRecoveryOfAllRegiments() const override;
    void RecoverRegimentIfAffordable(const std::string& regimentId, bool isRewarded) override;
    void RecoverAllRegimentsIfAffordable() override;

private:
    void StopTimers();
    void StartTimers();
    void OnRecoveryCompleted(const std::string& regimentId);
    void RegimentIsFullyRecovered(const RegimentFullyRecoveredSignal& signal);
    void RegimentRecoverySuccessfullyFinished(const std::string& regimentId);
    void SendRecovery(std::vector<std::string> regimentIds, bool isFree, std::function<void()> onConfirmed,
                      std::function<void()> onRefused);

    IRegimentsModel& _regiments;
    GameModel& _gameModel;
    engine::Lazy<ISupplyController> _supply;
    engine::Lazy<IInstantCurrencyController> _instantCurrency;
    engine::Lazy<ITrackingController> _tracking;
    engine::Lazy<INetworkPopupSender> _popupSender;
    engine::Lazy<IGameModuleService> _modules;
    engine::SignalBus& _signalBus;
    engine::Lazy<ICrashlyticsService> _crashlytics;
    UpgradeQueue<RecoveringQueueItem> _queue;
};

}  // namespace Diza
