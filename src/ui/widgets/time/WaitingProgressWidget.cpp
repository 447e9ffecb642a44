#include "ui/widgets/time/WaitingProgressWidget.h"
#include "foundation/time/DizaTime.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

void WaitingProgressWidget::ShowWaiting(Ptr<IWaitingTimePresenter> waiting) {
    _currentWaiting = std::move(waiting);
    OnFrame();
}

void WaitingProgressWidget::OnFrame() {
    Object().SetActive(static_cast<bool>(_currentWaiting));
    if (_currentWaiting)
        ProgressBar->SetValue(_currentWaiting->ProgressPercentage(DizaTime::UtcNowUnixFractionalSeconds()));
}

}  // namespace Diza
