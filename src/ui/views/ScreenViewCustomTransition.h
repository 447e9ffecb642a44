#pragma once
#include "ui/views/ScreenViewManager.h"

namespace Diza {

/// The view of a screen that plays its own opening and closing animations.
class ScreenViewCustomTransition : public engine::Component, public IScreenView {
public:
    void Show();
    void FinishShow();
    void Hide();
    void FinishHide() { Object().SetActive(false); }

    const std::string& Name() const override { return Component::Name(); }
    void Lock() override;
    void UnLock() override;

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS()

private:
    engine::Service<ScreenViewManager> _screenView{this};
};

}  // namespace Diza
