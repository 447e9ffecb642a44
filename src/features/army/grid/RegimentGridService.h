#pragma once
#include "features/army/grid/RegimentGridViewData.h"
#include "ui/kit/DataMapper.h"
#include "ui/kit/viewContracts.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class IViewPresenter;

class IRegimentGridService : public IService {
public:
    /// Returns all regiments of the game, the strongest first.
    virtual RegimentPresenters GetData() = 0;
};

class RegimentGridService final : public base::Object, public IRegimentGridService {
public:
    explicit RegimentGridService(IViewPresenter& viewPresenter) : _viewPresenter(viewPresenter) {}

    RegimentPresenters GetData() override;

private:
    IViewPresenter& _viewPresenter;
};

class RegimentGridDataMapper final : public DataMapper<RegimentPresenters, Ptr<RegimentGridViewData>> {
public:
    explicit RegimentGridDataMapper(IViewPresenter& viewPresenter) : _viewPresenter(viewPresenter) {}

    Ptr<RegimentGridViewData> MapData(RegimentPresenters regiments) override;

private:
    IViewPresenter& _viewPresenter;
};

}  // namespace Diza
