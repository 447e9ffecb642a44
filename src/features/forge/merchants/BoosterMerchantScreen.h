#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class BoosterMerchantScreen final : public MerchantScreenBase {
public:
    BoosterMerchantScreen(BoosterMerchantController& merchant, IViewPresenter& viewPresenter)
        : MerchantScreenBase(merchant, viewPresenter, "Merchant_Booster") {}
};

}  // namespace Diza
