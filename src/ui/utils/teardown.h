#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Destroys the view's object. Does nothing when the view is gone already.
template <class T>
void DestroyView(const Ref<T>& view) {
    if (view) view->Object().Destroy();
}

/// Disposes the widgets that still exist, and empties the list.
template <class T>
void DisposeAll(std::vector<Ref<T>>& widgets) {
    for (const Ref<T>& widget : std::exchange(widgets, {}))
        if (widget) widget->Dispose();
}

inline void DestroyChildren(const engine::SceneObject& parent) {
    for (engine::SceneObject* child : std::vector(parent.Children())) child->Destroy();
}

}  // namespace Diza
