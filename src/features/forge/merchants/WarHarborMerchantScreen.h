#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class WarHarborMerchantScreen final : public MerchantScreenBase {
public:
    WarHarborMerchantScreen(WarHarborMerchantController& merchant, IViewPresenter& viewPresenter, IPopupFactory& popups,
                            IPurchaseService& purchases, IDiamondConfirmationService& confirmation,
                            IResourceController& resources)
        : MerchantScreenBase("Merchant_WarHarbor", merchant, viewPresenter, popups, purchases, confirmation,
                             resources) {}
};

}  // namespace Diza
