#pragma once
#include "engine/scene/Component.h"
#include "ui/Callback.h"

namespace Diza {

/// Runs an action later on a component. It never runs when the component's object is deactivated or destroyed before.
struct SceneScriptExtensions {
    static void InvokeAfterTime(engine::Component& component, Callback callback, float timeInSeconds);
    /// At once for 0 frames.
    static void InvokeAfterFrames(engine::Component& component, Callback callback, int frames);
    static void InvokeAtEndOfFrame(engine::Component& component, Callback callback);
    static engine::RoutineHandle StartCoroutineIfActiveOtherwiseNull(engine::Component& component,
                                                                     Ptr<engine::IRoutine> routine) {
        return component.StartRoutine(std::move(routine));
    }
};

}  // namespace Diza
