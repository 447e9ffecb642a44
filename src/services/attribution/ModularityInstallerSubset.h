#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/modules/ModularityService.h"
#include "frame/modules/PaymentModule.h"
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
