#pragma once
#include "engine/scene/Component.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The templates of all tooltips.
class TooltipSettings final : public SettingsBase {
public:
    /// Returns the components of this class or interface from all templates, in the authored order.
    template <class T>
    std::vector<Ref<T>> GetPrefabs() const {
        std::vector<Ref<T>> prefabs;
        for (const Ref<engine::SceneObject>& tooltip : Tooltips)
            if (T* component = tooltip ? tooltip->Get<T>() : nullptr) prefabs.emplace_back(component);
        return prefabs;
    }

    std::vector<Ref<engine::SceneObject>> Tooltips;

    FIELDS(Tooltips)
};

}  // namespace Diza
