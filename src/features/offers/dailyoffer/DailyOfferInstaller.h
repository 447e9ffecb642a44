#pragma once
#include "features/offers/dailyoffer/DailyOfferService.h"
#include "frame/composition/MetaInstallerSubset.h"
#include "model/GameModel.h"

namespace Diza {

class DailyOfferInstaller final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;

    void BindModels() override { Container().Bind<IDailyOfferModel, DailyOfferModel>().To<DailyOfferModel>().Single(); }
    void BindServices() override { Container().Bind<IDailyOfferService>().To<DailyOfferService>().Single(); }
};

}  // namespace Diza
