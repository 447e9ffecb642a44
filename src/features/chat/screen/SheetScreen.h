#pragma once
#include "assets/templates/UiUtils.h"
#include "features/chat/screen/SlidingSheet.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

/// A screen whose view has a SlidingSheet named `sheet`. The view is created at the first entry and then kept.
template <class View>
class SheetScreen : public TransitioningScreen, public IUIStateHandler<AnimationInformation> {
public:
    void OnEntry() override { OnEntryWithArguments({}); }
    void Dispose() override {
        CancelTransitionInAnimation();
        CancelTransitionOutAnimation();
        if (const Ref<View> view = std::exchange(_view, nullptr)) view->Object().Destroy();
    }

protected:
    void SlideIn(float delay) {
        _view->Object().SetActive(true);
        ShowTransitionInAnimation(delay);
    }
    void OnTransitionOutFinished() override {
        TransitioningScreen::OnTransitionOutFinished();
        if (_view) _view->Object().SetActive(false);
    }
    Ref<engine::Tween> transitionInTween() const override { return _view ? _view->sheet->ShowTween() : nullptr; }
    Ref<engine::Tween> transitionOutTween() const override { return _view ? _view->sheet->HideTween() : nullptr; }

    Ref<View> _view;
};

}  // namespace Diza
