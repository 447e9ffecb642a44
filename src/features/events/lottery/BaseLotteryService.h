#pragma once
#include "base/Object.h"
#include "features/events/lottery/ILotteryService.h"

namespace engine {
class SignalBus;
}  // namespace engine

namespace Diza {

class GameModel;
class IDizaMessage;
class IEventService;
class INetworkPopupSender;
class IResourceController;
class IShopService;
struct EventParsedData;
struct ParsedRewardToken;

/// What the wheel and the urns share. Queries read the player's state as it is now; a request returns at once, and its
/// result comes as one of the signals in lotterySignals.h.
class BaseLotteryService : public base::Object, public ILotteryService {
public:
    BaseLotteryService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                       IEventService& eventService, IResourceController& resourceController, IShopService& shopService);

    virtual std::string EventProgressCurrency() const = 0;
    virtual std::string EventCurrency() const = 0;
    virtual std::string EventProgressCurrencyCategory() const = 0;
    virtual std::string EventClaimableName() const = 0;

    /// The player's state in whichever lottery event runs; none before the first one.
    Ptr<EventParsedData> GetData() const;
    int GetEventCurrency() const override;
    int GetProgressCurrency() const override;
    bool HasEnoughCurrencyToSpin() const final;
    int GetSpinCost() const final;
    int GetRefreshAndSpinCost() const final { return GetSpinCost(); }
    int GetProgressMapCost() const final;
    int GetProgressMaxSteps() const final;
    int GetMapNumber() const final;
    int GetCurrentMapStep() const;
    Ptr<ParsedClaimable> GetClaimable() const final;
    std::vector<Ptr<ParsedSection>> GetEventSections() const final;
    std::vector<Ptr<ParsedShopProduct>> GetEventShopConfigs() const final;
    Ptr<ParsedShopProduct> GetEventShopConfig(const std::string& id) const final;
    Ptr<Reward> CreateProgressCurrencyReward(int amount) const final;
    DavorudadEventStatus GetEventStatus() const final;

    void RequestSpin(const std::vector<int>& positions, std::optional<int> count) override;
    void RequestRefreshAndSpin() override;
    void RefetchWheel() final;
    void ProgressMap() final;
    void PurchaseEventCurrency(const std::string& itemId) final;
    /// Does nothing while another claim is on its way.
    void ClaimDailyReward(const std::string& claimableId, int amount) final;

protected:
    static constexpr const char* SpinRedeemableId = "SpinRedeemable";
    static constexpr const char* ProgressMapRedeemableId = "ProgressMapRedeemable";

    /// Applies the token's rewards on the client, and gives them.
    static std::vector<Ptr<Reward>> Redeem(const ParsedRewardToken& token);
    /// How far the player has moved on the map, counted across its end.
    int StepsSince(int oldStep) const;

    engine::SignalBus& _signalBus;
    INetworkPopupSender& _networkPopupSender;
    GameModel& _gameModel;
    IEventService& _eventService;
    IResourceController& _resourceController;
    IShopService& _shopService;

private:
    /// `onReply` gets the first reward of the token that this very reply has filed under the key, or none. An empty key
    /// means the last of its tokens.
    void SendForReward(Ptr<IDizaMessage> request, std::string key, std::function<void(Ptr<Reward>)> onReply);

    std::weak_ptr<void> _claimRequest;  // held by the claim's callback, which the sender drops when the claim fails
};

}  // namespace Diza
