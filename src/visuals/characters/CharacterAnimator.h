#pragma once
#include "assets/references/AssetReference.h"
#include "visuals/characters/CharacterModelContainer.h"

namespace Diza {

/// The animation controllers of a model.
class CharacterAnimator final : public engine::Component {
public:
    /// Calls back once, perhaps inside the call. Only battle and barracks have a controller; one that doesn't load
    /// leaves the animator plain.
    void ApplyAnimatorController(CoreGame::UnitType type, std::function<void()> onLoaded);

    Ref<engine::Avatar> Avatar;
    AnimatorControllerAssetReference BattleController;
    AnimatorControllerAssetReference BarracksController;

    FIELDS(Avatar, BattleController, BarracksController)
};

}  // namespace Diza
