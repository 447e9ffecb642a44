#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class WarHarborMerchantScreen final : public MerchantScreenBase {
public:
    WarHarborMerchantScreen(WarHarborMerchantController& merchant, IViewPresenter& viewPresenter)
        : MerchantScreenBase(merchant, viewPresenter, "Merchant_WarHarbor") {}
};

}  // namespace Diza
