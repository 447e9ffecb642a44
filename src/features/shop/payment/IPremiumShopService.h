#pragma once

namespace Diza {

/// The platform's store.
class IPremiumShopService {
public:
    virtual ~IPremiumShopService() = default;

    /// Ends in InAppShopItemsReadyToBuySignal or InAppShopItemsLoadingFailedSignal.
    virtual void OpenShop() = 0;
    virtual void CloseShop() = 0;
    virtual bool IsInAppItemBuyable(const std::string& iapId) const = 0;
};

struct InAppShopItemsReadyToBuySignal {};
struct InAppShopItemsLoadingFailedSignal {};

}  // namespace Diza
