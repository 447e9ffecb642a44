#include "features/shop/items/ShopController.h"
#include "features/shop/items/BuyShopItem.h"
#include "foundation/guids.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/presenters/observers.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/config/economyRecords.h"
#include "model/regiments/RegimentsController.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/allStateRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/presenters/shop/IShopItemPresenter.h"

namespace Diza {

ShopController::ShopController(GameModel& gameModel, engine::Lazy<INetworkPopupSender> sender,
                               engine::Lazy<RegimentsController> regiments, engine::Lazy<ITutorialService> tutorials,
                               const Reward::Factory& rewardFactory)
    : _gameModel(gameModel),
      _sender(sender),
      _regiments(regiments),
      _tutorials(tutorials),
      _rewardFactory(rewardFactory) {
    gameModel.User().RegisterObserverForKeyPath(*this, "user.transientState");
}

void ShopController::OnValueChanged(const std::string&, const Value&) {
    LoadShopDetailsFromState(_gameModel.User().State()->transientState->shopItemDetails);
}

void ShopController::LoadShopFromConfig(const std::vector<Ptr<ParsedShopChest>>& shop) {
    _shopItems.Clear();
    _beingBought.clear();  // A failed purchase reloads the game, and with it this list.
    for (const auto& good : shop) _shopItems.TryAdd(good->id, Make<ShopItem>(good));
}

void ShopController::LoadShopDetailsFromState(
    const OrderedMap<std::string, Ptr<ParsedShopItemDetails>>& shopItemDetails) {
    for (const auto& [id, item] : _shopItems) {
        const auto details = shopItemDetails.Get(id);
        item->SetAvailabilities(details ? details->availabilities : std::vector<Ptr<ParsedShopItemAvailability>>());
    }
}

bool ShopController::HasUnlockedShopItem(const std::string& id) const {
    const auto item = _shopItems.Get(id);
    return item && item->GetCurrentAvailability();
}

std::vector<Ptr<ShopItem>> ShopController::GetItemsShownOnWorldMap() const {
    std::vector<Ptr<ShopItem>> items;
    for (const auto& [id, item] : _shopItems)
        if (!item->SpotsOnWorldMap().empty() && item->GetCurrentAvailability()) items.push_back(item);
    return items;
}

void ShopController::PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, Held<ITransactionObserver> observer) {
    Purchase(shopItem->Id(), [this, shopItem, observer](const Ptr<RewardToken>& token) {
        for (const auto& reward : token->Rewards())
            if (reward->RewardType() == RewardType::Regiment) _regiments->HandleOnPurchasedRegiment(reward->Id());
        if (observer) observer->HandleOnTransactionSucceeded(shopItem, token);
    });
}

void ShopController::Purchase(const std::string& id, TokenCallback onBought) {
    if (!_beingBought.insert(id).second) return;
    const std::string transactionId = NewGuid();
    const auto finish = [this, id, transactionId, onBought] {
        _beingBought.erase(id);
        const Ptr<ParsedUserState> state = _gameModel.User().State();
        _gameModel.User().NotifyValueChanged("user.shop", state, &ParsedUserState::shop);
        onBought(RedeemToken(transactionId));
    };
    _sender->SendWithDiff(Make<Network::BuyShopItem>(IdentityPreferences::UserId(), transactionId, id), _gameModel,
                          Guard(this, finish));
}

Ptr<RewardToken> ShopController::RedeemToken(const std::string& transactionId) {
    const auto token = Make<RewardToken>(_rewardFactory);
    token->LoadTokenFromConfig(transactionId, *_gameModel.User().State()->redeemables.At(transactionId));
    token->RedeemRewards();
    _tutorials->SetRewards(token->Rewards());
    return token;
}

}  // namespace Diza
