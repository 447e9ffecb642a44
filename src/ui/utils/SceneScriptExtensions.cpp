#include "ui/utils/SceneScriptExtensions.h"

namespace Diza {

namespace {

engine::Routine InvokeAfter(engine::Yield wait, int times, Callback callback) {
    for (int i = 0; i < times; ++i) co_yield wait;
    callback();
}

}  // namespace

void SceneScriptExtensions::InvokeAfterTime(engine::Component& component, Callback callback, float timeInSeconds) {
    component.StartRoutine(InvokeAfter(engine::Seconds{timeInSeconds}, 1, std::move(callback)));
}

void SceneScriptExtensions::InvokeAfterFrames(engine::Component& component, Callback callback, int frames) {
    component.StartRoutine(InvokeAfter(engine::NextFrame{}, frames, std::move(callback)));
}

void SceneScriptExtensions::InvokeAtEndOfFrame(engine::Component& component, Callback callback) {
    component.StartRoutine(InvokeAfter(engine::EndOfFrame{}, 1, std::move(callback)));
}

}  // namespace Diza
