#pragma once

#include "assets/references/AssetReference.h"
#include "foundation/Pair.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The illustrations of the regiments whose shards may be the day's offer.
class DailyOfferRegimentBackgroundSettings final : public SettingsBase {
public:
    struct BackgroundMapping {
        std::string RegimentId;
        Vec2 Position;
        Vec3 Scale = Vec3::One;
        bool FlipHorizontal = false;
        TextureAssetReference Background;

        FIELDS(RegimentId, Position, Scale, FlipHorizontal, Background)
    };

    /// Reports a regiment without an illustration and returns the default.
    const BackgroundMapping& GetBackgroundData(const std::string& regimentId) const;

    BackgroundMapping Default;
    std::vector<BackgroundMapping> Backgrounds;

    FIELDS(Default, Backgrounds)
};

}  // namespace Diza
