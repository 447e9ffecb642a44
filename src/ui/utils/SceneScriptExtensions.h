#pragma once
#include "engine/scene/Component.h"
#include "frame/Callback.h"

namespace Diza {

/// Runs a callback later. The callback is dropped when the component's object is deactivated or destroyed before.
struct SceneScriptExtensions {
    static void InvokeAfterTime(engine::Component& component, Callback callback, float timeInSeconds);
    /// Runs the callback at once for 0 frames.
    static void InvokeAfterFrames(engine::Component& component, Callback callback, int frames);
    static void InvokeAtEndOfFrame(engine::Component& component, Callback callback);
    static engine::RoutineHandle StartCoroutineIfActiveOtherwiseNull(engine::Component& component,
                                                                     Ptr<engine::IRoutine> routine) {
        return component.StartRoutine(std::move(routine));
    }
};

}  // namespace Diza
