#pragma once
#include "base/vectors.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class UILabel;
class UISprite;
class UIWidget;

/// Helpers for building a UI by code.
struct UIKit {
    /// Adds an empty object, or a copy of a template, with the parent's layer, local position 0 and scale 1.
    static SceneObject& AddChild(SceneObject& parent, std::string name = "Object");
    static SceneObject* AddChild(SceneObject& parent, const SceneObject* source);
    template <class T>
        requires std::is_base_of_v<Component, T>
    static T* AddChild(SceneObject& parent, const T* source) {
        T* copy = source ? Instantiate(source, &parent) : nullptr;
        if (const Component* component = copy)  // through the base class, whose names T's fields may hide
            Settle(component->Object(), parent);
        return copy;
    }
    template <class T>
    static T& AddChild(SceneObject& parent, std::string name) {
        return AddChild(parent, std::move(name)).AddComponent<T>();
    }
    /// Adds a sprite of the common atlas.
    static UISprite& AddSprite(SceneObject& parent, std::string name, std::string sprite, int width, int height,
                               int depth = 0);
    static UILabel& AddLabel(SceneObject& parent, std::string name, std::string text, int width, int height,
                             int depth = 1);

    /// The bounds of all active widgets on the object and its descendants, in the local space of `space`.
    static Bounds BoundsOf(const SceneObject& object, const SceneObject& space, bool withInactive = false);
    /// Adds a collider that follows the widget's size, so that the widget can be touched. An existing collider stays
    /// unchanged. Components that take touches call this themselves.
    static void AddCollider(UIWidget* widget);
    /// Returns the point in the object's own plane that is under a point of the screen. Returns nothing if no camera
    /// draws the object.
    static std::optional<Vec3> PointUnder(const SceneObject& object, Vec2 screen);

private:
    static void Settle(SceneObject& child, SceneObject& parent);
};

}  // namespace engine
