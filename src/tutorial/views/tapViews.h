#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Lies over the whole screen and takes every tap.
class FullscreenBlockerView final : public engine::Component {
public:
    void HandleTap() {
        if (const auto tell = OnBlockedTap) tell();
    }

    std::function<void()> OnBlockedTap;

    FIELDS()
    ACTIONS(HandleTap)
};

/// Tells of a tap on the object that it was added to, after the object's own components have had it.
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

    bool _isBeingClicked = false;  // the button may destroy itself before the tap gets here
};

}  // namespace Diza
