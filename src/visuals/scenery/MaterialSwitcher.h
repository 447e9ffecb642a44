#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Changes the look of a battle map for one battle by replacing some of its materials.
struct MaterialSwitcher {
    /// Each material is replaced when it is loaded. Inactive renderers keep their materials.
    static void LookForSwap(std::string_view world, std::string_view battleId, const engine::SceneObject* rootObject,
                            std::string_view mapName);
    /// Always returns false, because no props are replaced.
    static bool TryFindPropReplacement(std::string_view, std::string_view, std::string_view, std::string& newPropPath) {
        newPropPath.clear();
        return false;
    }
};

/// An authoring tool that shows the materials of one battle on its object.
class DebugMaterialSwitcher final : public engine::Component {
public:
    void OnStarted() override { MaterialSwitcher::LookForSwap(Continent, Battle, &Object(), "DebugMaterialSwitcher"); }

    std::string Continent;
    std::string Battle;

    FIELDS(Continent, Battle)
};

}  // namespace Diza
