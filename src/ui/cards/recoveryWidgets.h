#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRegimentPresenter;

/// Shows how many of its soldiers a recovering regiment has.
class RegimentRecoveringInfoTextWidget final : public UIWidget<RegimentRecoveringInfoTextWidget> {
public:
    Ref<engine::UILabel> Label;

    /// Sets the regiment. UpdateText must be called to show it.
    void ShowFor(Ptr<IRegimentPresenter> regiment) { _regiment = std::move(regiment); }
    void UpdateText();
    void Hide() override { ClearObservers(); }

    FIELDS_OF(DizaUIWidget, Label)

private:
    Ptr<IRegimentPresenter> _regiment;
};

/// The progress bar of a recovery, with the remaining time.
class RegimentWaitingProgressBarWidget final : public UIWidget<RegimentWaitingProgressBarWidget> {
public:
    Ref<engine::UIProgressBar> ProgressBar;
    Ref<engine::UILabel> TimeLabel;

    void Refresh(float progress, int remainingSeconds);
    /// Does nothing, because the screen hides the bar itself.
    void Hide() override {}

    FIELDS_OF(DizaUIWidget, ProgressBar, TimeLabel)
};

}  // namespace Diza
