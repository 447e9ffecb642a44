#pragma once
#include "app/composition/InstallerSubset.h"
#include "features/forge/merchants/MerchantsController.h"

namespace Diza {

class MerchantsInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void BindModels() override {
        // PENDING(DwarfMerchantController): bind it, WarHarborMerchantController and FactionMerchantController, too.
        Container().Bind<BoosterMerchantController>().Single();
    }
};

}  // namespace Diza
