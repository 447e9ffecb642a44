#pragma once
#include "foundation/settings/SettingsBase.h"

namespace Diza {

enum class TreeKind { Leafy, Fir, Palm, Dead };
ENUM_NAMES(TreeKind, Leafy, Fir, Palm, Dead)

/// The look of battlefields in one kind of country.
struct BattlefieldLand {
    Color ground;
    Color leaves;
    Color water = Color::FromBytes(0x45, 0x92, 0xBF);
    TreeKind trees = TreeKind::Leafy;
    float farmland = 0;            // the share of fields and villages around the board
    float woodland = 0.35f;        // the share of forest around the rest of it
    float highland = 0.2f;         // the share of mountains in the world map's wilderness
    std::vector<std::string> air;  // effects, one of which drifts past now and then
    FIELDS(ground, leaves, water, trees, farmland, woodland, highland, air)
};

class BattlefieldLands final : public SettingsBase {
public:
    /// The lands by the material swap id of a mission. The first one is used for battles that name none of them.
    OrderedMap<std::string, BattlefieldLand> lands;
    FIELDS(lands)
};

}  // namespace Diza
