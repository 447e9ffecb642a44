#pragma once
#include "features/forge/merchants/MerchantsController.h"
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class MerchantsInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void BindModels() override {
        Container().Bind<DwarfMerchantController>().Single();
        Container().Bind<WarHarborMerchantController>().Single();
        Container().Bind<FactionMerchantController>().Single();
        Container().Bind<BoosterMerchantController>().Single();
    }
};

}  // namespace Diza
