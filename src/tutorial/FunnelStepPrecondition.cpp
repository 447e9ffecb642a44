#include "tutorial/FunnelStepPrecondition.h"

#include "foundation/argumentErrors.h"

namespace Diza {

FunnelStepPrecondition::FunnelStepPrecondition(std::optional<FunnelStep> onStart, std::optional<FunnelStep> onFinished)
    : logOnApply(std::move(onStart)), logOnRevert(std::move(onFinished)) {
    if (!logOnApply && !logOnRevert)
        throw ArgumentException("onStart and onFinished cannot be null at the same time. Delete this "
                                "FunnelStepPrecondition to achieve nothing");
}

void FunnelStepPrecondition::Apply() {
    if (logOnApply) logOnApply->Track();
}

void FunnelStepPrecondition::Revert() {
    if (logOnRevert) logOnRevert->Track();
}

}  // namespace Diza
