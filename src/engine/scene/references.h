#pragma once
#include "engine/scene/SceneObject.h"

/// What stands behind the "#" in content, seen from the object that has it written.
namespace engine {

/// "..", "../Title", "Icon/Frame"; empty is the object itself. Null when nothing is there.
SceneObject* FollowPath(const SceneObject& from, std::string_view path);

/// An operation that content calls by name.
struct FoundAction {
    Component* receiver = nullptr;
    const Action* action = nullptr;

    explicit operator bool() const { return action != nullptr; }
    /// False when the action wants another kind of value.
    bool Call(const Value& value = {}) const;
};
/// "#..:ShopView.OnConfirmClick"; none when there is no such object, component or action.
FoundAction FindAction(const SceneObject& from, std::string_view reference);
/// Whether a text is written like one.
bool IsActionReference(std::string_view text);

}  // namespace engine
