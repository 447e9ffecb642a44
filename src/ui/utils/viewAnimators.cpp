#include "ui/utils/viewAnimators.h"
#include "engine/Player.h"
#include "foundation/StringUtils.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void VisibilityComponent::SetVisibility(int id) {
    if (_animator) _animator->SetInt("visibility", id);
}

engine::Routine UIProgressBarAnimator::Animate(int from, int to, int max, float duration) {
    if (from == to) co_return;
    const float segment = 1 / static_cast<float>(std::max(max, 1));
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        _progressBar->SetValue(
            Lerp(static_cast<float>(from) * segment, static_cast<float>(to) * segment, elapsed / duration));
        const std::string number = std::to_string(RoundHalfEven(_progressBar->Value() / segment));
        SetTextOf(_label, _formatString.empty() ? number : StringUtils::SafeFormat(_formatString, number));
        co_yield engine::NextFrame{};
    }
}

}  // namespace Diza
