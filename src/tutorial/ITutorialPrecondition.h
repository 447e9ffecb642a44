#pragma once

namespace Diza {

/// Something that a step or a batch of the tutorial sets up before it runs, and reverts when it ends.
class ITutorialPrecondition {
public:
    virtual ~ITutorialPrecondition() = default;

    virtual bool HasFailed() = 0;
    virtual void Apply() = 0;
    virtual void Revert() = 0;
};

}  // namespace Diza
