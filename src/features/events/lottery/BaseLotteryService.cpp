#include "features/events/lottery/BaseLotteryService.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "features/events/lottery/lotteryRequests.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/shop/items/BuyShopItem.h"
#include "features/shop/products/IShopService.h"
#include "foundation/guids.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/config/lotteryRecords.h"
#include "model/map/IEventService.h"
#include "model/player/IResourceController.h"
#include "model/player/MissedRewards.h"
#include "model/state/ParsedIngameEventsData.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/Unasked.h"
#include "net/messages/worldRequests.h"

namespace Diza {

BaseLotteryService::BaseLotteryService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender,
                                       GameModel& gameModel, IEventService& eventService,
                                       IResourceController& resourceController, IShopService& shopService,
                                       const Reward::Factory& rewardFactory)
    : _signalBus(signalBus),
      _networkPopupSender(networkPopupSender),
      _gameModel(gameModel),
      _eventService(eventService),
      _resourceController(resourceController),
      _shopService(shopService),
      _rewardFactory(rewardFactory) {}

// Queries

Ptr<EventParsedData> BaseLotteryService::GetData() const {
    const auto& events = _gameModel.User().State()->ingameEvents;
    return events ? events->wheelOfFortune : nullptr;
}

int BaseLotteryService::GetEventCurrency() const { return _resourceController.GetAvailableAmount(EventCurrency()); }

int BaseLotteryService::GetProgressCurrency() const {
    return _resourceController.GetAvailableAmount(EventProgressCurrency());
}

bool BaseLotteryService::HasEnoughCurrencyToSpin() const {
    ParsedCost missing;
    int diamonds = 0;
    return _resourceController.CanAfford(*_eventService.GetParsedWheelEvent(EventType())->wheel->actionCost, true,
                                         missing, diamonds);
}

int BaseLotteryService::GetSpinCost() const {
    return _eventService.GetParsedWheelEvent(EventType())->wheel->actionCost->amount;
}

int BaseLotteryService::GetProgressMapCost() const {
    return _eventService.GetParsedWheelEvent(EventType())->progressMap->actionCost->amount;
}

int BaseLotteryService::GetProgressMaxSteps() const {
    return _eventService.GetParsedWheelEvent(EventType())->progressMap->progressSteps;
}

int BaseLotteryService::GetMapNumber() const { return GetData()->progressMap->level; }
int BaseLotteryService::GetCurrentMapStep() const { return GetData()->progressMap->step; }

int BaseLotteryService::StepsSince(int oldStep) const {
    const int step = GetCurrentMapStep();
    return step - oldStep + (step < oldStep ? GetProgressMaxSteps() : 0);
}

int BaseLotteryService::DailyGift() const {
    const Ptr<ParsedClaimable> gift = _gameModel.User().State()->claimables.Get(EventClaimableName());
    return gift ? gift->amount : 0;
}

std::vector<Ptr<ParsedSection>> BaseLotteryService::GetEventSections() const {
    return _eventService.GetParsedWheelEvent(EventType())->sections;
}

std::vector<Ptr<ParsedShopProduct>> BaseLotteryService::GetEventShopConfigs() const {
    return _shopService.GetEventProducts();
}

Ptr<ParsedShopProduct> BaseLotteryService::GetEventShopConfig(const std::string& id) const {
    return _shopService.GetShopProduct(id);
}

Ptr<Reward> BaseLotteryService::CreateProgressCurrencyReward(int amount) const {
    const auto reward =
        Make<Reward>(EventProgressCurrency(), EventProgressCurrencyCategory(), amount, RewardType::Resource);
    reward->SetSupplyType(EventProgressCurrency());
    return reward;
}

DavorudadEventStatus BaseLotteryService::GetEventStatus() const { return _eventService.GetEventStatus(EventType()); }

// Requests

std::vector<Ptr<Reward>> BaseLotteryService::Redeem(const ParsedRewardToken& token) const {
    RewardToken rewards(_rewardFactory);
    rewards.LoadTokenFromConfig("", token);
    rewards.RedeemRewards();
    return rewards.Rewards();
}

