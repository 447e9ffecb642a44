#pragma once
#include "visuals/animator/SynchronizedAnimator.h"

namespace Diza {

/// An assembled model. The caller who requested it owns its objects.
struct CharacterModelContainer {
    std::string UnitId;
    Ref<engine::SceneObject> Holder;
    Ref<engine::SceneObject> Model;   // inactive at first; null if it couldn't be built
    Ref<engine::SceneObject> Weapon;  // the right one if there are two
    Ref<engine::Animator> WeaponAnimator;
    Ref<engine::Animator> UnitAnimator;
    Ptr<SynchronizedAnimator> Animator = Make<SynchronizedAnimator>();
};

namespace CoreGame {

/// The purpose of a model. Preload only loads its template.
enum class UnitType { Battle, Barracks, Environment, Preload };

}  // namespace CoreGame
}  // namespace Diza
