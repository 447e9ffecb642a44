#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class DwarfMerchantScreen final : public MerchantScreenBase {
public:
    DwarfMerchantScreen(DwarfMerchantController& merchant, IViewPresenter& viewPresenter, IPopupFactory& popups,
                        IPurchaseService& purchases, IDiamondConfirmationService& confirmation,
                        IResourceController& resources)
        : MerchantScreenBase("Merchant_Dwarf", merchant, viewPresenter, popups, purchases, confirmation, resources) {}
};

}  // namespace Diza
