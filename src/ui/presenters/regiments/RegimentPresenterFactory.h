#pragma once
#include "model/regiments/IRegimentPresenterFactory.h"

namespace engine {
class Container;
}

namespace Diza {

class RegimentPresenterFactory final : public base::Object, public IRegimentPresenterFactory {
public:
    explicit RegimentPresenterFactory(engine::Container& container) : _container(container) {}

    Ptr<IRegimentPresenter> Create(const Ptr<StatefulRegiment>& regiment,
                                   const Ptr<RegimentTemplate>& regimentTemplate) const override;
    Ptr<IRegimentPresenter> CreateLocked(const Ptr<StatefulRegiment>& regiment,
                                         const Ptr<RegimentTemplate>& regimentTemplate) const override;
    void Sort(std::vector<Ptr<IRegimentPresenter>>& regiments) const override;

private:
    engine::Container& _container;
};

}  // namespace Diza
