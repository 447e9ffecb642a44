#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class ITaskScheduler;

struct SkippableObjects {
    std::vector<Ref<engine::Animator>> Animators;
    std::vector<Ref<engine::Tween>> Tweeners;
    std::vector<Ref<engine::SceneObject>> ShowOnFinished;

    FIELDS(Animators, Tweeners, ShowOnFinished)
};

/// A screen whose animations can be skipped once by a tap.
class ASkippableScreen : public DizaUIWidget {
public:
    SkippableObjects SkipAnimationData;

    void SkipAnimation();

    FIELDS_OF(DizaUIWidget, SkipAnimationData)

protected:
    void OnFinished();

private:
    engine::Service<ITaskScheduler> _scheduler{this};
    bool _isSkipped = false;
};

}  // namespace Diza
