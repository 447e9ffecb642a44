#pragma once
#include "features/shop/products/ShopView.h"
#include "ui/pages/PageScreen.h"

namespace Diza {

struct ShopMediatorArguments {
    std::string Id;  // of a product to show in a popup; may be empty
    ParsedShopCategory Category = ParsedShopCategory::Highlights;
};

class ShopMediator final : public PageScreen<ShopView>, public IUIStateHandler<Ptr<ShopMediatorArguments>> {
public:
    explicit ShopMediator(IShopService& shop) : _shop(shop) {}

    void OnEntry() override { ShowView().Open(ParsedShopCategory::Highlights); }
    void OnEntryWithArguments(Ptr<ShopMediatorArguments> arguments) override;

private:
    IShopService& _shop;
};

}  // namespace Diza
