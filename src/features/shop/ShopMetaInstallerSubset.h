#pragma once
#include "app/composition/MetaInstallerSubset.h"
#include "features/shop/subscription/SubscriptionController.h"

namespace Diza {

class ShopMetaInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;
    void BindServices() override { Container().Bind<SubscriptionController>().Single(); }
};

}  // namespace Diza
