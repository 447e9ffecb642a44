/*
 * Builds a portrait's sprite name from species, type and head, so 1, 2 and 3 give "S01_C02_H03".
 */
#include "rules/definitions/IUnitViewDefinition.h"
#include "base/format.h"

namespace BattleLogic {

std::string IUnitViewDefinition::Portrait() const {
    return Format("S{0:00}_C{1:00}_H{2:00}", {static_cast<int>(Specie), static_cast<int>(Type), HeadId});
}

}  // namespace BattleLogic
