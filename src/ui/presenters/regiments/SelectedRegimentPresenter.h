#pragma once
#include "model/regiments/IRegimentsModel.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// Stores only the id, so that it still finds its regiment after a reload.
class SelectedRegimentPresenter final : public ISelectedRegimentPresenter {
public:
    SelectedRegimentPresenter(std::string regimentId, const IRegimentsModel& regimentsModel)
        : _regimentId(std::move(regimentId)), _regimentsModel(regimentsModel) {}

    Ptr<IRegimentPresenter> RegimentPresenter() const override {
        return _regimentsModel.GetRegimentPresenter(_regimentId);
    }

private:
    std::string _regimentId;
    const IRegimentsModel& _regimentsModel;
};

}  // namespace Diza
