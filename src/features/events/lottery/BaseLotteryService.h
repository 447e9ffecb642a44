#pragma once
#include "base/Object.h"
#include "features/events/lottery/ILotteryService.h"
#include "meta/rewards/Reward.h"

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

/// The common base of the services for the wheel and the urns. Queries read the player's current state. Requests return
/// at once, and their results come as the signals in lotterySignals.h.
class BaseLotteryService : public base::Object, public ILotteryService {
public:
    BaseLotteryService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender, GameModel& gameModel,
                       IEventService& eventService, IResourceController& resourceController, IShopService& shopService,
                       const Reward::Factory& rewardFactory);

    virtual std::string EventProgressCurrency() const = 0;
    virtual std::string EventCurrency() const = 0;
    virtual std::string EventProgressCurrencyCategory() const = 0;
    virtual std::string EventClaimableName() const = 0;

    /// Returns the player's state in the running lottery event, or null before the first one.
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
    int DailyGift() const final;
    std::vector<Ptr<ParsedSection>> GetEventSections() const final;
    std::vector<Ptr<ParsedShopProduct>> GetEventShopConfigs() const final;
    Ptr<ParsedShopProduct> GetEventShopConfig(const std::string& id) const final;
    Ptr<Reward> CreateProgressCurrencyReward(int amount) const final;
    DavorudadEventStatus GetEventStatus() const final;

    void RequestSpin(const std::vector<int>& positions, std::optional<int> count) override;
    void RequestRefreshAndSpin() override;
    void RefetchWheel(bool isAwaited = true) final;
    /// Ends once the data is there: the first event may have begun a moment ago.
    engine::Routine AwaitData();
    void ProgressMap() final;
    void PurchaseEventCurrency(const std::string& itemId) final;
    /// Does nothing without a gift, or while another claim is under way.
    void ClaimDailyGift() final;
    /// Called when the player has closed what shows them. Until then the rewards stay on the device, and the map shows
    /// them if the screen or the game ends before. With a key, only those of its token have been seen.
    void NoteSeenRewards(std::string_view key = {});

    static constexpr const char* SpinRedeemableId = "SpinRedeemable";

protected:
    static constexpr const char* ProgressMapRedeemableId = "ProgressMapRedeemable";

    /// Applies the token's rewards on the client, and returns them.
    std::vector<Ptr<Reward>> Redeem(const ParsedRewardToken& token) const;
    void KeepUntilSeen(const std::string& id, const Ptr<ParsedRewardToken>& token);
    /// Returns how far the player has moved on the map. When the end of the map was passed, the steps on the next map
    /// are included.
    int StepsSince(int oldStep) const;

    engine::SignalBus& _signalBus;
    INetworkPopupSender& _networkPopupSender;
    GameModel& _gameModel;
    IEventService& _eventService;
    IResourceController& _resourceController;
    IShopService& _shopService;
    const Reward::Factory& _rewardFactory;

private:
    /// `onReply` receives the first reward of the token that this reply has brought under the key, or null. With an
    /// empty key, it is the last new token.
    void SendForReward(Ptr<IDizaMessage> request, std::string key, std::function<void(Ptr<Reward>)> onReply);

    std::vector<std::string> _unseenRewards;  // their ids among MissedRewards
    std::weak_ptr<void> _claimRequest;        // Owned by the claim's callback, which is destroyed when the claim fails.
};

}  // namespace Diza
