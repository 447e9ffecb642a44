#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// Shows and hides a view through the parameter "visibility" of its animator.
class VisibilityComponent final : public BaseView {
public:
    static constexpr int ShowId = 1, ShowImmediatelyId = 2, HideId = 3, HideImmediatelyId = 4;

    void SetActive(bool active, bool immediately) { active ? Show(immediately) : Hide(immediately); }
    void Show(bool immediately) { SetVisibility(immediately ? ShowImmediatelyId : ShowId); }
    void Hide(bool immediately) { SetVisibility(immediately ? HideImmediatelyId : HideId); }

    FIELDS_OF(BaseView, _animator)

private:
    void SetVisibility(int id);

    Ref<engine::Animator> _animator;
};

/// Animates a bar, and the number beside it, from one count to another.
class UIProgressBarAnimator final : public engine::Component {
public:
    /// "{0}" is replaced by the number.
    void SetFormatString(std::string formatString) { _formatString = std::move(formatString); }
    engine::Routine Animate(int from, int to, int max, float duration);

    FIELDS(_progressBar, _label)

private:
    Ref<engine::UIProgressBar> _progressBar;
    Ref<engine::UILabel> _label;
    std::string _formatString;
};

}  // namespace Diza
