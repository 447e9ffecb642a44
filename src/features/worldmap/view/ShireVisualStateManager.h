#pragma once
#include "base/Curve.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"

namespace Diza {

enum class ShireHighlightMode { Tap, ProvinceExploration };

struct ShireHighlightCurve {
    float Duration = 1;  // seconds
    base::Curve Curve;   // from progress to intensity
    bool ShouldPlayIfToEndIfAborted = false;
    bool Repeat = false;

    FIELDS(Duration, Curve, ShouldPlayIfToEndIfAborted, Repeat)
};

/// Owns the look-up texture that colours the map, a pixel for each shire. Copies of the highlighted shires lie over the
/// map and have another such texture, whose blue channel pulses. So the rest of the land isn't drawn anew.
class ShireVisualStateManager final : public engine::Component {
public:
    /// The texture's width: 512, unless the shire table is longer.
    static int PixelCountFor(size_t tableSize) { return std::max(512, static_cast<int>(tableSize)); }

    /// Colours all land below an object.
    void Initialize(engine::SceneObject& land, size_t tableSize);
    const Ptr<engine::Texture>& LookupTexture() const { return _shireLookUpTexture; }

    // Pixels that the texture doesn't have are ignored.
    void UpdatePixel(int id, const Color& color);
    void HighlightShire(int id, ShireHighlightMode mode);
    void StopHighlightShire(int id);

    void OnFrame() override;

    ShireHighlightCurve TapHighlightCurve;
    ShireHighlightCurve ProvinceExplorationCurve;

    FIELDS(TapHighlightCurve, ProvinceExplorationCurve)

private:
    struct ShireHighlightState {
        int shireID;
        const ShireHighlightCurve* curve;
        float progress = 0;
        bool aborted = false;

        bool ShouldUpdate() const;
    };

    bool HasPixel(int id) const { return id >= 0 && id < static_cast<int>(_pixels.size()); }
    void ShowHighlights();
    /// Makes the copies, which hide the land at their place.
    void CopyLand(const std::set<int>& shires);

    std::vector<ShireHighlightState> _highlightStates;
    std::set<int> _highlighted;  // the shires whose land is copied
    Ref<engine::SceneObject> _land, _highlights;
    std::vector<engine::Texture::Pixel> _pixels;
    Ptr<engine::Texture> _shireLookUpTexture, _highlightTexture;  // null until Initialize
    bool _dirty = true;
    bool _isOddFrame = false;
};

}  // namespace Diza
