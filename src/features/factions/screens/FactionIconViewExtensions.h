#pragma once
#include "model/config/FactionId.h"

namespace engine {
class UIButton;
class UISprite;
}  // namespace engine

namespace Diza {

class FactionAssetSettings;

/// A button with a faction's emblem on a banner in the faction's colour.
class IFactionButtonView {
public:
    virtual ~IFactionButtonView() = default;

    virtual engine::UISprite& FactionBanner() const = 0;
    virtual engine::UISprite& FactionBannerBackground() const = 0;
    virtual engine::UIButton& FactionButton() const = 0;
    /// Returns null for a view without a progress bar.
    virtual engine::UISprite* FactionProgressBar() const = 0;
};

struct FactionIconViewExtensions {
    static void SetFactionIcon(const IFactionButtonView& view, FactionId factionId,
                               const FactionAssetSettings& settings);
    /// Sets the colour of a banner and its button. Either may be null.
    static void Tint(engine::UISprite* banner, engine::UIButton* button, const Color& color, const Color& highlight);
};

}  // namespace Diza
