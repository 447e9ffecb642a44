#pragma once
#include "engine/container/Container.h"
#include "features/shop/products/IShopService.h"

namespace Diza {

class GameModel;
class IDiamondConfirmationService;
class IPopupFactory;
class IPurchaseService;
class RewardToken;
class ShopController;

class ShopService final : public base::Object, public IShopService {
public:
    ShopService(GameModel& gameModel, ShopController& shop, engine::SignalBus& signals,
                engine::Lazy<IPurchaseService> purchaseService,
                engine::Lazy<IDiamondConfirmationService> diamondConfirmationService,
                engine::Lazy<IPopupFactory> popupFactory)
        : _gameModel(gameModel),
          _shop(shop),
          _signals(signals),
          _purchaseService(purchaseService),
          _diamondConfirmationService(diamondConfirmationService),
          _popupFactory(popupFactory) {}

    Ptr<ParsedShopProduct> GetShopProduct(const std::string& id) const override;
    Products GetProducts(ParsedShopCategory category) const override;
    Products GetEventProducts() const override;
    Ptr<ParsedShopProduct> GetMostRecentProduct() const override;
    Ptr<ParsedShopProduct> GetStarterBundle() const override;
    Ptr<ParsedShopProduct> GetResourceBundleProduct() const override;
    Ptr<ParsedShopProduct> TakeResourceBundleToAdvertise() override;
    Ptr<ParsedShopProduct> GetFactionReadyBundleProduct(const std::string& regimentId) const override;
    Ptr<ParsedShopProduct> GetStarupBundleProduct(const std::string& regimentId) const override;
    int GetShipVoucherSaleValidityEnd() const override;

    Ptr<ShopItemViewData> CreateShopItemViewData(const Ptr<ParsedShopProduct>& product) const override;
    void Buy(const Ptr<ParsedShopProduct>& product, Callback onBought) override;

private:
    Products Where(const std::function<bool(const ParsedShopProduct&)>& test) const;
    Products Bundles(ParsedShopItemType type) const;
    void ShowFeedback(const Ptr<RewardToken>& token);

    GameModel& _gameModel;
    ShopController& _shop;
    engine::SignalBus& _signals;
    engine::Lazy<IPurchaseService> _purchaseService;
    engine::Lazy<IDiamondConfirmationService> _diamondConfirmationService;
    engine::Lazy<IPopupFactory> _popupFactory;
    std::optional<int> _advertisedSaleStart;
};

}  // namespace Diza
