#pragma once

namespace Diza {

/// Helpers for the effects of flying rewards.
struct RewardsFeedbackView {
    /// Moves a UI position to the depth at which these effects are drawn.
    static Vec3 AdjustByFxZOffset(const Vec3& localPosition) { return localPosition + Vec3(0, 0, -10); }
};

}  // namespace Diza
