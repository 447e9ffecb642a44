#pragma once

namespace Diza {

/// The store of the platform.
class IPremiumShopService {
public:
    virtual ~IPremiumShopService() = default;

    /// The result is an InAppShopItemsReadyToBuySignal or an InAppShopItemsLoadingFailedSignal.
    virtual void OpenShop() = 0;
    virtual void CloseShop() = 0;
    virtual bool IsInAppItemBuyable(const std::string& iapId) const = 0;
};

struct InAppShopItemsReadyToBuySignal {};
struct InAppShopItemsLoadingFailedSignal {};

}  // namespace Diza
