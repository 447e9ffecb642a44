#pragma once
#include "base/enums.h"

namespace Diza {

/// The kinds of sites on the world map.
enum class PointOfInterestType {
    Default,
    Boss,
    Harbour,
    PVSE,
    Merchant,
    GateToPvP,
    SkyArch,
    WarHarbour,
    EastGate,
    Nordvig,
    Stronghold,
    Alliance,
    Fairies,
    NorthHarbour,
    BoosterMerchant,
    FactionTavern,
    TempleOfTheEternalSun,
    BrigandStronghold,
    PyramidStronghold,
    Maranya,
    FinalBoss
};
ENUM_NAMES(PointOfInterestType, Default, Boss, Harbour, PVSE, Merchant, GateToPvP, SkyArch, WarHarbour, EastGate,
           Nordvig, Stronghold, Alliance, Fairies, NorthHarbour, BoosterMerchant, FactionTavern, TempleOfTheEternalSun,
           BrigandStronghold, PyramidStronghold, Maranya, FinalBoss)

}  // namespace Diza
