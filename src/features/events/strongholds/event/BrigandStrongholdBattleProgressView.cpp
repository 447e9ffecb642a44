#include "features/events/strongholds/event/BrigandStrongholdBattleProgressView.h"
#include "engine/Clock.h"
#include "engine/Player.h"

namespace Diza {

void BrigandStrongholdBattleStepView::ShowCompleteAnimation() {
    _animator->ResetTrigger("complete");
    _animator->SetTrigger("complete");
}

void BrigandStrongholdBattleProgressView::OnDataContextUpdate(const BrigandStrongholdBattleProgressViewData& data) {
    for (int step = 0; step < std::ssize(_battles); ++step) _battles[step]->Complete(step < data.CurrentLevel);
    _progressBar->SetValue(ShareOf(data.CurrentLevel));
    if (data.ShowAnimation && Object().IsActiveInHierarchy()) StartRoutine(AnimateAfterDelay());
}

engine::Routine BrigandStrongholdBattleProgressView::AnimateAfterDelay() {
    co_yield engine::Seconds{_delay};
    const int step = DataContext().CurrentLevel - 1;
    if (step < 0 || step >= std::ssize(_battles)) co_return;  // After a restart of the series there is no win to show.
    _elapsedTime = 0;
    _animate = true;
    _battles[step]->Complete(true);
    _battles[step]->ShowCompleteAnimation();
}

void BrigandStrongholdBattleProgressView::OnFrame() {
    if (!_animate) return;
    _elapsedTime += static_cast<float>(engine::Player::Clock().DeltaTime());
    _animate = _elapsedTime < _duration;
    const int level = DataContext().CurrentLevel;
    _progressBar->SetValue(std::lerp(ShareOf(level - 1), ShareOf(level), _animate ? _elapsedTime / _duration : 1));
}

float BrigandStrongholdBattleProgressView::ShareOf(int level) const {
    return std::max(0.0f, static_cast<float>(level) / static_cast<float>(std::max(1, DataContext().NumBattles - 1)));
}

}  // namespace Diza
