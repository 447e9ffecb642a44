#pragma once
#include "base/Color.h"
#include "base/fields.h"

namespace Diza {

/// The colours of the sparks for each rarity. Rarities are compared case-insensitively.
class ParticleSettings {
public:
    struct RarityColor {
        std::string Rarity;
        base::Color Color;

        FIELDS(Rarity, Color)
    };

    std::optional<Color> TryGetColor(std::string_view rarity) const {
        for (const RarityColor& item : _items)
            if (ToLower(item.Rarity) == ToLower(rarity)) return item.Color;
        return std::nullopt;
    }
    /// Returns black for an unknown rarity.
    Color GetParticleColorByRarity(std::string_view rarity) const { return TryGetColor(rarity).value_or(Color::Black); }

    FIELDS(_items)

private:
    std::vector<RarityColor> _items;
};

}  // namespace Diza
