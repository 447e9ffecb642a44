#pragma once
#include "assets/references/AssetReference.h"
#include "visuals/characters/CharacterModelContainer.h"

namespace Diza {

/// Holds the animation controllers of a model.
class CharacterAnimator final : public engine::Component {
public:
    /// Calls back exactly once, perhaps before this call returns. Only the types Battle and Barracks have a controller.
    /// If it can't be loaded, the model gets a plain animator.
    void ApplyAnimatorController(CoreGame::UnitType type, std::function<void()> onLoaded);

    Ref<engine::Avatar> Avatar;
    AnimatorControllerAssetReference BattleController;
    AnimatorControllerAssetReference BarracksController;

    FIELDS(Avatar, BattleController, BarracksController)
};

}  // namespace Diza
