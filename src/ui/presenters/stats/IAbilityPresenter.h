#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// One ability of a unit, outside battle.
class IAbilityPresenter {
public:
    virtual ~IAbilityPresenter() = default;

    virtual std::string Id() const = 0;
    virtual std::string Icon() const = 0;
    /// A text key.
    virtual std::string Name() const = 0;
    /// A finished text with the ability's numbers.
    virtual std::string Description() const = 0;
    virtual bool IsLocked() const = 0;
};

using AbilityPresenters = std::vector<Ptr<IAbilityPresenter>>;

}  // namespace Diza
