/*
 * Switches a component on and off, ends it, and passes its routines and delayed calls to the
 * world. Changes of state meet in Refresh, which compares the wanted state with the last one and
 * runs a hook only when they differ.
 */
#include "engine/scene/Component.h"
#include "engine/Errors.h"
#include "engine/scene/World.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
    if (_isEnabled == enabled) return;
    _isEnabled = enabled;
    Refresh();
}

void Component::Refresh() {
    const bool awake = _isReady && _isEnabled && !_isEnding && _object->IsActiveInHierarchy();
    if (awake == _isAwake) return;
    // Set before the hook runs, so an OnEnabled that disables its own component gets one nested
    // OnDisabled.
    _isAwake = awake;
    if (awake && !_isStarted && !_awaitsStart) World::Current().AwaitStart(*this);
    Errors::Try(this, [&] { awake ? OnEnabled() : OnDisabled(); });
}

void Component::Destroy() {
    if (_isEnding) return;
    std::erase(_object->_components, this);
    World::End({}, {this});
}

RoutineHandle Component::StartRoutine(Ptr<IRoutine> routine) {
    if (!routine) ThrowMissingObject();
    // The component's own enabled flag isn't checked, so a disabled component on an active object
    // can still start routines.
    if (_isEnding || !_object->IsActiveInHierarchy() || _object->IsTemplate()) return {};
    return World::Current().AllRoutines().Start(*this, std::move(routine));
}

void Component::StopRoutine(const RoutineHandle& routine) {
    if (routine) World::Current().AllRoutines().Stop(routine.Run());
}

void Component::StopRoutine(const Ptr<IRoutine>& routine) {
    if (_routines) World::Current().AllRoutines().Stop(*this, routine);
}

void Component::StopAllRoutines() {
    if (_routines) World::Current().AllRoutines().StopAll(*this);
}

void Component::CallAfter(double seconds, std::function<void()> action) {
    if (!_isEnding && !_object->IsTemplate()) World::Current().CallAfter(seconds, *this, std::move(action));
}

}  // namespace engine
