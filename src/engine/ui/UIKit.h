#pragma once
#include "base/vectors.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class UILabel;
class UISprite;
class UIWidget;

/// Small services for whoever builds a UI by code.
struct UIKit {
    /// An empty object, or a copy of the template: the parent's layer, local position 0, scale 1.
    static SceneObject& AddChild(SceneObject& parent, std::string name = "Object");
    static SceneObject* AddChild(SceneObject& parent, const SceneObject* source);
    template <class T>
        requires std::is_base_of_v<Component, T>
    static T* AddChild(SceneObject& parent, const T* source) {
        T* copy = source ? Instantiate(source, &parent) : nullptr;
        if (const Component* component = copy)  // whose own fields may have any name
            Settle(component->Object(), parent);
        return copy;
    }
    template <class T>
    static T& AddChild(SceneObject& parent, std::string name) {
        return AddChild(parent, std::move(name)).AddComponent<T>();
    }
    /// A picture of the common atlas.
    static UISprite& AddSprite(SceneObject& parent, std::string name, std::string sprite, int width, int height,
                               int depth = 0);
    static UILabel& AddLabel(SceneObject& parent, std::string name, std::string text, int width, int height,
                             int depth = 1);

    /// Of all active widgets of the object and below it, in the space of another object.
    static Bounds BoundsOf(const SceneObject& object, const SceneObject& space, bool withInactive = false);
    /// A collider beside the widget that keeps its size, so that it can be touched. One that is there already stays as
    /// it is. What takes touches does it by itself.
    static void AddCollider(UIWidget* widget);
    /// The point of an object's own plane that lies under a point of the screen; none without a camera that draws it.
    static std::optional<Vec3> PointUnder(const SceneObject& object, Vec2 screen);

private:
    static void Settle(SceneObject& child, SceneObject& parent);
};

}  // namespace engine
