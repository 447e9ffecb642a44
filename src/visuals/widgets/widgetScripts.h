#pragma once
#include "engine/input/Collider.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Sets the size of a collider to that of a widget, at the end of the first frame.
class ColliderToWidgetSizeAdjustment final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Adjust()); }

    FIELDS(_widget, _collider)

private:
    engine::Routine Adjust();

    Ref<engine::UIWidget> _widget;
    Ref<engine::BoxCollider> _collider;
};

/// Scrolls the texture of the renderer on the same object.
class UIMeshUVScroll final : public engine::Component {
public:
    void OnEnabled() override;

    float WaveSpeed = 1;
    Color AdditiveColor;

    FIELDS(WaveSpeed, AdditiveColor)
};

/// A sprite with a minimum size. Anchors can't make it smaller.
class UIMinimumSizeSprite final : public engine::UISprite {
public:
    int MinWidth() const override { return _minWidth; }
    int MinHeight() const override { return _minHeight; }

    FIELDS_OF(engine::UISprite, _minHeight, _minWidth)

private:
    int _minHeight = 0;
    int _minWidth = 0;
};

}  // namespace Diza
