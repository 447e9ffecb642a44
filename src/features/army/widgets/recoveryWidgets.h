#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRegimentPresenter;

/// Tells how many of its soldiers a recovering regiment has.
class RegimentRecoveringInfoTextWidget final : public UIWidget<RegimentRecoveringInfoTextWidget> {
public:
    Ref<engine::UILabel> Label;

    /// UpdateText draws it.
    void ShowFor(Ptr<IRegimentPresenter> regiment) { _regiment = std::move(regiment); }
    void UpdateText();
    void Hide() override { ClearObservers(); }

    FIELDS_OF(DizaUIWidget, Label)

private:
    Ptr<IRegimentPresenter> _regiment;
};

/// The bar of a recovery, with the time that is left.
class RegimentWaitingProgressBarWidget final : public UIWidget<RegimentWaitingProgressBarWidget> {
public:
    Ref<engine::UIProgressBar> ProgressBar;
    Ref<engine::UILabel> TimeLabel;

    void Refresh(float progress, int remainingSeconds);
    /// The screen hides the bar itself.
    void Hide() override {}

    FIELDS_OF(DizaUIWidget, ProgressBar, TimeLabel)
};

}  // namespace Diza
