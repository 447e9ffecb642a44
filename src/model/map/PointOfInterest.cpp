#include "model/map/PointOfInterest.h"

#include "base/text.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"
#include "model/conditions/BaseCondition.h"
#include "model/config/mapRecords.h"
#include "model/map/DavorudadEventTypeExtensions.h"

namespace Diza {
namespace {

PointOfInterestType SiteTypeOf(const ParsedPointOfInterestConfig& config) {
    using enum PointOfInterestType;
    const std::string type = ToLower(config.type);
    if (type == "boss") return ToLower(config.id) == "c04_boss_kerozard" ? FinalBoss : Boss;
    if (type == "eventstronghold") {
        if (DavorudadEventTypeExtensions::IsEventShire(config.shire_id))
            return DavorudadEventTypeExtensions::GetPOI(config.shire_id);
        CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap,
                          "The event stronghold " + config.id + " is not on the shire of an event");
    }
    for (const PointOfInterestType named :
         {Harbour, PVSE, Merchant, GateToPvP, SkyArch, WarHarbour, EastGate, Nordvig, Stronghold, Alliance, Fairies,
          NorthHarbour, BoosterMerchant, FactionTavern, TempleOfTheEternalSun, Maranya})
        if (type == ToLower(NameOf(named))) return named;
    return Default;
}

}  // namespace

void PointOfInterest::LoadFromConfig(const ParsedPointOfInterestConfig& config) {
    Id = config.id;
    ShireId = config.shire_id;
    ArtId = config.art_id;
    Type = SiteTypeOf(config);
    NameplateVisibleCondition = config.nameplateVisibleCondition;
    HasMission = config.has_mission;
}

bool PointOfInterest::IsNameplateVisible() const {
    return NameplateVisibleCondition && NameplateVisibleCondition->Evaluate();
}

}  // namespace Diza
