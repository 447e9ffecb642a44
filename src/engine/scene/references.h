#pragma once
#include "engine/scene/SceneObject.h"

/// Resolves the references that content writes behind a "#". They are relative to the object that holds them.
namespace engine {

/// Follows a path such as "..", "../Title" or "Icon/Frame". The empty path is the object itself. Null when nothing is
/// there.
SceneObject* FollowPath(const SceneObject& from, std::string_view path);

/// An operation that content calls by name.
struct FoundAction {
    Component* receiver = nullptr;
    const Action* action = nullptr;

    explicit operator bool() const { return action != nullptr; }
    /// Returns false when the action takes another type of value.
    bool Call(const Value& value = {}) const;
};
/// "#..:ShopView.OnConfirmClick"; none when there is no such object, component or action.
FoundAction FindAction(const SceneObject& from, std::string_view reference);
/// Whether a text has the form that FindAction takes.
bool IsActionReference(std::string_view text);

}  // namespace engine
