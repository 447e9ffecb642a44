#pragma once
#include "engine/scene/SceneObject.h"

/// Resolves the references that content writes after a "#". They are relative to the object that contains them.
namespace engine {

/// Follows a path such as "..", "../Title" or "Icon/Frame". The empty path leads to the object itself. Returns null if
/// there is no such object.
SceneObject* FollowPath(const SceneObject& from, std::string_view path);

/// A component and one of its actions.
struct FoundAction {
    Component* receiver = nullptr;
    const Action* action = nullptr;

    explicit operator bool() const { return action != nullptr; }
    /// Returns false if the action takes another type of value.
    bool Call(const Value& value = {}) const;
};
/// Finds an action by a reference such as "#..:ShopView.OnConfirmClick". The result is empty if there is no such
/// object, component or action.
FoundAction FindAction(const SceneObject& from, std::string_view reference);
/// Whether a text has the form of such a reference.
bool IsActionReference(std::string_view text);

}  // namespace engine
