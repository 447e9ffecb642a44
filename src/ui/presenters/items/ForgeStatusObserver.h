#pragma once
#include "base/Ref.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/items/IForgeStatusPresenter.h"

namespace Diza {

class ForgeStatusObserver final : public IForgeStatusPresenter {
public:
    explicit ForgeStatusObserver(IPresenterSource& source) : _source(source) {}
    bool IsAnyItemUpgrading() const override { return _source->IsAnyItemUpgrading(); }

private:
    Ref<IPresenterSource> _source;
};

}  // namespace Diza
