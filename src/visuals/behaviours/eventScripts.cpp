/*
 * Switches lists of objects on or off when an action is called, and can set an animator trigger
 * afterwards. Both enabling actions share EnableAll, whose result decides whether the trigger may
 * follow.
 */
#include "visuals/behaviours/eventScripts.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

/// Returns false for an empty list.
bool EnableAll(const std::vector<Ref<engine::SceneObject>>& objects) {
    if (objects.empty()) DebugLog::Warning("No EnableOnEventCall object to enable in the list");
    for (const Ref<engine::SceneObject>& object : objects) {
        if (!object) DebugLog::Warning("An object that EnableOnEventCall should enable is missing");
        SetActiveIfSet(object, true);
    }
    // Only the length counts: a list whose entries are all null still returns true.
    return !objects.empty();
}

}  // namespace

void DisableOnEvent::DisableObjectOnEvnentCall() {
    for (const Ref<engine::SceneObject>& object : ObjectsToDisable) SetActiveIfSet(object, false);
}

void EnableOnEvent::EnableOnEventCall() { EnableAll(ObjectsToEnable); }

void EnableOnEventWithTrigger::EnableOnEventBool() {
    // EnableAll stands first, so the objects are activated even if no animator or trigger name is
    // set.
    if (EnableAll(ObjectsToEnable) && AnimatiorToTrigger && !TriggerString.empty())
        AnimatiorToTrigger->SetTrigger(TriggerString);
}

void EnableOnBoolWithTrigger::OnFrame() {
    if (Enable) EnableOnEventBool();
}

}  // namespace Diza
