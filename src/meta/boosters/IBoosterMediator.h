#pragma once

namespace Diza {

class IBoosterActivatorComponent;

class IBoosterMediator {
public:
    virtual ~IBoosterMediator() = default;

    /// Shows the view of the activator's type, or refreshes it when it is there.
    virtual void Show(const IBoosterActivatorComponent& activator) = 0;
};

}  // namespace Diza
