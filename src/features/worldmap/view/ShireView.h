#pragma once
#include "base/Event.h"
#include "features/worldmap/view/ShireVisualStateManager.h"
#include "model/authored/worldMapHolders.h"
#include "model/map/ShireState.h"

namespace engine {
class Renderer;
class SkinnedMeshRenderer;
}  // namespace engine

namespace Diza {

class IViewPresenter;
struct Shire;

/// One entry of the map's shire table: its pixel in the look-up texture, its place, and the listeners for taps on it.
class ShireView final : public base::Object {
public:
    using Continent = WorldMapVisualConfig::WorldMapContinent;

    static constexpr std::string_view ShireTypePvse = "PVSE";
    static constexpr std::string_view ShireTypeStronghold = "Stronghold";

    /// The red channel marks a shire without a mission, the green one a shire that is out of reach.
    static Color GetColorForState(ShireState state);
    static Ref<engine::Material> GetMaterialForState(const WorldMapVisualConfig::WorldMapAsset& asset,
                                                     ShireState state);

    explicit ShireView(IViewPresenter& presenters) : _presenters(presenters) {}

    ShireState GetShireState() const;
    /// The continent may be null.
    void SetState(ShireState state, const Continent* continent);
    void Refresh(const Continent* continent) { SetState(GetShireState(), continent); }

    void Hightlight(ShireHighlightMode mode) { StateManager->HighlightShire(PixelId, mode); }
    void StopHighlight() {
        if (StateManager) StateManager->StopHighlightShire(PixelId);  // the scene may have been destroyed first
    }

    Ptr<Shire> shire;  // null for the sea and for a province's border
    int PixelId = 0;
    Vec3 TokenPosition;
    Event<const std::string&> OnTap;
    std::vector<Ref<engine::Renderer>> AdditionalProps;
    std::vector<Ref<engine::SkinnedMeshRenderer>> SkinnedMeshRenderers;
    Ref<ShireVisualStateManager> StateManager;

private:
    IViewPresenter& _presenters;
};

/// The border of a province, which has a pixel of its own.
struct ProvinceView {
    int PixelId = -1;
    Ref<ShireVisualStateManager> StateManager;

    void SetVisibility(bool visible) const;
};

}  // namespace Diza
