#pragma once

namespace Diza {

/// A component of a unit's model. Initialize is called once the model has its animator.
class ICharacterComponent {
public:
    virtual ~ICharacterComponent() = default;
    virtual void Initialize() = 0;
};

}  // namespace Diza
