#pragma once
#include "features/forge/merchants/MerchantScreenBase.h"

namespace Diza {

class DwarfMerchantScreen final : public MerchantScreenBase {
public:
    DwarfMerchantScreen(DwarfMerchantController& merchant, IViewPresenter& viewPresenter)
        : MerchantScreenBase(merchant, viewPresenter, "Merchant_Dwarf") {}
};

}  // namespace Diza
