#pragma once
#include "app/composition/InstallerSubset.h"
#include "features/shop/items/ShopController.h"
#include "features/shop/subscription/subscriptionTypes.h"

namespace Diza {

class ShopInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void DeclareSignals() override { Container().Signals().Declare<SubscriptionUserStateUpdatedSignal>().Optional(); }
    void BindServices() override { Container().Bind<ShopController>().Single(); }
};

}  // namespace Diza
