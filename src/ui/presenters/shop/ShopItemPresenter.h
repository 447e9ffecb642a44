#pragma once
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

class IPresenterSource;
class ShopItem;
struct ParsedShopProduct;

class ShopItemPresenter : public base::Object, public IShopItemPresenter {
public:
    ShopItemPresenter(Ptr<ShopItem> shopItem, IPresenterSource& presenterSource);

    std::string Id() const override;
    std::string Name() const override;
    std::string Description() const override;
    std::string IconName() const override;
    std::string ArtPackage() const override;
    CostPresenters Cost() const override;
    CostPresenters MissingResources() const override;
    bool Substitutable() const override;
    bool Affordable() const override;
    bool AffordableWithHC() const override;
    bool Unlocked() const override;
    int ValidUntil() const override;
    int ValidFrom() const override;
    bool IsFree() const override;
    int Vouchers() const override;
    int NextWindowAt() const override;

private:
    Ptr<ShopItem> _shopItem;
    Ref<IPresenterSource> _presenterSource;
    std::optional<OrderedMap<std::string, int>> _costs;  // empty when no window was open
};

/// The time for which a product is on sale.
class ShopProductWaitingTimePresenter final : public WaitingTimePresenter {
public:
    explicit ShopProductWaitingTimePresenter(Ptr<ParsedShopProduct> product)
        : WaitingTimePresenter(0, 0), _product(std::move(product)) {}

    int StartTime() const override;
    int EndTime() const override;

private:
    Ptr<ParsedShopProduct> _product;
};

}  // namespace Diza
