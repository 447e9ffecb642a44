#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"

namespace Diza {

/// The panel of the chat or an event log, which slides in from the left edge. At first it is outside the screen.
class SlidingSheet final : public engine::Component {
public:
    Ref<engine::Tween> ShowTween() const { return _showTween; }
    Ref<engine::Tween> HideTween() const { return _hideTween; }

    void OnCreated() override {
        _showTween = AddSlide(_outside, {});
        _hideTween = AddSlide({}, _outside);
        Transform().SetLocalPosition(_outside);
    }

    FIELDS(_outside, _seconds)

private:
    engine::Tween& AddSlide(const Vec3& from, const Vec3& to) {
        auto& slide = Object().AddComponent<engine::PositionTween>();
        slide.SetEnabled(false);
        slide.from = from;
        slide.to = to;
        slide.SetDuration(_seconds);
        return slide;
    }

    Vec3 _outside{-760, 0, 0};
    float _seconds = 0.18f;
    Ref<engine::Tween> _showTween;
    Ref<engine::Tween> _hideTween;
};

}  // namespace Diza
