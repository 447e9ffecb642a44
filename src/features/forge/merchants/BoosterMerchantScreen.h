#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class BoosterMerchantScreen final : public MerchantScreenBase {
public:
    BoosterMerchantScreen(BoosterMerchantController& merchant, IViewPresenter& viewPresenter, IPopupFactory& popups,
                          IPurchaseService& purchases, IDiamondConfirmationService& confirmation,
                          IResourceController& resources)
        : MerchantScreenBase("Merchant_Booster", merchant, viewPresenter, popups, purchases, confirmation, resources) {}
};

}  // namespace Diza
