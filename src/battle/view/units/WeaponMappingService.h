#pragma once

#include "rules/definitions/unitTypes.h"

namespace Diza {

/// Returns the name of the weapon model that a class of units carries.
struct WeaponMappingService {
    static std::string GetWeaponID(BattleLogic::UnitTypes unitType, int headId) {
        using BattleLogic::UnitTypes;
        constexpr int AnyHead = -1;
        static constexpr struct {
            UnitTypes type;
            int head;
            const char* weapon;
        } Weapons[] = {
            {UnitTypes::Guardian, 4, "W07"},     {UnitTypes::Archer, 3, "W03"},
            {UnitTypes::Archer, 5, "W08"},       {UnitTypes::Archer, 7, "W09"},
            {UnitTypes::Archer, AnyHead, "W02"}, {UnitTypes::Cavalry, AnyHead, "W04"},
            {UnitTypes::Mage, AnyHead, "W05"},   {UnitTypes::Pike, AnyHead, "W06"},
        };
        for (const auto& row : Weapons)
            if (row.type == unitType && (row.head == headId || row.head == AnyHead)) return row.weapon;
        return "W01";
    }
};

}  // namespace Diza
