#pragma once
#include "base/enums.h"

namespace Diza {

/// What a place on the world map is for.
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
