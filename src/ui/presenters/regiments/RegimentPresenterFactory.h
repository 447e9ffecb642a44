#pragma once
#include "model/regiments/IRegimentPresenterFactory.h"

namespace Diza {

class RegimentPresenterFactory final : public base::Object, public IRegimentPresenterFactory {
public:
    Ptr<IRegimentPresenter> Create(const Ptr<StatefulRegiment>& regiment,
                                   const Ptr<RegimentTemplate>& regimentTemplate) const override;
    Ptr<IRegimentPresenter> CreateLocked(const Ptr<StatefulRegiment>& regiment,
                                         const Ptr<RegimentTemplate>& regimentTemplate) const override;
    void Sort(std::vector<Ptr<IRegimentPresenter>>& regiments) const override;
};

}  // namespace Diza
