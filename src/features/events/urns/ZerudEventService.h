#pragma once
#include "base/OrderedMap.h"
#include "features/events/lottery/BaseLotteryService.h"

namespace Diza {

class INetworkService;

/// Empty when the reply doesn't contain such a token.
using UrnRewards = std::optional<std::vector<Ptr<Reward>>>;

/// Fired when the server has opened an urn.
struct OnGetUrnReward {
    UrnRewards SpinRewards, MapRewards;
    int Amount = 0;       // the steps gained on the map
    int CurrentStep = 0;  // the step before the urn was opened
};

/// Fired when the server has closed and refilled the urns.
struct WheelReseted {};

/// The service of the urn event. Each opened urn also moves the player on the progress map.
class ZerudEventService final : public BaseLotteryService {
public:
    ZerudEventService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                      IEventService& eventService, IResourceController& resourceController, IShopService& shopService,
                      const Reward::Factory& rewardFactory, INetworkService& networkService)
        : BaseLotteryService(signalBus, networkPopupSender, gameModel, eventService, resourceController, shopService,
                             rewardFactory),
          _networkService(networkService) {}

    DavorudadEventType EventType() const override { return DavorudadEventType::zerudEvent20; }
    std::string EventCurrency() const override { return "zerud_event_currency"; }
    std::string EventProgressCurrency() const override { return "zerud_progress_currency"; }
    std::string EventProgressCurrencyCategory() const override { return "resource"; }
    std::string EventClaimableName() const override { return "zerudEventCurrencyClaimable"; }

    void RequestSpin(const std::vector<int>& positions, std::optional<int> count) override;
    /// Requests the free reset without opening an urn.
    void RequestRefreshAndSpin() override;
    /// Returns the urns that were opened since the last reset.
    std::vector<int> GetClaimedPositions() const;

    /// Redeems the token with this id on the client, and returns its rewards.
    UrnRewards GetRewardFromRedeemable(const OrderedMap<std::string, Ptr<ParsedRewardToken>>& redeemables,
                                       std::string_view id) const;

private:
    INetworkService& _networkService;
};

}  // namespace Diza
