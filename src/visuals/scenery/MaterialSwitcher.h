#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Gives a battle map the look of one battle by replacing some of its materials.
struct MaterialSwitcher {
    /// The replacements arrive one by one, as they load. Inactive renderers keep their materials.
    static void LookForSwap(std::string_view world, std::string_view battleId, const engine::SceneObject* rootObject,
                            std::string_view mapName);
    /// Props are never replaced.
    static bool TryFindPropReplacement(std::string_view, std::string_view, std::string_view, std::string& newPropPath) {
        newPropPath.clear();
        return false;
    }
};

/// For authors: shows the materials of one battle on its object.
class DebugMaterialSwitcher final : public engine::Component {
public:
    void OnStarted() override { MaterialSwitcher::LookForSwap(Continent, Battle, &Object(), "DebugMaterialSwitcher"); }

    std::string Continent;
    std::string Battle;

    FIELDS(Continent, Battle)
};

}  // namespace Diza
