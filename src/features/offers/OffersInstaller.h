#pragma once
#include "features/offers/dailyoffer/DailyOfferService.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "frame/composition/MetaInstallerSubset.h"
#include "model/GameModel.h"

namespace Diza {

class OffersInstaller final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;

    void BindModels() override { Container().Bind<IDailyOfferModel, DailyOfferModel>().To<DailyOfferModel>().Single(); }
    void BindServices() override {
        Container().Bind<IDailyOfferService>().To<DailyOfferService>().Single();
        Container().Bind<SubscriptionController>().Single();
    }
};

}  // namespace Diza
