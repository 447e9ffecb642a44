#pragma once
#include "features/shop/products/ShopItemDetailPopup.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

/// Advertises a product that comes with a bonus item.
class ShowResourceBundlePopupOperation final : public QueueablePopupOperation {
public:
    explicit ShowResourceBundlePopupOperation(Ptr<ShopItemViewData> product) : _product(std::move(product)) {}

    QueueablePopupOperationOrder Priority() const override {
        return QueueablePopupOperationOrder::ShopProductInterstitial;
    }

private:
    void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
        ShopItemDetailPopup::Open(*_product, std::move(onFinishedCallback));
    }

    Ptr<ShopItemViewData> _product;
};

}  // namespace Diza
