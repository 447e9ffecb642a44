#pragma once
#include "base/Object.h"
#include "base/namespaces.h"
#include "frame/tracking/FunnelStep.h"
#include "tutorial/ITutorialPrecondition.h"
#include <optional>

namespace Diza {

/// Sends a milestone when its tutorial step starts, when it ends, or both.
class FunnelStepPrecondition final : public Object, public ITutorialPrecondition {
public:
    /// Throws if both are empty.
    FunnelStepPrecondition(std::optional<FunnelStep> onStart, std::optional<FunnelStep> onFinished);

    bool HasFailed() override { return false; }
    void Apply() override;
    void Revert() override;

private:
    std::optional<FunnelStep> logOnApply;
    std::optional<FunnelStep> logOnRevert;
};

}  // namespace Diza
