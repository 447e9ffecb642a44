#pragma once
#include "engine/input/Collider.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// Gives a collider the size that a widget has at the end of its first frame.
class ColliderToWidgetSizeAdjustment final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Adjust()); }

    FIELDS(_widget, _collider)

private:
    engine::Routine Adjust();

    Ref<engine::UIWidget> _widget;
    Ref<engine::BoxCollider> _collider;
};

/// Lets the picture of the renderer beside it flow.
class UIMeshUVScroll final : public engine::Component {
public:
    void OnEnabled() override;

    float WaveSpeed = 1;
    Color AdditiveColor;

    FIELDS(WaveSpeed, AdditiveColor)
};

/// A sprite that anchors never make smaller than its authored size.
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
