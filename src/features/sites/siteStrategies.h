#pragma once
#include "features/worldmap/elements/IPointOfInterestStrategy.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

class SiteStrategies final : public base::Object, public ISiteStrategies {
public:
    explicit SiteStrategies(engine::Container& container) : _container(container) {}

    Ptr<IPointOfInterestStrategy> MakeFor(const StrategyArguments& site) const override;

private:
    engine::Container& _container;
};

class SitesInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void BindServices() override { Container().Bind<ISiteStrategies>().To<SiteStrategies>().Single(); }
};

}  // namespace Diza
