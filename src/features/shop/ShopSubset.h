#pragma once
#include "features/shop/items/ShopController.h"
#include "frame/composition/InstallerSubset.h"
#include "model/GameModel.h"
#include "model/regiments/RegimentsController.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

class ShopSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override { Container().Bind<ShopController>().Single(); }
};

}  // namespace Diza
