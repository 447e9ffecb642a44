#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class FactionMerchantScreen final : public MerchantScreenBase {
public:
    FactionMerchantScreen(FactionMerchantController& merchant, IViewPresenter& viewPresenter, IPopupFactory& popups,
                          IPurchaseService& purchases, IDiamondConfirmationService& confirmation,
                          IResourceController& resources)
        : MerchantScreenBase("Merchant_Faction", merchant, viewPresenter, popups, purchases, confirmation, resources),
          _factionMerchant(merchant) {}

private:
    Ptr<IMerchantPresenter> Present() const override {
        return _viewPresenter.GetFactionMerchantPresenter(_factionMerchant);
    }

    FactionMerchantController& _factionMerchant;
};

}  // namespace Diza