void BaseLotteryService::KeepUntilSeen(const std::string& id, const Ptr<ParsedRewardToken>& token) {
    _unseenRewards.push_back(MissedRewards::Keep(id, token));
}

void BaseLotteryService::NoteSeenRewards(std::string_view key) {
    std::erase_if(_unseenRewards, [key](const std::string& id) {
        if (!id.starts_with(key)) return false;
        MissedRewards::Forget(id);
        return true;
    });
}

void BaseLotteryService::SendForReward(Ptr<IDizaMessage> request, std::string key,
                                       std::function<void(Ptr<Reward>)> onReply) {
    // The state still contains the tokens of earlier replies, possibly under the same key.
    const auto reply = [this, key, onReply, earlier = _gameModel.User().State()->redeemables] {
        Ptr<ParsedRewardToken> brought;
        std::string broughtId;
        for (const auto& [id, token] : _gameModel.User().State()->redeemables)
            if ((key.empty() || id == key) && token != earlier.Get(id))
                std::tie(broughtId, brought) = std::tie(id, token);
        if (brought) KeepUntilSeen(broughtId, brought);
        const auto rewards = brought ? Redeem(*brought) : std::vector<Ptr<Reward>>();
        onReply(rewards.empty() ? nullptr : rewards.front());
    };
    _networkPopupSender.SendWithDiff(std::move(request), _gameModel, Guard(this, reply));
}

void BaseLotteryService::RequestSpin(const std::vector<int>& positions, std::optional<int> count) {
    SendForReward(Make<Network::SpinWheel>(IdentityPreferences::UserId(), positions, count), SpinRedeemableId,
                  [this](Ptr<Reward> reward) { _signalBus.Fire(OnGetSpinReward{reward}); });
}

void BaseLotteryService::RequestRefreshAndSpin() {
    SendForReward(Make<Network::ResetAndSpinWheel>(IdentityPreferences::UserId()), SpinRedeemableId,
                  [this](Ptr<Reward> reward) { _signalBus.Fire(WheelRefreshedAndSpined{reward}); });
}

void BaseLotteryService::RefetchWheel(bool isAwaited) {
    _networkPopupSender.SendWithDiff(AwaitedOrByItself<Network::RefetchWheel>(isAwaited, IdentityPreferences::UserId()),
                                     _gameModel, Guard(this, [this] { _signalBus.Fire(WheelRefetched{}); }));
}

engine::Routine BaseLotteryService::AwaitData() {
    if (!_gameModel.User().IsInitialized() || GetData()) co_return;  // a reload also ends the way to the page
    const auto isAnswered = Make<bool>(false);
    _networkPopupSender.SendWithDiff(Make<Network::RefetchWheel>(IdentityPreferences::UserId()), _gameModel,
                                     [isAnswered] { *isAnswered = true; });
    while (!*isAnswered) co_yield engine::NextFrame{};
}

void BaseLotteryService::ProgressMap() {
    SendForReward(
        Make<Network::WheelMapProgress>(IdentityPreferences::UserId()), ProgressMapRedeemableId,
        [this, oldStep = GetCurrentMapStep()](Ptr<Reward> reward) {
            _signalBus.Fire(WheelMapProgressedSignal{reward, StepsSince(oldStep), oldStep, GetProgressMaxSteps()});
        });
}

void BaseLotteryService::PurchaseEventCurrency(const std::string& itemId) {
    _networkPopupSender.SendWithDiff(Make<Network::BuyShopItem>(IdentityPreferences::UserId(), NewGuid(), itemId),
                                     _gameModel,
                                     Guard(this, [this] { _signalBus.Fire(EventCurrencyPurchasedSignal{}); }));
}

void BaseLotteryService::ClaimDailyGift() {
    const int amount = DailyGift();
    if (amount <= 0 || !_claimRequest.expired()) return;
    const auto request = std::make_shared<bool>();
    _claimRequest = request;
    SendForReward(Make<Network::UseClaimable>(IdentityPreferences::UserId(), EventClaimableName(), amount), {},
                  [this, request](Ptr<Reward> reward) {
                      _claimRequest.reset();
                      _signalBus.Fire(ClaimableRewarded{reward});
                  });
}

}  // namespace Diza
