#pragma once
#include "features/factions/model/FactionId.h"

namespace engine {
class UIButton;
class UISprite;
}  // namespace engine

namespace Diza {

class FactionAssetSettings;

/// A button that shows a faction's emblem on a banner of its colour.
class IFactionButtonView {
public:
    virtual ~IFactionButtonView() = default;

    virtual engine::UISprite& FactionBanner() const = 0;
    virtual engine::UISprite& FactionBannerBackground() const = 0;
    virtual engine::UIButton& FactionButton() const = 0;
    /// Null for a view without one.
    virtual engine::UISprite* FactionProgressBar() const = 0;
};

struct FactionIconViewExtensions {
    static void SetFactionIcon(const IFactionButtonView& view, FactionId factionId,
                               const FactionAssetSettings& settings);
    /// Gives a banner and its button a colour; either may be null.
    static void Tint(engine::UISprite* banner, engine::UIButton* button, const Color& color, const Color& highlight);
};

}  // namespace Diza
