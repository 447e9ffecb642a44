#pragma once
#include "base/Event.h"
#include "engine/container/Container.h"
#include "features/shop/items/ShopItem.h"
#include "ui/Held.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IShopItemPresenter;
class ITransactionObserver;
class RegimentsController;
class RewardToken;
struct ParsedShopItemDetails;

/// The goods that are bought with the game's own currencies: ships and regiments.
class ShopController final : public base::Object {
public:
    using TokenCallback = std::function<void(const Ptr<RewardToken>&)>;

    ShopController(GameModel& gameModel, engine::Lazy<INetworkPopupSender> sender,
                   engine::Lazy<RegimentsController> regiments, engine::SignalBus& signals)
        : _gameModel(gameModel), _sender(sender), _regiments(regiments), _signals(signals) {}

    Event<const Ptr<ShopItem>&, const Ptr<RewardToken>&> OnShopItemBought;

    void LoadShopFromConfig(const std::vector<Ptr<ParsedShopChest>>& shop);
    /// An item without details is not on sale.
    void LoadShopDetailsFromState(const OrderedMap<std::string, Ptr<ParsedShopItemDetails>>& shopItemDetails);
    void Destroy() { _shopItems.Clear(); }

    /// By id, in the configuration's order.
    const OrderedMap<std::string, Ptr<ShopItem>>& ShopItems() const { return _shopItems; }
    /// Whether the item is on sale now.
    bool HasUnlockedShopItem(const std::string& id) const;
    /// Those on sale that have a spot on the map.
    std::vector<Ptr<ShopItem>> GetItemsShownOnWorldMap() const;

    /// The caller has checked the price. The observer is held until the server has answered, and hears only of success.
    void PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, Held<ITransactionObserver> observer);
    /// The same for the id of a shop item or a product. Does nothing while a purchase of that id is on its way.
    void Purchase(const std::string& id, TokenCallback onBought);

private:
    Ptr<RewardToken> RedeemToken(const std::string& transactionId);

    GameModel& _gameModel;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<RegimentsController> _regiments;
    engine::SignalBus& _signals;
    std::set<std::string> _beingBought;
    OrderedMap<std::string, Ptr<ShopItem>> _shopItems;
};

}  // namespace Diza
