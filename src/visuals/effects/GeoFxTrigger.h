#pragma once
#include "assets/references/AssetReference.h"
#include "base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Puts effects on a unit's model: the fixed ones of hits, and the model's own ones by ability.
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

    // Nothing is spawned, and nobody is called, when the receiver has ended before the template arrives.
    static void SpawnLightningHitFx(Receiver receiver, std::function<void()> onChain = nullptr);
    static void SpawnCripplingShotHitFx(Receiver receiver);
    static void SpawnImpaleFx(Receiver receiver);
    static void SpawnImpaleStaticFx(Receiver receiver);
    static void RemoveGeoFxs(const Receiver& receiver);

    /// Builds the table anew; for whoever has changed FXList.
    void LoadFxListTemplates();
    /// Null for an ability without an effect.
    engine::SceneObject* GetFx(std::string_view ability) const;
    void PlayGeoFx(std::string_view ability);

    void OnCreated() override { LoadFxListTemplates(); }

    std::vector<FxInfo> FXList;

    FIELDS(FXList)

private:
    OrderedMap<std::string, Ref<engine::SceneObject>> _templates;
};

}  // namespace Diza
