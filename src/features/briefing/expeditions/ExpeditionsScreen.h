#pragma once

#include "base/Event.h"
#include "foundation/Pair.h"
#include "meta/rewards/Reward.h"
#include "ui/popups/generic/GenericPopupBase.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class ExpeditionRewardsWidget;
class ExpeditionService;
class ExpeditionsScreenView;
class IExpeditionDataPresenter;
class IPopupFactory;
class ITaskScheduler;
class IUIExecutor;
class IViewPresenter;
struct ParsedRewardToken;
struct PointOfInterest;
class ScreenServices;
class WorldMapViewController;

/// Tells the player that a recovering regiment can't leave.
class ExpeditionRecoveryWarningPopup final : public GenericPopupBase {
private:
    void OnLeftButtonClicked() override { Close(); }
    bool EnableRightButton() const override { return false; }
    std::string Title() const override { return "start_expedition_failed_recovery_title"; }
    std::string Description() const override { return "start_expedition_failed_recovery_text"; }
    std::string GetLeftButtonLabel() const override { return "close"; }
};

/// The state in which the player starts, cancels and collects expeditions.
class ExpeditionsScreen final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    ExpeditionsScreen(ITaskScheduler& taskScheduler, IPopupFactory& popupFactory, IViewPresenter& viewPresenter,
                      IUIExecutor& executor, ScreenServices& screenServices, engine::SignalBus& signalBus,
                      ExpeditionService& expeditionService, WorldMapViewController& map,
                      const Reward::Factory& rewardFactory)
        : _taskScheduler(taskScheduler),
          _popupFactory(popupFactory),
          _viewPresenter(viewPresenter),
          _executor(executor),
          _screenServices(screenServices),
          _signalBus(signalBus),
          _expeditionService(expeditionService),
          _map(map),
          _rewardFactory(rewardFactory) {}

    /// If an expedition has come back, its rewards are collected at once.
    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    void CreateViewIfNull();
    void Hook();
    void Unhook();
    void ReloadExpeditions();
    void HandleExpeditionButtonAction();
    void StartExpedition();
    void OnCancelExpedition();
    void ShowClaimScreen();
    void OnCollected(const Ptr<ParsedRewardToken>& token, const Ref<ExpeditionRewardsWidget>& results);

    ITaskScheduler& _taskScheduler;
    IPopupFactory& _popupFactory;
    IViewPresenter& _viewPresenter;
    IUIExecutor& _executor;
    ScreenServices& _screenServices;
    engine::SignalBus& _signalBus;
    ExpeditionService& _expeditionService;
    WorldMapViewController& _map;
    const Reward::Factory& _rewardFactory;
    Ref<ExpeditionsScreenView> _view;
    Ptr<IExpeditionDataPresenter> _expeditions;
    Subscription _stateFollowed;
};

}  // namespace Diza
