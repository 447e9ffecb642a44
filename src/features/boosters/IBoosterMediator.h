#pragma once

namespace Diza {

class IBoosterActivatorComponent;

class IBoosterMediator {
public:
    virtual ~IBoosterMediator() = default;

    /// Shows the view of the activator's type, or refreshes it if it already exists.
    virtual void Show(const IBoosterActivatorComponent& activator) = 0;
};

}  // namespace Diza
