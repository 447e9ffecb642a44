#pragma once
#include "base/enums.h"

namespace Diza {

/// The rarities of equipment and of forge materials.
enum class Rarity { Base, Common, Uncommon, Rare, Epic, Legendary, Mythical, Sacred };
ENUM_NAMES(Rarity, Base, Common, Uncommon, Rare, Epic, Legendary, Mythical, Sacred)

inline constexpr Rarity Rarities[] = {Rarity::Base, Rarity::Common,    Rarity::Uncommon, Rarity::Rare,
                                      Rarity::Epic, Rarity::Legendary, Rarity::Mythical, Rarity::Sacred};

}  // namespace Diza
