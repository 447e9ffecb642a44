#pragma once
#include "meta/rewards/Reward.h"
#include "ui/screens/BaseUI.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class AllianceRaidCardView;
class GameModel;
class IAllianceRaidService;
class IAllianceService;
class IResourcesManager;

/// The screen of the raid. It shows the raid's card, and opens the chest when the reward arrives.
class AllianceRaidMediator final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    AllianceRaidMediator(GameModel& gameModel, engine::SignalBus& signalBus, IAllianceService& alliances,
                         IAllianceRaidService& raids, IResourcesManager& resources, IUIExecutor& uiExecutor,
                         const Reward::Factory& rewardFactory)
        : _gameModel(gameModel),
          _signalBus(signalBus),
          _alliances(alliances),
          _raids(raids),
          _resources(resources),
          _uiExecutor(uiExecutor),
          _rewardFactory(rewardFactory) {}

    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    /// Closes the panel for donations, or else leads back to the hall.
    bool CloseRequest() override;
    void Dispose() override;

private:
    void CreateOrUpdateView();
    void InitializeAllianceCardView();
    void FillCard();
    void HideView();
    void OnRedeemablesUserStateChange();

    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    IAllianceService& _alliances;
    IAllianceRaidService& _raids;
    IResourcesManager& _resources;
    IUIExecutor& _uiExecutor;
    const Reward::Factory& _rewardFactory;
    Ref<AllianceRaidCardView> _card;
    std::vector<Subscription> _visit;  // set while the screen is open
    bool _isEntered = false;
};

}  // namespace Diza
