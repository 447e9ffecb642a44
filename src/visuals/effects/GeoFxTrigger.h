#pragma once
#include "assets/references/AssetReference.h"
#include "base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Attaches effects to a unit's model: common ones for certain hits, and the model's own ones for its abilities.
class GeoFxTrigger final : public engine::Component {
public:
    using Receiver = Ref<engine::SceneObject>;

    struct FxInfo {
        std::string Ability;
        PrefabAssetReference Fx;
        FIELDS(Ability, Fx)
    };

    static void PreloadLightningHitFx();
    static void PreloadCripplingShotHitFx();

    // If the receiver is destroyed before the template is loaded, nothing is spawned and there is no callback.
    static void SpawnLightningHitFx(Receiver receiver, std::function<void()> onChain = nullptr);
    static void SpawnCripplingShotHitFx(Receiver receiver);
    static void SpawnImpaleFx(Receiver receiver);
    static void SpawnImpaleStaticFx(Receiver receiver);
    static void RemoveGeoFxs(const Receiver& receiver);

    /// Loads the templates of FXList. Call this again after changing the list.
    void LoadFxListTemplates();
    /// Returns null for an ability without an effect.
    engine::SceneObject* GetFx(std::string_view ability) const;
    void PlayGeoFx(std::string_view ability);

    void OnCreated() override { LoadFxListTemplates(); }

    std::vector<FxInfo> FXList;

    FIELDS(FXList)

private:
    OrderedMap<std::string, Ref<engine::SceneObject>> _templates;
};

}  // namespace Diza
