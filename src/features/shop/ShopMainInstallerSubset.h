#pragma once
#include "features/shop/items/ShopController.h"
#include "features/shop/products/ShopService.h"
#include "frame/composition/InstallerSubset.h"
#include "model/GameModel.h"
#include "ui/rewards/feedback/RewardFeedbackTargetService.h"

namespace Diza {

class ShopMainInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override {
        Container().Bind<IShopService>().To<ShopService>().Single();
        Container().Bind<RewardFeedbackTargetService>().Single();
    }
};

}  // namespace Diza
