#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Covers the whole screen and receives all taps.
class FullscreenBlockerView final : public engine::Component {
public:
    void HandleTap() {
        if (const auto tell = OnBlockedTap) tell();
    }

    std::function<void()> OnBlockedTap;

    FIELDS()
    ACTIONS(HandleTap)
};

/// Reports taps on its object, after the object's other components have handled them.
class UIButtonEventForwarder final : public engine::Component {
public:
    void OnClick();
    void Withdraw();

    void OnCreated() override;
    void OnDestroyed() override;

    std::function<void()> OnClicked;

    FIELDS()
    ACTIONS(OnClick)

private:
    void OnAnyClick(engine::SceneObject* hit);

    bool _isBeingClicked = false;  // the button may destroy itself before this component receives the tap
};

}  // namespace Diza
