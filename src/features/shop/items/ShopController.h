#pragma once
#include "base/Event.h"
#include "engine/container/Container.h"
#include "meta/purchases/ShopItem.h"
#include "meta/rewards/Reward.h"
#include "model/IModelObserver.h"
#include "ui/kit/Held.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IShopItemPresenter;
class ITransactionObserver;
class ITutorialService;
class RegimentsController;
class RewardToken;
struct ParsedShopItemDetails;

/// Sells the goods that are bought with the game's own currencies: ships and regiments.
class ShopController final : public base::Object, public IModelObserver {
public:
    using TokenCallback = std::function<void(const Ptr<RewardToken>&)>;

    ShopController(GameModel& gameModel, engine::Lazy<INetworkPopupSender> sender,
                   engine::Lazy<RegimentsController> regiments, engine::Lazy<ITutorialService> tutorials,
                   const Reward::Factory& rewardFactory);

    void LoadShopFromConfig(const std::vector<Ptr<ParsedShopChest>>& shop);
    /// An item without details is not on sale.
    void LoadShopDetailsFromState(const OrderedMap<std::string, Ptr<ParsedShopItemDetails>>& shopItemDetails);
    void Destroy() { _shopItems.Clear(); }

    /// By id, in the order of the configuration.
    const OrderedMap<std::string, Ptr<ShopItem>>& ShopItems() const { return _shopItems; }
    /// Whether the item is on sale now.
    bool HasUnlockedShopItem(const std::string& id) const;
    /// Returns the items on sale that have a place on the map.
    std::vector<Ptr<ShopItem>> GetItemsShownOnWorldMap() const;

    /// The caller must have checked the price. The observer is kept alive until the server has answered, and is
    /// notified only of success.
    void PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, Held<ITransactionObserver> observer);
    /// Buys a shop item or a product by its id. Ignored while a purchase of that id is under way.
    void Purchase(const std::string& id, TokenCallback onBought);

    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

private:
    Ptr<RewardToken> RedeemToken(const std::string& transactionId);

    GameModel& _gameModel;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<RegimentsController> _regiments;
    engine::Lazy<ITutorialService> _tutorials;
    const Reward::Factory& _rewardFactory;
    std::set<std::string> _beingBought;
    OrderedMap<std::string, Ptr<ShopItem>> _shopItems;
};

}  // namespace Diza
