#pragma once
#include "base/namespaces.h"

namespace Diza {

class IForgeStatusPresenter {
public:
    virtual ~IForgeStatusPresenter() = default;
    virtual bool IsAnyItemUpgrading() const = 0;
};

}  // namespace Diza
