#pragma once
#include "base/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Tween;
}  // namespace engine

namespace Diza {

// Helpers for the cards of regiments, items, training and potions.

Color RarityColor(std::string_view rarity);

/// Selecting shows the object and plays the tween; deselecting hides the object and rewinds the tween. Either may be
/// null.
void ShowSelection(const Ref<engine::SceneObject>& selectedState, const Ref<engine::Tween>& tween, bool isSelected);

/// Sets an animator's flag until the end of the frame.
void PulseFlag(engine::Component& host, const Ref<engine::Animator>& animator, std::string flag);

}  // namespace Diza
