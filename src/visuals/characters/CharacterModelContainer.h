#pragma once
#include "battle/view/animator/SynchronizedAnimator.h"

namespace Diza {

/// One assembled model. Its objects belong to whoever asked for it.
struct CharacterModelContainer {
    std::string UnitId;
    Ref<engine::SceneObject> Holder;
    Ref<engine::SceneObject> Model;   // inactive at first; none when it could not be built
    Ref<engine::SceneObject> Weapon;  // of two, the right one
    Ref<engine::Animator> WeaponAnimator;
    Ref<engine::Animator> UnitAnimator;
    Ptr<SynchronizedAnimator> Animator = Make<SynchronizedAnimator>();
};

namespace CoreGame {

/// What a model is made for. Preload only brings its template into memory.
enum class UnitType { Battle, Barracks, Environment, Preload };

}  // namespace CoreGame
}  // namespace Diza
