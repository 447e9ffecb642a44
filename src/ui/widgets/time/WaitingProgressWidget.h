#pragma once
#include "engine/ui/UIProgressBar.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IWaitingTimePresenter;

/// A bar that fills during a waiting time. It is hidden when there is none.
class WaitingProgressWidget final : public UIWidget<WaitingProgressWidget> {
public:
    Ref<engine::UIProgressBar> ProgressBar;

    void ShowWaiting(Ptr<IWaitingTimePresenter> waiting);
    void HideWaiting() { ShowWaiting(nullptr); }

    void OnFrame() override;

    FIELDS_OF(DizaUIWidget, ProgressBar)

private:
    Ptr<IWaitingTimePresenter> _currentWaiting;
};

}  // namespace Diza
