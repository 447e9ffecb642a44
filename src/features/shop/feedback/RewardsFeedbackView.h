#pragma once

namespace Diza {

/// What the effects of flying rewards share.
struct RewardsFeedbackView {
    /// Moves a place of the UI to the depth at which these effects are drawn.
    static Vec3 AdjustByFxZOffset(const Vec3& localPosition) { return localPosition + Vec3(0, 0, -10); }
};

}  // namespace Diza
