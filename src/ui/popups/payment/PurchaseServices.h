#pragma once
#include "engine/container/parameters.h"
#include "meta/purchases/IPurchaseService.h"

namespace Diza {

class IPopupFactory;
class IViewPresenter;

class PurchaseServices final : public base::Object, public IPurchaseService {
public:
    PurchaseServices(engine::Lazy<IPopupFactory> popupFactory, IViewPresenter& viewPresenter)
        : _popupFactory(popupFactory), _viewPresenter(viewPresenter) {}

    void PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, ShopItemCallback onConfirmPurchase,
                          const std::string& trackItem) override;
    void PurchaseRegimentUpgrade(const Ptr<IRegimentPresenter>& regiment,
                                 const Ptr<IRegimentUpgradeSetPresenter>& upgradeSet,
                                 const Ptr<IRegimentUpgradeSetItemPresenter>& upgradeSetItem,
                                 UpgradeCallback onConfirm) override;
    void PurchaseUpgradeItem(const Ptr<IItemPresenter>& item, Callback confirmUpgradeItem,
                             Callback cancelUpgradeItem) override;
    void PurchaseWithCost(const Ptr<ICostPresenter>& cost, Callback onConfirm, Callback onCancel = {},
                          Ptr<TrackPurchaseData> track = {}) override;

private:
    Ptr<TrackPurchaseData> PurchaseCall(std::string item, std::string card, int timer) const;

    engine::Lazy<IPopupFactory> _popupFactory;
    IViewPresenter& _viewPresenter;
};

}  // namespace Diza
