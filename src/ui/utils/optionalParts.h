#pragma once
#include "engine/scene/Component.h"

namespace engine {
class UILabel;
class UISprite;
}  // namespace engine

namespace Diza {

// Helpers for the parts of a view that its layout may leave out. Each does nothing when the part is missing.

void SetTextOf(const Ref<engine::UILabel>& label, std::string text);
void SetSpriteOf(const Ref<engine::UISprite>& sprite, std::string name);

inline void SetActiveOf(const Ref<engine::SceneObject>& object, bool active) {
    if (object) object->SetActive(active);
}
template <class T>
void SetActiveOf(const Ref<T>& part, bool active) {
    if (const engine::Component* component = part.Get()) component->Object().SetActive(active);
}

/// Whether the part exists and is active in the hierarchy.
template <class T>
bool IsOnScreen(const Ref<T>& part) {
    const engine::Component* component = part.Get();
    return component && component->Object().IsActiveInHierarchy();
}

}  // namespace Diza
