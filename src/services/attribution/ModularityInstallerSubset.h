#pragma once
#include "app/composition/InstallerSubset.h"
#include "app/core/modules/ModularityService.h"
#include "features/shop/payment/PaymentModule.h"
#include "net/signon/SingleSignOnModule.h"

namespace Diza {

/// Installs the native libraries for signing in and for payments.
class ModularityInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void PreBind() override {
        const Ptr<ModularityService> modules = ModularityService::Instance();
        modules->Install<SingleSignOnModule>();
        modules->Install<PaymentModule>();
        modules->Initialize();
    }
};

}  // namespace Diza
