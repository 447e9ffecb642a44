#include "services/developer/automation/RegimentData.h"

#include <iterator>

namespace Diza {

RegimentData::RegimentReference RegimentData::Find(Army army) {
    // In the order of the enumeration Army
    static constexpr RegimentReference rows[] = {
        {"Lela's Archers", "ARC_1", "S01_C02_H01", DamageType::Physical, Class::Archers},
        {"Caenfort Archers", "ARC_2", "S01_C02_H02", DamageType::Magic, Class::Archers},
        {"League's Crossbows", "ARC_3", "S01_C02_H03", DamageType::Magic, Class::Archers},
        {"Dazerud's Jackals", "ARC_4", "S01_C02_H07", DamageType::Physical, Class::Archers},
        {"Gozura's Gunners", "HARC_1", "S01_C02_H05", DamageType::Physical, Class::Archers},
        {"Imperial Roc", "MARC_1", "S01_C02_H06", DamageType::Magic, Class::Archers},
        {"Vazurez Guard", "GUA_1", "S01_C01_H01", DamageType::Physical, Class::Guardians},
        {"King's Guard", "GUA_2", "S01_C01_H02", DamageType::Magic, Class::Guardians},
        {"Toom-Pah's Bunch", "GUA_3", "S01_C01_H03", DamageType::Physical, Class::Guardians},
        {"Grubak's Horde", "GUA_4", "S01_C01_H04", DamageType::Physical, Class::Guardians},
        {"Zerud's Guards", "GUA_5", "S01_C01_H07", DamageType::Magic, Class::Guardians},
        {"Savant Mages", "MAG_1", "S01_C05_H01", DamageType::Magic, Class::Mages},
        {"Forbidden Mages", "MAG_2", "S01_C05_H02", DamageType::Physical, Class::Mages},
        {"Maiden's Faeries", "MAG_3", "S01_C05_H03", DamageType::Magic, Class::Mages},
        {"Two-Skull's Gang", "MAG_4", "S01_C05_H04", DamageType::Physical, Class::Mages},
        {"Dark Shamans", "MAG_5", "S01_C05_H05", DamageType::Magic, Class::Mages},
        {"Necro-Anup Cult", "MAG_6", "S01_C05_H06", DamageType::Physical, Class::Mages},
        {"Eternal Sun Priests", "MAG_7", "S01_C05_H07", DamageType::Magic, Class::Mages},
        {"The Rough Riders", "LCAV_1", "S01_C04_H01", DamageType::Physical, Class::Mounted},
        {"Riders of Torga", "LCAV_2", "S01_C04_H02", DamageType::Magic, Class::Mounted},
        {"Free Knights", "HCAV_1", "S01_C04_H03", DamageType::Physical, Class::Mounted},
        {"Drrakha's Tribe", "HCAV_2", "S01_C04_H04", DamageType::Magic, Class::Mounted},
        {"Royal Pikes", "PIK_1", "S01_C06_H01", DamageType::Physical, Class::Pikes},
        {"Pikes of Xataka", "PIK_2", "S01_C06_H02", DamageType::Magic, Class::Pikes},
        {"T'rut's Brigade", "PIK_3", "S01_C06_H03", DamageType::Magic, Class::Pikes},
        {"League's Predators", "PIK_4", "S01_C06_H04", DamageType::Magic, Class::Pikes},
    };
    const auto place = static_cast<size_t>(army);
    return place < std::size(rows) ? rows[place] : RegimentReference();
}

}  // namespace Diza
